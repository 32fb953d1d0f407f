/*
 * Checks the sponsors on the menu and their tab, then the adverts that `XNetworkSponsorAds` lays
 * over the screen. The menu tests store an index in the settings, show the menu and read off which
 * sponsors appear and which index is stored for next time. The advert tests build their own
 * options and depend on the global `gShowAds`, which they switch back off so that later tests find
 * it as it was. Addresses are read from the log.
 */
#include <gmock/gmock.h>

#include "app/routes/menu.h"
#include "app/switches.h"
#include "base/storage/BuildSettings.h"
#include "base/storage/Store.h"
#include "menu/sponsors/XNetworkSponsorAds.h"
#include "support/OnScreen.h"

using menu::XNetworkSponsorAds;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Sponsored : testing::Test, OnScreen {
    explicit Sponsored(StartOptions options = {.services = examples}) : OnScreen(std::move(options)) {}

    // Those on the menu, after the fixed one, in their places.
    std::vector<std::string> shownNext(std::optional<int> next) {
        // An empty `next` is stored as a JSON null, which stands for a menu that has not been
        // shown yet.
        settings().set("nextSponsorIndex", next ? Json(*next) : Json());
        nav().go(route::SceneMenu{});
        nextFrame();
        std::vector<std::pair<double, std::string>> found;
        for (const auto& sponsor : buildSettings().sponsors)
            if (const auto at = find('#' + sponsor.name))
                found.emplace_back(at->y + at->x / 1000, sponsor.name);
        std::ranges::sort(found);
        std::vector<std::string> names;
        for (const auto& [place, name] : found)
            if (name != "Example Bow Shop") names.push_back(name);
        return names;
    }
    std::vector<std::string> opened() {
        std::vector<std::string> addresses;
        for (const Json& entry : newlyLogged("address")) addresses.push_back(entry["address"]);
        return addresses;
    }
};
struct CoachsSponsors : Sponsored {
    CoachsSponsors() : Sponsored({.edition = "coach", .services = examples}) {}
};

const std::string club = "Example Club", strings = "Example Strings", school = "Example Field School",
                  longName = "An Example with a Rather Long Name";

}  // namespace

TEST_F(Sponsored, TakeTurnsOnTheMenu) {
    struct Case {
        std::optional<int> stored;
        std::vector<std::string> shown;
        int next;
    };
    // The results fit a ring with club at 1, strings at 2, school at 3 and the long name at 4.
    // Without an index it shows 1, 2, 3 and stores 4; from 4 it shows 4, 1, 2 and stores 3. An
    // index of 40 counts as 4, and -1 as none.
    for (const Case& c : {Case{{}, {club, strings, school}, 4},
                          {4, {longName, club, strings}, 3},
                          {40, {longName, club, strings}, 3},
                          {-1, {club, strings, school}, 4}}) {
        EXPECT_EQ(shownNext(c.stored), c.shown);
        EXPECT_EQ(settings().get("nextSponsorIndex"), c.next);
    }
    tap("#Example Bow Shop");
    EXPECT_THAT(opened(), ElementsAre("https://www.localhost/1/"));
}

TEST_F(Sponsored, HaveATabThatLeadsToAllTheirPages) {
    nav().go(route::SceneMenu{});
    press({"#SPONSORS", "www.localhost/2"});
    EXPECT_THAT(opened(), ElementsAre("https://www.localhost/2/"));
    press("support@mail.localhost");
    EXPECT_EQ(newlyLogged("mail").at(0)["subject"], "About becoming a sponsor");
    back();
    press("#SHOOT");
    EXPECT_FALSE(shows("#SPONSORS"));
}

TEST_F(CoachsSponsors, HaveNoTab) {
    nav().go(route::SceneMenu{});
    settle();
    EXPECT_TRUE(shows("#SETUP"));
    EXPECT_FALSE(shows("#SPONSORS"));
}

namespace {

// Numbers the banners in their addresses, so a test can tell which one was opened; two give
// addresses ending in 0 and 1.
XNetworkSponsorAds::Options adverts(int banners) {
    XNetworkSponsorAds::Options options{.phone = {.size = {200, 50}}, .tablet = {.size = {400, 80}}};
    for (int i = 0; i < banners; ++i)
        options.phone.list.push_back({"nameplates/Example", "https://banner.localhost/" + std::to_string(i)});
    options.fullPages = {{"nameplates/Example", "https://page.localhost/", "ORANGE_LIGHT"}};
    return options;
}

}  // namespace

// `gShowAds` is left alone here, and both calls must then do nothing.
TEST_F(Sponsored, AdvertsShowOnlyWhenTheyAreSwitchedOn) {
    XNetworkSponsorAds ads(adverts(1));
    ads.showAds();
    ads.showFullPage();
    advance(100);
    EXPECT_FALSE(shows("#BANNER"));
    EXPECT_FALSE(shows("#FULL_PAGE"));
}

TEST_F(Sponsored, ABannerOpensItsPageAndMakesRoomForTheNext) {
    gShowAds = true;
    XNetworkSponsorAds ads(adverts(2));
    for (int i = 0; i < 2; ++i) {
        ads.showAds();
        advance(100);
        press("#BANNER");
        ads.suspendAds();
        EXPECT_FALSE(ads.areAdsShowing());
    }
    // Either banner may come first, but the second showing must bring the other one.
    EXPECT_THAT(opened(),
                testing::UnorderedElementsAre("https://banner.localhost/0", "https://banner.localhost/1"));
    EXPECT_EQ(gotThrough, 0);
    // After a suspend the adverts stay away until this call brings them back.
    ads.resumeIfNecessary();
    advance(100);
    EXPECT_TRUE(ads.areAdsShowing());
    gShowAds = false;
}

TEST_F(Sponsored, AFullPageGoesByItselfOrByItsCross) {
    gShowAds = true;
    XNetworkSponsorAds ads(adverts(1));
    for (const bool isClosed : {false, true}) {
        ads.showFullPage();
        advance(100);
        EXPECT_TRUE(shows("#FULL_PAGE"));
        if (isClosed) tap("#CLOSE_PAGE");
        // Without a tap the page needs time to go by itself, so 5000 are allowed; the cross has to
        // work within 100.
        advance(isClosed ? 100 : 5000);
        EXPECT_FALSE(shows("#FULL_PAGE"));
    }
    // A tap on the cross must close the page without counting as a tap on the advert.
    EXPECT_THAT(opened(), IsEmpty());
    gShowAds = false;
}
