/*
 * Plays touches, taps and wheel turns on a scene and compares, in order, what the listeners wrote
 * down. Handlers built by listens and hearsTaps append lines to heard, and news() hands over what
 * has gathered since it was last asked, so a test can check one step at a time. What a handler
 * returns decides whether the event goes on to whatever lies behind. FingerTest holds these
 * helpers; FocusTest adds a button that claims the touch and a consuming veil beneath it.
 */
#include <QGuiApplication>
#include <QStyleHints>

#include "StageTest.h"

using namespace ui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct FingerTest : StageTest {
    // Writes down "name phase", with "late" when it did not hear the beginning.
    template <class N>
    N listens(N node, const std::string& name, bool consumes = false) {
        // A handler that returns false lets the event travel on to the next listener behind it, so
        // one touch can leave several lines.
        node->onTouch([this, name, consumes](const Touch& touch) {
            write(name, touch);
            return consumes;
        });
        return node;
    }
    // Consumes by default, unlike listens, so a tap normally stops at the front object that hears
    // it.
    template <class N>
    N hearsTaps(N node, const std::string& name, bool consumes = true) {
        node->onTap([this, name, consumes](const Tap& tap) {
            heard.push_back(name + " tap " + std::to_string(tap.count));
            return consumes;
        });
        return node;
    }
    void write(const std::string& name, const Touch& touch) {
        heard.push_back(name + ' ' + nameOf(touch.phase) + (touch.beganHere ? "" : " late"));
    }
};

// Takes the top left corner, not the centre: square(0, 0) covers 0 to 100 both ways, and later
// squares at the same spot lie in front of it.
NodeRef square(double x, double y, double side = 100) {
    return box({.at = {x, y, TopLeft}, .size = {side, side}});
}

// The group stands at (10, 10), so (15, 15) lies in all five objects. Children added later are
// asked first, the group after them, and the pop-up layer before the whole scene.
TEST_F(FingerTest, GoesFrontToBackAndToAGroupAfterItsChildren) {
    listens(scene.add(square(0, 0)), "back");
    const auto group = listens(scene.add(ui::group({.x = 10, .y = 10})), "group");
    listens(group->add(square(0, 0)), "child");
    listens(group->add(square(0, 0)), "front child");
    listens(stage.layer(Layer::Popup).add(square(0, 0, 20)), "pop-up");

    finger.down({15, 15});
    EXPECT_THAT(news(),
                ElementsAre("pop-up began", "front child began", "child began", "group began", "back began"));
    // The finger must be lifted before it can go down again; news() then drops the lines of that
    // end.
    finger.up({15, 15});
    news();

    // Being the last child, it is the group's foremost. It stops the other children, the group and
    // the back, but not the pop-up, which was asked earlier and let the touch pass.
    listens(group->add(square(0, 0)), "consumer", true);
    finger.down({15, 15});
    EXPECT_THAT(news(), ElementsAre("pop-up began", "consumer began"));
}

// Returns the node it changed, so that a whole case fits into one row of the table below.
NodeRef with(NodeRef node, Prop prop, double value) {
    node->set(prop, value);
    return node;
}
NodeRef in(GroupOptions options, const std::vector<NodeRef>& children) {
    const auto around = group(options);
    for (const NodeRef& child : children) around->add(child);
    return around;
}

// The bar's position is its centre: it covers 50 to 150 across and 90 to 110 down. Turned by 90
// degrees it covers 90 to 110 across and 50 to 150 down, so (100, 140) changes from a miss to a
// hit and (140, 100) from a hit to a miss.
TEST_F(FingerTest, HitsWhatLiesThere) {
    const auto bar = [](Paint fill = Rgba{}) {
        return box({.at = {100, 100}, .size = {100, 20}, .fill = fill});
    };
    const Point middle{100, 100};
    const NodeRef hidden = bar();
    hidden->visible(false);

    struct Case {
        const char* what;
        NodeRef node;
        Point at;
        bool isHit;
    };
    // Points are in scene units, so the hit test has to undo the transforms of the groups. With
    // XScale 2 the bar covers 100 to 300, which takes in 290. In the group mirrored at x = 200,
    // the point 60 becomes 200 - 60 = 140 inside. For the group with a gap the listener sits on
    // the group itself, yet a point that no child covers does not count. Opacity 0 prevents a hit,
    // while .01 or a fill without colour does not.
    const Case cases[] = {
        {"a box", bar(), {140, 100}, true},
        {"beside it", bar(), {100, 140}, false},
        {"turned", with(bar(), Prop::Rotation, 90), {100, 140}, true},
        {"turned away", with(bar(), Prop::Rotation, 90), {140, 100}, false},
        {"mirrored", with(square(100, 100), Prop::XScale, -1), {20, 120}, true},
        {"flattened", with(bar(), Prop::XScale, 0), middle, false},
        {"in a scaled group", with(in({}, {bar()}), Prop::XScale, 2), {290, 100}, true},
        {"in a turned group", with(in({.x = 200}, {bar()}), Prop::Rotation, 90), {100, 60}, true},
        {"in a mirrored group", with(in({.x = 200}, {bar()}), Prop::XScale, -1), {60, 100}, true},
        {"between children", in({}, {square(0, 0), square(180, 0)}), {150, 50}, false},
        {"inside a clip", in({.clip = Size{120, 200}}, {bar()}), {110, 100}, true},
        {"outside a clip", in({.clip = Size{120, 200}}, {bar()}), {140, 100}, false},
        {"hidden", hidden, middle, false},
        {"without opacity", with(bar(), Prop::Alpha, 0), middle, false},
        {"in a group without opacity", with(in({}, {bar()}), Prop::Alpha, 0), middle, false},
        {"hardly visible", with(bar(), Prop::Alpha, .01), middle, true},
        {"without colour", bar(Rgba{0, 0, 0, 0}), middle, true},
        {"a line", line({.points = {{0, 100}, {200, 100}}, .lineWidth = 20}), middle, false},
    };
    for (const auto& [what, node, at, isHit] : cases) {
        SCOPED_TRACE(what);
        const NodeRef around = scene.add(in({}, {listens(node, "it")}));
        tap(at);
        EXPECT_EQ(!news().empty(), isHit);
        // The same tap has to give the same result before and after the bounds have been asked
        // for, so a shortcut through known bounds may not change what is hit.
        around->size();  // from now on its bounds are known
        tap(at);
        EXPECT_EQ(!news().empty(), isHit);
        around->remove();
    }
}

// 51 and 52.9 lie less than 3 units from the start and stay untold; 53 is told. After that even 52
// is told, though it is nearer to the start again. xStart remains 50, so the way is measured from
// the beginning and not from the last event.
TEST_F(FingerTest, TellsOfMovesFromThreeUnitsOnWithTheWholeWay) {
    std::vector<double> at;
    scene.add(square(0, 0))->onTouch([&](const Touch& touch) {
        if (touch.phase != Phase::Began) at.insert(at.end(), {touch.xStart, touch.x});
        return true;
    });
    finger.down({50, 50});
    for (double x : {51., 52.9, 53., 52.}) finger.move({x, 50});
    EXPECT_THAT(at, ElementsAre(50, 53, 50, 52));
    finger.cancel();

    // Must follow the cancel, whose event the listener has also written into the list.
    at.clear();
    finger.down({50, 50});
    finger.move({51, 50});
    // Two units stay below the threshold, so the end reports x as 50 and not as 52.
    finger.up({52, 50});
    EXPECT_THAT(at, ElementsAre(50, 50)) << "it ends where it was last seen";
}

// A button that takes the touch, on a veil.
struct FocusTest : FingerTest {
    // Decides what the button answers after the beginning. The beginning itself is consumed in
    // either case, so the veil does not hear it.
    bool consumes = true;
    // Declared before the button, because members are initialised in this order and the later
    // object lies in front.
    NodeRef veil = listens(scene.add(square(0, 0, 300)), "veil", true);
    NodeRef button = scene.add(square(0, 0, 50));

    void SetUp() override {
        button->onTouch([this](const Touch& touch) {
            write("button", touch);
            // From here on the touch belongs to the button, wherever the finger goes.
            if (touch.phase == Phase::Began) button->takeFocus();
            return touch.phase == Phase::Began || consumes;
        });
    }
};

// (200, 200) is far outside the button's 50 units, yet it hears the move and the end. The tap that
// follows starts a new touch, which nobody holds, and so reaches the veil.
TEST_F(FocusTest, GivesTheRestOfTheTouchToItsHolder) {
    finger.down({10, 10});
    finger.move({200, 200});
    finger.up({200, 200});
    tap({200, 200});
    EXPECT_THAT(news(),
                ElementsAre("button began", "button moved", "button ended", "veil began", "veil ended"));
}

// The button declines both the move and the end, but just the end is handed on to the veil, as is
// a cancellation. The veil hears it late, since it was not told of the beginning.
TEST_F(FocusTest, PassesOnAnEndThatItsHolderDoesNotWant) {
    consumes = false;
    finger.down({10, 10});
    finger.move({200, 200});
    finger.up({200, 200});
    EXPECT_THAT(news(), ElementsAre("button began", "button moved", "button ended", "veil ended late"));
    finger.down({10, 10});
    finger.cancel();
    EXPECT_THAT(news(), ElementsAre("button began", "button cancelled", "veil cancelled late"));
}

// Without a holder the move goes to what lies under the finger at (200, 200), which is the veil.
TEST_F(FocusTest, EndsWhenItsHolderLetsGo) {
    finger.down({10, 10});
    button->releaseFocus();
    finger.move({200, 200});
    EXPECT_THAT(news(), ElementsAre("button began", "veil moved late"));
}

// The touch does not fall to the veil when its holder goes: no end and no tap arrive there. The
// next touch is an ordinary one again and its tap counts as 1.
TEST_F(FocusTest, SilencesTheTouchWhenItsHolderIsRemoved) {
    hearsTaps(veil, "veil");
    finger.down({10, 10});
    button->remove();
    finger.move({11, 10});
    finger.up({11, 10});
    EXPECT_THAT(news(), ElementsAre("button began"));
    tap({10, 10});
    EXPECT_THAT(news(), ElementsAre("veil began", "veil ended", "veil tap 1"));
}

// The row hears a cancellation while the list keeps the touch. The list then hears the finger even
// at (10, 10), where the row does not reach and the button lies.
TEST_F(FocusTest, IsLostToWhoeverTakesTheTouchOver) {
    const auto list = listens(scene.add(group()), "list", true);
    listens(list->add(square(100, 0)), "row");
    finger.down({110, 10});
    finger.move({110, 20});
    finger.takeOver(*list);
    finger.move({10, 10});
    finger.up({10, 10});
    EXPECT_THAT(news(), ElementsAre("row began", "list began", "row moved", "list moved", "row cancelled",
                                    "list moved", "list ended"));
}

// The cancellation is written down by the time cancel() returns. The later move and lift belong to
// no touch and are heard by nobody.
TEST_F(FingerTest, CancelsBeforeItReturnsAndThenStaysSilent) {
    listens(scene.add(square(0, 0)), "box");
    finger.down({50, 50});
    finger.cancel();
    EXPECT_THAT(news(), ElementsAre("box began", "box cancelled"));
    finger.move({90, 90});
    finger.up({90, 90});
    EXPECT_THAT(news(), IsEmpty());
}

// The front answers the beginning with false, which would normally pass it on, but the touch is
// over by then and the back hears nothing. The handler runs a second time inside its own cancel()
// and cancels again there; that inner call must have no effect, or the two would call each other
// without end.
TEST_F(FingerTest, StopsAnEventInWhichTheTouchIsCancelled) {
    listens(scene.add(square(0, 0)), "back");
    const NodeRef front = scene.add(square(0, 0));
    front->onTouch([&](const Touch& touch) {
        write("front", touch);
        finger.cancel();
        return touch.phase == Phase::Cancelled;
    });
    finger.down({50, 50});
    EXPECT_THAT(news(), ElementsAre("front began", "front cancelled"));
    EXPECT_FALSE(finger.isDown());
}

TEST_F(FingerTest, DoesNotCancelATouchThatIsJustEnding) {
    scene.add(square(0, 0))->onTouch([&](const Touch& touch) {
        write("box", touch);
        // The end is already being told, so this must not add a cancellation after it.
        if (touch.phase == Phase::Ended) finger.cancel();
        return true;
    });
    tap({50, 50});
    EXPECT_THAT(news(), ElementsAre("box began", "box ended"));
}

// Consuming a touch does not consume its tap: the front square takes the touch and the two behind
// it still hear the tap, the first of them passing it on. A lift 4 units away reports a move
// before the end and makes no tap.
TEST_F(FingerTest, TapsRightAfterATouchThatDidNotMove) {
    hearsTaps(scene.add(square(0, 0)), "back");
    hearsTaps(scene.add(square(0, 0)), "front", false);
    listens(scene.add(square(0, 0)), "touched", true);
    tap({50, 50});
    EXPECT_THAT(news(), ElementsAre("touched began", "touched ended", "front tap 1", "back tap 1"));
    finger.down({50, 50});
    finger.up({54, 50});
    EXPECT_THAT(news(), ElementsAre("touched began", "touched moved", "touched ended"));
}

TEST_F(FingerTest, CountsTapsWithinTheTimeOfTheDesktopsDoubleClick) {
    const int usual = QGuiApplication::styleHints()->mouseDoubleClickInterval();
    // A fixed interval makes the limits below independent of the desktop's own setting. It applies
    // to the whole process, hence the old value is put back at the end.
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(600);
    struct Case {
        double ms, x;  // from the last tap, which was at 50
        const char* heard;
    };
    // Both limits still count as a double tap: 600 ms and 25 units (50 to 75). One more of either
    // starts again at 1.
    for (const auto& [ms, x, expected] : {Case{600, 50, "box tap 2"}, Case{601, 50, "box tap 1"},
                                          Case{100, 75, "box tap 2"}, Case{100, 76, "box tap 1"}}) {
        const NodeRef box = hearsTaps(scene.add(square(0, 0)), "box");
        tap({50, 50});
        // The table measures from tap to tap, and the 50 ms taken off here are left for the second
        // tap itself.
        run.advance(ms - 50);
        tap({x, 50});
        EXPECT_THAT(news(), ElementsAre("box tap 1", expected)) << ms << " ms, " << x;
        box->remove();
        // Longer than the interval of 600 ms, so the first tap of the next case cannot continue a
        // count.
        run.advance(1000);
    }
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(usual);
}

// 95 and 105 are just 10 units apart, near enough for a double tap, but lie on different squares.
// The last tap on the left starts at 1 as well, because the right one was tapped in between.
TEST_F(FingerTest, CountsAnewOnAnotherObject) {
    hearsTaps(scene.add(square(0, 0)), "left");
    hearsTaps(scene.add(square(100, 0)), "right");
    for (const double x : {95, 105, 105, 95}) tap({x, 50});
    EXPECT_THAT(news(), ElementsAre("left tap 1", "right tap 1", "right tap 2", "left tap 1"));
}

// The veil goes away while the end of the touch is being told, before the tap. That tap is then
// dropped: the veil does not get it, and neither does the square that has come to light. The next
// touch reaches the covered square.
TEST_F(FingerTest, DoesNotTapWhatAClosingVeilHasCovered) {
    hearsTaps(scene.add(square(0, 0)), "covered");
    const std::function<void(Node&)> ways[] = {[](Node& veil) { veil.remove(); },
                                               [](Node& veil) { veil.visible(false); },
                                               [](Node& veil) { veil.parent()->set(Prop::Alpha, 0); }};
    for (const auto& close : ways) {
        const NodeRef veil = hearsTaps(scene.add(group())->add(square(0, 0)), "veil");
        veil->onTouch([&](const Touch& touch) {
            if (touch.phase == Phase::Ended) close(*veil);
            return true;
        });
        tap({50, 50});
        EXPECT_THAT(news(), IsEmpty());
        tap({50, 50});
        EXPECT_THAT(news(), ElementsAre("covered tap 1"));
        // Lets the time for a double tap run out, or the covered square could hear tap 2 in the
        // next round.
        run.advance(1000);
    }
}

// Pressed, the button shrinks to .9 of 32 units, so its edge moves to 28.8 and the finger at 31 is
// no longer on it. The tap still goes to the button and not to the square beneath.
TEST_F(FingerTest, TapsWhatWasPressedThoughItShrinksUnderTheFinger) {
    hearsTaps(scene.add(square(0, 0)), "beneath");
    const NodeRef button = hearsTaps(scene.add(square(0, 0, 32)), "button");
    button->onTouch([&](const Touch& touch) {
        button->set(Prop::XScale, touch.phase == Phase::Began ? .9 : 1);
        return true;
    });
    tap({31, 10});
    EXPECT_THAT(news(), ElementsAre("button tap 1"));
}

// The new square covers the place but was not pressed, and the pressed one is covered when the
// finger lifts, so neither hears a tap.
TEST_F(FingerTest, DoesNotTapBeneathWhatHasComeUpMeanwhile) {
    hearsTaps(scene.add(square(0, 0)), "beneath");
    finger.down({50, 50});
    hearsTaps(scene.add(square(0, 0)), "pop-up");
    finger.up({50, 50});
    EXPECT_THAT(news(), IsEmpty());
}

// The alert covers 200 to 400 and has no listener, yet a touch at (50, 50) outside it no longer
// reaches the scene. Coming up during the end of the first touch, it also suppresses the tap of
// that touch.
TEST_F(FingerTest, HearsNothingBeneathAnAlert) {
    const NodeRef below = hearsTaps(scene.add(square(0, 0)), "below");
    NodeRef alert;
    below->onTouch([&](const Touch& touch) {
        write("below", touch);
        if (touch.phase == Phase::Ended) alert = stage.top().add(square(200, 200));
        return true;
    });
    tap({50, 50});
    EXPECT_THAT(news(), ElementsAre("below began", "below ended"));
    tap({50, 50});
    EXPECT_THAT(news(), IsEmpty());
    alert->remove();
    finger.down({50, 50});
    EXPECT_THAT(news(), ElementsAre("below began"));
}

// The worst that a handler can do, in each phase: it destroys what it belongs to, and goes on.
TEST_F(FingerTest, LetsAListenerEndItselfItsObjectAndItsParents) {
    struct Dialog : Group {
        explicit Dialog(std::vector<std::string>& heard) : heard(heard) {}
        ~Dialog() override { heard.push_back("dialog gone"); }
        std::vector<std::string>& heard;
    };
    // The lines expected are the same in each phase: after the parent is removed, neither the
    // dialog behind the button nor the tap listener may hear anything more of this touch.
    for (const Phase phase : {Phase::Began, Phase::Moved, Phase::Ended}) {
        // The test holds plain references, so nothing of its own keeps the dialog alive once its
        // parent is removed.
        Dialog& dialog = *scene.add(group())->add(std::make_shared<Dialog>(heard));
        listens(&dialog, "dialog");
        Node& button = *dialog.add(square(0, 0));
        hearsTaps(&button, "button");
        int listener = 0;
        listener = button.onTouch([&, phase](const Touch& touch) {
            if (touch.phase != phase) return true;
            // The handler goes on after removing itself and its tree: it still reads its captures
            // and writes through the dialog. Both have to outlive the call.
            button.off(listener);
            dialog.parent()->remove();
            dialog.heard.push_back("closed");
            return false;
        });
        finger.down({50, 50});
        finger.move({60, 50});
        finger.up({60, 50});
        EXPECT_THAT(news(), ElementsAre("closed"));
        // The dialog is destroyed only when the run goes on, not within the touch calls; the
        // expectation before this line would otherwise contain its farewell.
        run.advance(20);
        EXPECT_THAT(news(), ElementsAre("dialog gone"));
    }
}

// An exception ends up among the errors of the run and stops the event there, so the square
// beneath misses the beginning. The touch itself lives on, and once the faulty object is gone its
// end arrives beneath, late.
TEST_F(FingerTest, GoesOnAfterAListenerThatThrows) {
    listens(scene.add(square(0, 0)), "beneath");
    const NodeRef faulty = scene.add(square(0, 0));
    faulty->onTouch([](const Touch&) -> bool { throw Error("no such arrow"); });
    finger.down({50, 50});
    EXPECT_THAT(run.errors, ElementsAre("no such arrow"));
    EXPECT_THAT(news(), IsEmpty());
    faulty->remove();
    finger.up({50, 50});
    EXPECT_THAT(news(), ElementsAre("beneath ended late"));
}

// The row has no wheel listener, so the turn climbs to its parents. The inner group accepts 10, as
// it is at least 0, but refuses -10, which therefore goes on to the outer one.
TEST_F(FingerTest, TurnsTheWheelOfTheFrontObjectOrOfWhatIsAroundIt) {
    const auto turns = [this](const auto& node, const std::string& name, double least) {
        return node->onWheel([this, name, least](double units) {
            heard.push_back(name + ' ' + std::to_string(std::lround(units)));
            return units >= least;
        });
    };
    const auto outer = scene.add(group()), inner = outer->add(group());
    turns(outer, "outer", -99);
    turns(inner, "inner", 0);
    hearsTaps(inner->add(square(0, 0)), "row");
    finger.wheel({50, 50}, 10);
    finger.wheel({50, 50}, -10);
    EXPECT_THAT(news(), ElementsAre("inner 10", "inner -10", "outer -10"));

    const NodeRef veil = scene.add(square(0, 0));
    // A touch listener is enough to make the veil block the wheel; without it the veil lets the
    // wheel through again.
    const int listener = veil->onTouch([](const Touch&) { return true; });
    finger.wheel({50, 50}, 10);
    EXPECT_THAT(news(), IsEmpty());
    veil->off(listener);
    finger.wheel({50, 50}, 10);
    EXPECT_THAT(news(), ElementsAre("inner 10"));
}

}  // namespace
