#include "app/Navigation.h"

#include <gmock/gmock.h>

#include "app/routes/menu.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "base/basics.h"
#include "platform/shapes.h"
#include "platform/test/Device.h"
#include "support/Heard.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Rounds {
    static constexpr std::string_view name = "rounds";
    int number = 0;
};
struct End {
    static constexpr std::string_view name = "end";
    int number = 0;
};
struct Choice {
    static constexpr std::string_view name = "choice";
    Required<int> number;
};
struct Steps {
    static constexpr std::string_view name = "steps";
};

// Navigation makes the screens itself, so they have no constructor argument through which to reach
// the test. The fixture sets this anew for each test because the function captures that fixture.
std::function<void(std::string)> tell;

// Shows its route: "end 3".
template <class Base>
struct Labelled final : Base {
    void open(const typename Base::Route& route) override {
        std::string text(route.name);
        // Routes without a number, such as Steps, compile as well and show their name alone.
        if constexpr (requires { route.number; }) text += ' ' + std::to_string(int(route.number));
        label->text(text);
    }
    std::shared_ptr<ui::Text> label = this->view->add(ui::text({.at = {160, 240}}));
};

template <class Base>
struct Telling final : Base {
    Telling() {
        tell("made");
        // Registered once per object and run when it is destroyed. The cleaner in open() runs at
        // each exit, so every opening has to register it again.
        this->cleanUp.assertOnDestroy("part", [] { tell("destroy cleaner"); });
    }
    ~Telling() override { tell("destroyed"); }
    void open(const Steps&) override {
        tell("open");
        this->cleanUp.assertOnExit("part", [] { tell("exit cleaner"); });
    }
    void didShow() override { tell("didShow"); }
    void willHide() override { tell("willHide"); }
    void didHide() override { tell("didHide"); }
};

struct Window final : ui::Group {
    struct Options {
        std::string name = "window";
        int keysToUse = 0;
    };
    explicit Window(Options given) : options(std::move(given)) {}
    // True means the key is used up. At zero it returns false, and the navigation then closes a
    // popup through doGoBack(). With one key to use, the first press is swallowed and the second
    // closes the window.
    bool handleBackKeyReleased() override {
        if (options.keysToUse == 0) return false;
        --options.keysToUse;
        tell(options.name + " used it");
        return true;
    }
    void doGoBack() {
        remove();
        tell(options.name + " closed");
    }
    Options options;
};

struct Sounds final : Notices {
    void transientWarning(std::string, int, bool) override {}
    void infoMessage(std::string) override {}
    void warningMessage(std::string) override {}
    void ask(Scope&, std::string, std::string, std::vector<std::string>, std::function<void(int)>,
             int) override {}
    void setTextMessage(std::string, bool) override {}
    void playSound(SoundName name) override { played.emplace_back(name); }
    void doExitApp() override {}
    std::vector<std::string> played;
};

struct Navigating : Heard {
    // Screens must be provided before the first go(). Steps is left out on purpose: one test needs
    // a route without a screen, and others provide a Telling one.
    Navigating() {
        tell = [this](std::string what) { heard.push_back(std::move(what)); };
        notices(&sounds);
        nav().provide<Labelled<Screen<route::SceneMenu>>>();
        nav().provide<Labelled<Screen<Rounds>>>();
        nav().provide<Labelled<Screen<End>>>();
        nav().provide<Labelled<Overlay<Choice>>>();
        go(route::SceneMenu{});
    }
    // Opens the routes from left to right with no loop run between them, then lets the loop run
    // once. Choice has its own non-template open(), which wins over the template and makes it an
    // overlay.
    void go(auto... routes) {
        (open(routes), ...);
        device.advance(0);
    }
    void open(auto scene) { nav().go(scene); }
    void open(Choice overlay) { nav().overlay(nav().showing(), overlay); }
    std::string front() const { return device.texts().front(); }
    std::string back() {  // what is in front after the key
        nav().handleBackKeyReleased();
        device.advance(0);
        return front();
    }

    Sounds sounds;
    test::Device device;
    // Declared last, so it is destroyed first, while the device and the sounds still exist. It is
    // optional so that a test can end it early.
    std::optional<Navigation> navigation{std::in_place};
};

}  // namespace

TEST_F(Navigating, GoesBackTheWayItCameWithTheRoutesOfThen) {
    go(Rounds{1}, End{2}, Rounds{3}, End{4});
    // Four keys lead back to the menu. The fifth finds nothing behind it and stays there, yet
    // still makes its sound, hence five sounds.
    for (const char* expected : {"rounds 3", "end 2", "rounds 1", "sceneMenu", "sceneMenu"})
        EXPECT_EQ(back(), expected);
    EXPECT_THAT(sounds.played, testing::AllOf(testing::SizeIs(5), testing::Each("backButton")));
}

TEST_F(Navigating, ASceneThatFollowsItselfStandsOnceOnTheWayBack) {
    go(Rounds{1}, Rounds{2}, End{});
    // Rounds{2} left no entry of its own, and what comes back is the route the scene was first
    // entered with, 1 rather than 2.
    EXPECT_EQ(back(), "rounds 1");
    EXPECT_EQ(back(), "sceneMenu");
}

TEST_F(Navigating, TheMenuForgetsTheWayToIt) {
    go(Rounds{}, route::SceneMenu{}, End{});
    EXPECT_EQ(back(), "sceneMenu");
    EXPECT_EQ(back(), "sceneMenu");
}

TEST_F(Navigating, OnlyTheLastSceneCanBeTakenOffTheWayBack) {
    go(Rounds{1}, End{2});
    // Does nothing, because the last scene on the way is End. The next call does match and takes
    // End off, though it is still showing.
    nav().popIfEqual<Rounds>();
    nav().popIfEqual<End>();
    EXPECT_EQ(back(), "rounds 1") << "from a scene that is no longer on it";

    go(End{2});
    nav().popIfEqual<End>();
    // With End gone, Rounds{3} comes straight after Rounds{1} and counts as a scene following
    // itself. One key therefore leads to the menu.
    go(Rounds{3});
    EXPECT_EQ(back(), "sceneMenu");
}

TEST_F(Navigating, ARememberedOverlayComesBackUnlessASceneCameFirst) {
    go(Rounds{1}, End{2});
    // Nothing appears yet: the overlay waits for the next back key and opens over the scene
    // instead of leaving it, with the overlay sound in place of the back sound.
    nav().pushOverlay(nav().showing(), Choice{7});
    EXPECT_EQ(back(), "choice 7");
    EXPECT_THAT(sounds.played, ElementsAre("openOverlayScene"));
    EXPECT_EQ(back(), "end 2");
    EXPECT_EQ(back(), "rounds 1");

    nav().pushOverlay(nav().showing(), Choice{7});
    go(End{3});
    EXPECT_EQ(back(), "rounds 1");
}

TEST_F(Navigating, GoesBackOnlyFromASceneThatHasEntered) {
    go(Rounds{1}, End{2});
    // No loop run follows this key, so the one inside back() comes before the earlier scene has
    // entered and is ignored. Were both to count, the menu would be in front.
    nav().handleBackKeyReleased();
    EXPECT_EQ(back(), "rounds 1");
}

TEST_F(Navigating, NamesWhereTheArcherIs) {
    const auto names = [] {
        return std::vector{nav().currentScene(), nav().previousScene(), nav().currentOverlay()};
    };
    EXPECT_THAT(names(), ElementsAre("sceneMenu", "", ""));
    go(Rounds{}, Choice{1});
    EXPECT_THAT(names(), ElementsAre("rounds", "sceneMenu", "choice"));
    go(End{});
    EXPECT_THAT(names(), ElementsAre("end", "rounds", ""));
}

TEST_F(Navigating, RefusesARouteWithoutAScreen) {
    EXPECT_THROW(nav().go(Steps{}), Error);
    EXPECT_EQ(front(), "sceneMenu");
}

TEST_F(Navigating, ASceneIsKeptUntilTheAppEnds) {
    nav().provide<Telling<Screen<Steps>>>();
    go(Steps{}, Rounds{});
    EXPECT_THAT(news(), ElementsAre("made", "open", "didShow", "willHide", "didHide", "exit cleaner"));
    go(Steps{});
    EXPECT_THAT(news(), ElementsAre("open", "didShow"));
    // The scene is on show at this moment, but the end of the navigation brings only the destroy
    // cleaner and the destructor, with no willHide, didHide or exit cleaner.
    navigation.reset();
    EXPECT_THAT(news(), ElementsAre("destroy cleaner", "destroyed"));
}

TEST_F(Navigating, ASceneThatFollowsItselfCleansUpBeforeItIsFilledAgain) {
    nav().provide<Telling<Screen<Steps>>>();
    go(Steps{});
    news();
    go(Steps{});
    EXPECT_THAT(news(), ElementsAre("willHide", "didHide", "exit cleaner", "open", "didShow"));
}

TEST_F(Navigating, AnOverlayLivesForOneShowing) {
    nav().provide<Telling<Overlay<Steps>>>();
    // Two rounds, each from "made" to "destroyed", show that the second showing does not reuse the
    // first object.
    for (int showing = 0; showing < 2; ++showing) {
        nav().overlay(nav().showing(), Steps{});
        device.advance(0);
        EXPECT_EQ(back(), "sceneMenu");
        EXPECT_THAT(news(), ElementsAre("made", "open", "didShow", "willHide", "didHide", "exit cleaner",
                                        "destroy cleaner", "destroyed"));
    }
}

TEST_F(Navigating, TheBackKeyGoesFromFrontToBack) {
    go(Rounds{1}, End{2});
    const auto tabs = std::make_shared<Window>(Window::Options{"tabs", 1});
    nav().gQuickTabs = tabs;
    nav().popup<Window>(nav().showing(), {.name = "lower"});
    nav().popup<Window>(nav().showing(), {.name = "upper", .keysToUse = 1});
    go(Choice{3});
    nav().popup<Window>(nav().showing(), {.name = "over the overlay"});
    // Must be kept in a variable, as letting go of it takes the override back. It answers one key
    // only: the second goes to the window although this is still held.
    const auto held = nav().gAndroidBackKeyAction(says("override"));

    for (const char* expected : {"override", "over the overlay closed"}) {
        EXPECT_EQ(back(), "choice 3");
        EXPECT_THAT(news(), ElementsAre(expected));
    }
    EXPECT_EQ(back(), "end 2");
    EXPECT_THAT(news(), IsEmpty());
    // Closing the overlay used one key and left the scene's own two popups open. They close from
    // the top down, then the quick tabs get the key, and last the scene goes back.
    EXPECT_TRUE(nav().isPopupOpen());
    for (const char* expected : {"upper used it", "upper closed", "lower closed", "tabs used it"}) {
        EXPECT_EQ(back(), "end 2");
        EXPECT_THAT(news(), ElementsAre(expected));
    }
    EXPECT_FALSE(nav().isPopupOpen());
    EXPECT_EQ(back(), "rounds 1");
}

TEST_F(Navigating, WhatHasClosedByItselfNoLongerGetsTheBackKey) {
    go(Rounds{1});
    const auto window = nav().popup<Window>(nav().showing());
    window->remove();
    // The override is given back at once, and the window above removed itself without doGoBack().
    // The key must reach the scene and neither of them.
    nav().gAndroidBackKeyAction(says("override")).reset();
    EXPECT_EQ(back(), "sceneMenu");
    EXPECT_THAT(news(), IsEmpty());
}
