/*
 * Gives developers a way to screens and widgets, by a list of rows that open them with the data at
 * hand or with made-up data. Some rows go to a scene, some open a popup over this list, and those
 * that need an overlay clear the popup layer first. Quick tabs and the switch for adverts are
 * shared by the whole app, so the page hands its scope a release for them, to put them back when
 * it ends. Rows whose data is missing refuse with a reason.
 */
#include "menu/experiments/XDExWidgetScreens.h"

#include <nlohmann/json.hpp>

#include "analysis/results/XDisplayAnalysisShotScoreByDuration.h"
#include "app/Navigation.h"
#include "app/goForward.h"
#include "app/routes/equipment.h"
#include "app/routes/events.h"
#include "app/routes/matches.h"
#include "app/routes/menu.h"
#include "app/routes/social.h"
#include "app/switches.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "cloud/operations.h"
#include "data/XLogicDatabase.h"
#include "data/constants/roundConstants.h"
#include "data/settings/sharedSettings.h"
#include "data/sync/utilsCloudState.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "matches/tournaments/XDisplayCardTournament.h"
#include "menu/cloud/joinCloud.h"
#include "menu/sponsors/sponsorPictures.h"
#include "model/matches/XLogicTournament.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"
#include "model/people/XLogicUserGroup.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "platform/screen.h"
#include "rounds/choice/details/XDisplayRoundTypeConfig3D.h"
#include "rounds/choice/details/XDisplayRoundTypeConfigField.h"
#include "social/coach/XDManageActiveUsers.h"
#include "social/coach/XDPickerArcher.h"
#include "social/coach/XDWidgetSelectUsers.h"

using menu::XNetworkSponsorAds;

namespace {

// Makes a banner and a full page for every sponsor, both with its nameplate and the first of its
// addresses. A sponsor without an address still gets both, with an empty one. Phone and tablet
// share the same banners.
XNetworkSponsorAds::Options advertsOf(const std::vector<BuildSettings::Sponsor>& sponsors) {
    XNetworkSponsorAds::Banners banners{.size = {256, 64}, .list = {}};
    std::vector<XNetworkSponsorAds::FullPage> pages;
    for (const BuildSettings::Sponsor& sponsor : sponsors) {
        const std::string url = sponsor.addresses.empty() ? "" : sponsor.addresses.front();
        banners.list.push_back({menu::nameplateOf(sponsor), url});
        pages.push_back({menu::nameplateOf(sponsor), url, "ORANGE_LIGHT"});
    }
    return {.phone = banners, .tablet = banners, .fullPages = pages};
}

template <class R>
void openOverlay(R route) {
    // Runs in the scope of the scene below, not of this page, because clearing the layer takes
    // this page away. The wait of 0 lets the handler of the button finish first, and the route is
    // copied in to outlast it.
    nav().showing().after(0, [route] {
        ui::layer(ui::Layer::Popup).clear();  // or the overlay would lie under this list
        nav().overlay(nav().showing(), route);
    });
}

template <class Details>
Ptr<Component> detailsOfARound(double width, double height) {
    const auto page =
        std::make_shared<XDScrollView>(XDScrollView::Options{.maxWidth = width, .maxHeight = height});
    // Both kinds of details, field and 3D, get the same indoor round type, so no round has to
    // exist for them.
    page->appendItem<Details>({.maxWidth = page->availableContentWidth(),
                               .roundType = XLogicRoundType::fetchRoundType(
                                   databaseConstants::roundTypeUUID_nfaaIndoor420Round)})
        ->timerEnableTouched(true);
    return page;
}

std::vector<Uuid> relatedArchers() {
    std::vector<Uuid> archers;
    for (const auto& archer : fetchCurrentUser()->fetchRelatedArchers()) archers.push_back(archer->uuid);
    return archers;
}

Ptr<Component> allPeople(double width, double height) {
    return std::make_shared<XDWidgetSelectUsers>(
        XDWidgetSelectUsers::Options{.maxWidth = width,
                                     .maxHeight = height,
                                     .users = relatedArchers(),
                                     .noUsers = "No archer is related to you"});
}

Ptr<Component> scoredArchers(double width, double height) {
    // All related archers are passed as the active ones, and the empty callback means that a
    // change to the list is not stored by this page.
    return std::make_shared<XDManageActiveUsers>(
        XDManageActiveUsers::Options{.maxWidth = width,
                                     .maxHeight = height,
                                     .coachUUID = db().currentUserUUID,
                                     .activeArcherUUIDs = relatedArchers(),
                                     .activeListChanged = [](const std::vector<Uuid>&) {}});
}

Ptr<Component> archersOfACoach(double width, double height) {
    return std::make_shared<XDPickerArcher>(
        XDPickerArcher::Options{.maxWidth = width, .maxHeight = height, .coachUUID = db().currentUserUUID});
}

Ptr<Component> scoresOfSlowerShots(double, double) {
    reports::ReportShots shots;
    // Twelve pairs of time and score, repeated five times, in which slower shots score less. The
    // metric runs from 2 to 2 + 11 * .7 = 9.7. The score loses one point for every three steps, by
    // whole-number division, and one more on odd steps: step 0 gives 10, step 7 gives 10 - 2 - 1 =
    // 7 and step 11 gives 10 - 3 - 1 = 6.
    for (int i = 0; i < 60; ++i) {
        auto& shot = shots.series1.emplace_back();
        shot.metric = 2 + i % 12 * .7;
        shot.score = 10 - i % 12 / 3 - i % 2;
    }
    return std::make_shared<XDisplayAnalysisShotScoreByDuration>(
        XDisplayAnalysisShotScoreByDuration::Options{.shots = shots, .maxScore = 10});
}

Ptr<Component> tournamentCards(const std::vector<Ptr<XLogicTournament>>& tournaments, ui::Size room) {
    const auto page =
        std::make_shared<XDScrollView>(XDScrollView::Options{.maxWidth = room.w, .maxHeight = room.h});
    for (const auto& tournament : tournaments) {
        // Holds the tournament itself, so its name can still be read when the list passed in is
        // gone.
        const auto tell = [tournament] { notices().transientWarning(tournament->name); };
        page->appendItem<XDisplayCardTournament>({.item = tournament,
                                                  .width = page->availableContentWidth(),
                                                  .height = 84,
                                                  .summaryCallback = tell})
            ->setSelected(true);
    }
    return page;
}

}  // namespace

XDExWidgetScreens::XDExWidgetScreens(const Options& options) : XDExWidget(options) {
    addAdverts();
    addLaunchPoint("Academy", "LEARNING",
                   [] { nav().go(route::SceneAcademy{.archerUUID = db().currentUserUUID}); });

    addLaunchPoint("Find a Match", "SEARCH", [] {
        // Stops here on a device that is not the active master, before the scene is opened.
        if (!utilsCloudState::isActiveMaster())
            return refuse(tr("sceneShootDispatch_matchSearchDenied"), 500);
        goForward(route::SceneFindMatch{.archerUUID = db().currentUserUUID});
    });
    addLaunchPoint("Category Choice", "SELECT_ROUND", [] {
        const auto tell = [](XEnumCategoryType chosen) {
            notices().transientWarning(getDisplayString(chosen));
        };
        openOverlay(route::OverlayCategorySelect{.chosen = tell});
    });
    addLaunchPoint("Cloud Status", "CLOUDRESYNC", [] {
        // The same detour as in openOverlay, written out because gotoQECloudStatus opens its
        // overlay itself instead of handing over a route.
        nav().showing().after(0, [] {
            ui::layer(ui::Layer::Popup).clear();
            gotoQECloudStatus(nav().showing());
        });
    });
    addSetupDetails();
    addRoundDetails();
    addCoachPieces();
    addTeamFace();
    addTournaments();
    if (edition() == Edition::Coach) addArcherGroups();
    addLaunchPoint("Score by Shot Time", "ANALYSIS",
                   [this] { open("Score by Shot Time", scoresOfSlowerShots); });
}

void XDExWidgetScreens::addSetupDetails() {
    using enum route::SetupOperation;
    // Spelling out the first pair gives the list its type, which the bare braces after it cannot
    // do. The titles are literals, so the handlers can keep the plain pointers. "Coach" makes the
    // row "Coach Details" and the scene title "Coach".
    for (const auto& [title, operation] :
         {std::pair{"Archer", Archer}, {"Coach", Coach}, {"Preferences", Preferences}})
        addLaunchPoint(title + std::string(" Details"), "CONFIGURE", [title, operation] {
            nav().go(route::SceneSetupDetails{
                .userUUID = db().currentUserUUID, .title = title, .operation = operation});
        });
}

void XDExWidgetScreens::addRoundDetails() {
    addLaunchPoint("Field Round Details", "ROUNDTYPE",
                   [this] { open("Field Round", detailsOfARound<XDisplayRoundTypeConfigField>); });
    addLaunchPoint("3D Round Details", "ROUNDTYPE",
                   [this] { open("3D Round", detailsOfARound<XDisplayRoundTypeConfig3D>); });
}

void XDExWidgetScreens::addTeamFace() {
    addLaunchPoint("Face of a Team", "TARGETSIZE", [this] {
        const auto round = XLogicRound::fetchRoundIfExists(sharedSettings::lastSelectedRoundUUID.get());
        // The stored UUID may name no round, or one that is gone, so the result is tested before
        // its first end set is used. That round must have at least one end set.
        if (!round) return refuse("It is that of the last selected round, and there is none");
        gQuickTabs().assertTeamScoringConfigTab({.endSet = round->endSets().front()->uuid});
        gQuickTabs().activateTab(QuickTab::TEAMSCORINGCONFIG);
        // This Hold carries no object, just a function to run when it is let go. Given to the
        // scope of the page, it removes the tab when the page ends, not when the tap is over.
        scope_.keep(Hold(nullptr, [](void*) { gQuickTabs().deassertTab(QuickTab::TEAMSCORINGCONFIG); }));
    });
}

void XDExWidgetScreens::addArcherGroups() {
    addLaunchPoint("Archer Groups", "GROUPS", [this] {
        // The tab is set up for the coach before it is activated, and taken away again with the
        // page.
        gQuickTabs().assertManageArcherGroupsTab({.coachUUID = db().currentUserUUID});
        gQuickTabs().activateTab(QuickTab::MANAGEARCHERGROUPS);
        scope_.keep(Hold(nullptr, [](void*) { gQuickTabs().deassertTab(QuickTab::MANAGEARCHERGROUPS); }));
    });
    addLaunchPoint("New Archer Group", "PLUS", [] {
        const auto archers = fetchCurrentUser()->fetchArcherCoachRelations();
        // Must come before front() is used below, which needs at least one relation.
        if (archers.empty()) return refuse("It is made for an archer, and you have none");
        // Keeps the first relation alive until the overlay reports the new group. The group comes
        // as a UUID and is fetched then, to be tied to that archer.
        const auto add = [relation = archers.front()](const Uuid& group) {
            relation->assertUserGroup(*XLogicUserGroup::fetchUserGroup(group));
        };
        openOverlay(route::OverlayEditGroup{.userRelation = archers.front()->uuid, .yesCallback = add});
    });
}

void XDExWidgetScreens::addCoachPieces() {
    addLaunchPoint("Message to Archers", "CHAT", [this] {
        // Follows the same order as the other quick tabs: set up, activate, and leave the removal
        // to the scope of the page.
        gQuickTabs().assertManageArcherMessageArchersTab({.coachUUID = db().currentUserUUID});
        gQuickTabs().activateTab(QuickTab::MESSAGEARCHERS);
        scope_.keep(Hold(nullptr, [](void*) { gQuickTabs().deassertTab(QuickTab::MESSAGEARCHERS); }));
    });
    addLaunchPoint("Choice of People", "GROUPS", [this] { open("Choice of People", allPeople); });
    addLaunchPoint("Scored Archers", "GROUPS", [this] { open("Scored Archers", scoredArchers); });
    addLaunchPoint("Archers of a Coach", "GROUPS", [this] { open("Archers of a Coach", archersOfACoach); });
}

void XDExWidgetScreens::addTournaments() {
    // Asks the service for tournaments and passes them to `show` once the reply is there. Both
    // rows below use it, so they share the reading of the reply and the refusal.
    const auto withFound = [this](auto show) {
        const auto take = [show](const Json& reply) {
            std::vector<Ptr<XLogicTournament>> found;
            // A reply without "tournaments" counts as an empty list, and entries that give no
            // tournament are passed over.
            for (const Json& each : member<Json>(reply, "tournaments").value_or(Json::array()))
                if (auto tournament = XLogicTournament::populateFauxTournament(each))
                    found.push_back(std::move(tournament));
            // `show` is never called with an empty list, so it may use front() without a test.
            found.empty() ? refuse("The service lists no tournament") : show(found);
        };
        utilsCloud::findMatches({scope_, {.ok = take}});
    };
    // `withFound` is copied into the handler, since it is a local of this method and the tap comes
    // later.
    addLaunchPoint("Tournament Details", "STANDINGS", [withFound] {
        withFound(
            [](const auto& found) { nav().go(route::SceneTournamentDetails{.tournament = found.front()}); });
    });
    addLaunchPoint("Tournament Cards", "STANDINGS", [this, withFound] {
        withFound([this](const auto& found) {
            // The builder takes its own copy of the list, because the one it is shown ends with
            // the handling of the reply.
            open("Tournament Cards", [found](double width, double height) {
                return tournamentCards(found, {width, height});
            });
        });
    });
}

void XDExWidgetScreens::addAdverts() {
    const auto& sponsors = buildSettings().sponsors;
    // Without sponsors `adverts_` stays empty; the two rows are added all the same and say why
    // they cannot show anything.
    if (!sponsors.empty()) adverts_.emplace(advertsOf(sponsors));
    // A switch of the whole app, so it is turned off again when the scope of this page ends.
    gShowAds = true;
    scope_.keep(Hold(nullptr, [](void*) { gShowAds = false; }));

    // The two rows differ in the method they call, so it is passed as a pointer to a member and
    // called on the object in `adverts_` at the tap.
    const auto add = [this](const char* title, void (XNetworkSponsorAds::*show)()) {
        addLaunchPoint(title, "BLANK", [this, show] {
            if (!adverts_) return refuse("The build settings name no sponsors");
            // Clears what an earlier tap has put up, so that a banner and a full page do not show
            // together.
            adverts_->hideAds();
            ((*adverts_).*show)();
        });
    };
    add("Banner", &XNetworkSponsorAds::showAds);
    add("Full-Page Advert", &XNetworkSponsorAds::showFullPage);
}
