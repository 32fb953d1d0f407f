/*
 * Checks in which order scenes and overlays hear of a change, and how long they live. show() tells
 * the old scene willHide and opens the new one at once; didHide and didShow follow in the next
 * step, or earlier if another change comes first. Named scenes write what they hear to `heard`,
 * and news() hands over what has gathered since it was last called. A test can also hang an action
 * on an entry, to act from inside a callback.
 */
#include "StageTest.h"

using namespace ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct SceneTest : StageTest {
    // Writes down what it hears. `on` has what it does then.
    struct Named : Scene {
        Named(SceneTest& test, std::string name) : test(test), name(std::move(name)) {
            // The box covers the stage, so a finger anywhere reaches it, and returning true claims
            // the touch.
            view->add(box({.at = {0, 0, TopLeft}, .size = {320, 480}}))->onTouch([this](const Touch& touch) {
                says(touch.phase == Phase::Began   ? "touched"
                     : touch.phase == Phase::Ended ? "released"
                                                   : "cancelled");
                return true;
            });
        }
        // Writes to the log directly and not through says(), so no action runs from within a
        // destructor.
        ~Named() override { test.heard.push_back(name + " gone"); }
        void willHide() override { says("willHide"); }
        void didHide() override { says("didHide"); }
        void didShow() override { says("didShow"); }
        void says(const std::string& what) {
            test.heard.push_back(name + ' ' + what);
            // The action is swapped for an empty one before it runs. It thus happens once, even if
            // it brings about the same entry again.
            if (const auto act = test.on.find(name + ' ' + what); act != test.on.end())
                std::exchange(act->second, [] {})();
        }
        SceneTest& test;
        std::string name;
    };
    std::map<std::string, std::function<void()>> on;
    // A scene in here outlives its showing. Erasing it leaves it to whoever else still holds it.
    std::map<std::string, std::shared_ptr<Scene>> kept;

    // As the app does it: kept scenes are found again, others are made for this once.
    Scenes::Open opens(const std::string& name, bool keeps = true) {
        // Captures the name by value, since the opening may run after the call that asked for it.
        return [this, name, keeps] {
            heard.push_back(name + " open");
            const auto known = kept.find(name);
            const auto scene = known != kept.end() ? known->second : std::make_shared<Named>(*this, name);
            if (keeps) kept[name] = scene;
            return scene;
        };
    }
    void show(const std::string& name, bool keeps = true) { scenes.show(opens(name, keeps)); }
    void step() { run.advance(20); }
    // The cast holds because every scene that opens in these tests is a Named.
    std::string current() const { return static_cast<Named*>(scenes.current())->name; }
};

TEST_F(SceneTest, ChangesAtOnceAndCompletesItInTheNextStep) {
    show("A");
    EXPECT_THAT(news(), ElementsAre("A open"));
    step();
    EXPECT_THAT(news(), ElementsAre("A didShow"));

    show("B");
    EXPECT_THAT(news(), ElementsAre("A willHide", "B open"));
    EXPECT_EQ(current(), "B");
    // The old scene has left the stage before it hears didHide.
    EXPECT_FALSE(kept["A"]->view->onStage());
    EXPECT_TRUE(kept["B"]->view->onStage());
    step();
    EXPECT_THAT(news(), ElementsAre("A didHide", "B didShow"));
}

TEST_F(SceneTest, CompletesAChangeBeforeTheNextOne) {
    show("A");
    show("B");
    // No step comes between these calls, so each show() first delivers the didHide and didShow
    // still due from the one before. Only the last pair waits for step().
    show("A");
    step();
    EXPECT_THAT(news(), ElementsAre("A open", "A didShow", "A willHide", "B open", "A didHide", "B didShow",
                                    "B willHide", "A open", "B didHide", "A didShow"));
}

TEST_F(SceneTest, RunsTheWholeSequenceOnTheSceneThatShowsAlready) {
    show("A");
    step();
    news();
    show("A");
    EXPECT_TRUE(kept["A"]->view->onStage());
    step();
    EXPECT_THAT(news(), ElementsAre("A willHide", "A open", "A didHide", "A didShow"));
}

TEST_F(SceneTest, EndsASceneThatNobodyKeepsInTheNextStep) {
    show("A", false);
    step();
    news();
    // The scene must survive until the step, although nobody keeps it, because its touch handler
    // is still running when B opens.
    on["A touched"] = [&] { show("B"); };  // inside its own handler
    finger.down({10, 10});
    EXPECT_THAT(news(), ElementsAre("A touched", "A cancelled", "A willHide", "B open"));
    step();
    EXPECT_THAT(news(), ElementsAre("A didHide", "B didShow", "A gone"));

    // Drops the last reference in the test while the scene is inside its own didHide. It still
    // goes only after C has heard didShow.
    on["B didHide"] = [&] { kept.erase("B"); };  // it asks for its own end
    show("C");
    step();
    EXPECT_THAT(news(), ElementsAre("B willHide", "C open", "B didHide", "C didShow", "B gone"));
}

TEST_F(SceneTest, StaysWhenTheNextOneCannotOpen) {
    show("A");
    step();
    news();
    EXPECT_THROW(scenes.show([]() -> std::shared_ptr<Scene> { throw Error("no such round"); }), Error);
    EXPECT_THROW(scenes.show([] { return nullptr; }), Error);
    EXPECT_THROW(scenes.showOverlay([] { return nullptr; }), Error);
    step();
    // willHide is said before the opening is tried, so each of the two failed show() calls is made
    // good by a didShow. The failed overlay tells A nothing.
    EXPECT_THAT(news(), ElementsAre("A willHide", "A didShow", "A willHide", "A didShow"));
    finger.down({10, 10});
    EXPECT_THAT(news(), ElementsAre("A touched"));
    show("B");
    EXPECT_EQ(current(), "B");
}

TEST_F(SceneTest, OpensWhatAnOpeningSceneAsksForAfterwards) {
    scenes.show([&] {
        // A show() during an opening is put off: A becomes current first, and the step then
        // carries out the change to B in full.
        show("B");  // "A" finds that it has nothing to show
        return opens("A")();
    });
    EXPECT_EQ(current(), "A");
    step();
    EXPECT_EQ(current(), "B");
    EXPECT_THAT(news(), ElementsAre("A open", "A didShow", "A willHide", "B open", "A didHide", "B didShow"));
}

TEST_F(SceneTest, CancelsTheTouchFirstUnlessItIsJustEnding) {
    show("A");
    step();
    finger.down({10, 10});
    news();
    show("B");
    // The finger is still down, so the old scene hears the cancellation before willHide.
    EXPECT_THAT(news(), ElementsAre("A cancelled", "A willHide", "B open"));
    step();
    news();

    bool isTapped = false;
    const auto taps = [&](const Tap&) { return isTapped = true; };
    kept["A"]->view->onTap(taps);
    // Here the touch has just ended, so there is nothing to cancel. A is on the stage again when
    // the tap would be reported, yet its handler must not get it.
    on["B released"] = [&] { show("A"); };
    finger.down({10, 10});
    finger.up({10, 10});
    EXPECT_THAT(news(), ElementsAre("B touched", "B released", "B willHide", "A open"));
    EXPECT_FALSE(isTapped);  // the tap was B's
}

TEST_F(SceneTest, ShowsOneOverlayOverASceneThatHearsNothing) {
    show("A");
    scenes.showOverlay(opens("O", false));
    EXPECT_THAT(news(), ElementsAre("A open", "A didShow", "O open"));
    step();
    EXPECT_THAT(news(), ElementsAre("O didShow"));
    // Hides the overlay's own touch box, so a touch would fall through to A if the overlay did not
    // hold it back.
    static_cast<Node&>(*scenes.overlay()->view->children().front()).visible(false);
    finger.down({10, 10});
    finger.up({10, 10});
    EXPECT_THAT(news(), IsEmpty());

    scenes.showOverlay(opens("P", false));
    // An overlay hears didHide at once, unlike a scene, but is released only in the next step.
    EXPECT_THAT(news(), ElementsAre("O willHide", "O didHide", "P open"));
    step();
    EXPECT_THAT(news(), ElementsAre("P didShow", "O gone"));

    on["P touched"] = [&] {
        // Hiding is complete when this returns, so "called back" comes after didHide. P itself
        // lasts until the step, as its handler is still running.
        scenes.hideOverlay();
        heard.push_back("called back");
        show("B");
    };
    finger.down({10, 10});
    EXPECT_THAT(news(), ElementsAre("P touched", "P cancelled", "P willHide", "P didHide", "called back",
                                    "A willHide", "B open"));
    EXPECT_EQ(scenes.overlay(), nullptr);
    step();
    EXPECT_THAT(news(), ElementsAre("A didHide", "B didShow", "P gone"));
}

TEST_F(SceneTest, HidesTheOverlayWithItsScene) {
    show("A");
    step();
    scenes.showOverlay(opens("O"));
    // Drops only the entry of the opening. The overlay's didShow is still due, and show() delivers
    // it before hiding the overlay and then the scene.
    news();
    show("B");
    EXPECT_THAT(news(), ElementsAre("O didShow", "O willHide", "O didHide", "A willHide", "B open"));
}

}  // namespace
