/*
 * Tests a target face on a page as a user meets it: arrows are placed, buttons tapped and fingers
 * dragged, and positions are compared on the stage. The fixture shows a face, lets a magnifier
 * watch it and notes each callback in one list, so a test can check which came and in what order.
 * Shots are made by scoring a point on the face itself, so their positions come from the code
 * under test.
 */
#include <gmock/gmock.h>

#include "FaceLogic/faces.h"
#include "FaceLogic/rules/ringFaces.h"
#include "FaceLogic/view/Magnifier.h"
#include "support/OnScreen.h"

using faces::distanceBetween;
using faces::RingFace;
using faces::ringFaces;
using enum Aspect;
using testing::ElementsAre;

namespace {

// Compares by distance, so rounding in the conversions between coordinates does not fail a test.
MATCHER_P2(IsAt, x, y, "") {
    *result_listener << "it is at " << arg.x << ", " << arg.y;
    return distanceBetween(arg, {double(x), double(y)}) < 1e-6;
}

// The callbacks write to the list of words, which is declared before the magnifier and so outlives
// it.
struct Face : testing::Test, OnScreen {
    Ptr<XDisplayFace> showFace(std::string_view type, double diameter = 300, ui::Point at = {160, 200}) {
        const auto record = faceOfType(type);
        const auto face = page->add(displayFaceFactory(
            *record, {diameter, record->faceGroup->scoringStyles.front(), [this] { said.push_back("flip"); },
                      [this] { said.push_back("groups"); }}));
        face->moveTo(at.x, at.y);
        magnifier.watch(face);
        nextFrame();
        return face;
    }
    static PlottedShot shotAt(const XDisplayFace& face, ui::Point at) {
        PlottedShot shot;
        // Fills only the Hit part of the shot. The uuid is new each time, because markers are
        // removed by it.
        static_cast<Hit&>(shot) = face.scoreArrowOnFace(at, 0, false).hit();
        shot.uuid = utilsUUID::getUUID();
        shot.shaftDiameter = .55;
        return shot;
    }

    std::vector<std::string> said;
    Magnifier magnifier{{.opened = [this](XDisplayFace&) { said.push_back("opened"); },
                         .closed = [this] { said.push_back("closed"); }}};
};

TEST_F(Face, AnArrowLandsWhereItWasScoredWhateverHoldsIt) {
    const auto face = showFace("Fita Vegas 3-Spot");
    const PlottedShot shot = shotAt(*face, {70, 60});
    const auto quiver = page->add(ui::group({20, 400}));
    const auto inQuiver = quiver->add(ui::group({17, 0})), loose = ui::group();
    // One arrow has a parent that is itself moved, the other has none. Both must appear at 160 +
    // 70, 200 + 60, so the first needs the position 210, -140 within the quiver at 20, 400. It
    // stays there, while the loose one joins the face's own group.
    for (const auto& arrow : {inQuiver, loose}) {
        EXPECT_TRUE(face->placeArrow(arrow, shot));
        EXPECT_THAT(arrow->toStage({}), IsAt(230, 260));
    }
    EXPECT_EQ(inQuiver->parent(), quiver.get());
    EXPECT_EQ(loose->parent(), face->normalArrowGroup.get());

    face->showZoom(true);
    face->positionZoomFace({70, 60});
    // Showing the zoom again must not undo its position: the magnified point still has to lie over
    // the same point of the face.
    face->showZoom(true);
    EXPECT_THAT(face->placeArrowOnZoom(shot)->toStage({}), IsAt(230, 260));

    EXPECT_FALSE(face->placeArrow(loose, {.score = 9, .distance = 1.5}));  // typed in, so without a position
    EXPECT_EQ(face->placeArrowOnZoom({}), nullptr);
}

TEST_F(Face, MarkersHaveTheSizeOfTheShaftAndLeaveWithTheirShot) {
    const auto face = showFace("Fita Full", 290);
    const PlottedShot one = shotAt(*face, {1, 1}), other = shotAt(*face, {9, 9});
    // Shot and factor are the same in both lines; the style alone makes the marker 14 or 32 wide.
    EXPECT_EQ(face->placeArrowOnZoom(one, {}, 7.25)->size().w, 14);
    EXPECT_EQ(face->placeArrowOnZoom(one, appColors::normalShotStyle, 7.25)->size().w, 32);
    const ui::NodeRef kept = face->placeArrowOnZoom(other);
    // This shot was placed twice, yet no marker of it may remain.
    face->removeShotFromZoom(one.uuid);
    EXPECT_THAT(face->zoomArrowGroup->children(), ElementsAre(kept));
}

TEST_F(Face, ADraggedArrowStaysNearIt) {
    const auto face = showFace("Fita Full", 290);
    // The limits form a square reaching 150 from the centre, 5 beyond the radius of 145. With the
    // offset of 70 its middle is at 160, 270, which gives 10 to 310 across and 120 to 420 down. At
    // half scale and without an offset it reaches 75.
    EXPECT_THAT(face->limitArrowMovement({0, 0}, 70), IsAt(10, 120));
    EXPECT_THAT(face->limitArrowMovement({400, 500}, 70), IsAt(310, 420));
    face->setFaceScale(.5);
    EXPECT_THAT(face->limitArrowMovement({400, 0}), IsAt(235, 125));
}

TEST_F(Face, FlipTurnsItThroughItsAspects) {
    // The result begins with the aspect before the first tap, so it has one entry more than there
    // are taps.
    const auto turns = [this](const Ptr<XDisplayFace>& face, int count) {
        std::vector seen{*face->faceAspect()};
        for (int i = 0; i < count; ++i) {
            tap("#FLIP");
            advance(500);
            seen.push_back(*face->faceAspect());
        }
        return seen;
    };
    const auto dair = showFace("DAIR");
    EXPECT_THAT(turns(dair, 3), ElementsAre(DAIR_BOTH12, DAIR_LOWER12, DAIR_UPPER12, DAIR_BOTH12));
    // Removed so that the search for the flip button finds that of the next face.
    dair->remove();

    const auto asa = showFace("3D ASA");
    EXPECT_THAT(turns(asa, 4), ElementsAre(LEFT, RIGHT, VERTOVAL, CIRCLE, LEFT));
    // DAIR_BOTH12 is no aspect of this face and is passed over. The face stood at LEFT, which is
    // no longer allowed, so it moves to CIRCLE at once.
    asa->limitAspects({CIRCLE, DAIR_BOTH12, VERTOVAL});
    EXPECT_THAT(turns(asa, 2), ElementsAre(CIRCLE, VERTOVAL, CIRCLE));
    // An aspect of the face is accepted even outside the limits, and one of another face is
    // ignored. The next flip leads from RIGHT back to the first allowed aspect.
    asa->updateAspect(RIGHT);  // stored with an end before its station was changed
    asa->updateAspect(DAIR_UPPER12);
    EXPECT_EQ(asa->scoreArrowOnFace({-42, -14}, 0, false).score, 12);
    EXPECT_THAT(turns(asa, 1), ElementsAre(RIGHT, CIRCLE));
    asa->remove();

    showFace("Fita Full");
    EXPECT_FALSE(find("#FLIP"));
}

TEST_F(Face, TheButtonForGroupsHidesNoRing) {
    for (const RingFace& rings : ringFaces()) {
        const auto face = showFace(rings.type, 290);
        nextFrame();
        const ui::Rect button = find("#CLUSTERING").value();
        // Takes both upper corners of the button, 2 inside its edges, and converts them to the
        // face's coordinates; a score there would mean that the button covers a ring.
        for (const double x : {button.x + 2, button.x + button.w - 2})
            EXPECT_EQ(face->scoreArrowOnFace(face->fromStage({x, button.y + 2}), 0, false).score, 0)
                << rings.type;
        face->remove();
    }
}

TEST_F(Face, IsNotTurnedWithArrowsInIt) {
    const auto face = showFace("3D IBO");
    face->placeArrowOnZoom(shotAt(*face, {}));
    tap("#FLIP");
    tap("#CLUSTERING");
    EXPECT_EQ(face->faceAspect(), LEFT);
    EXPECT_TRUE(find(tr("xdFace_CannotChangeAspect")));
    // The callback of the flip button comes even though the turn is refused.
    EXPECT_THAT(said, ElementsAre("flip", "groups"));
    face->clearZoomArrows();
    face->setNextFaceAspect();
    EXPECT_EQ(face->faceAspect(), RIGHT);
}

TEST_F(Face, TheMagnifierFollowsTheFingerStaysAndClosesAtATap) {
    const auto face = showFace("Fita Full");
    for (const double scale : {1., .45}) {
        face->setFaceScale(scale);
        drag({160, 200}, {190, 160});
        EXPECT_TRUE(find("#zoomFace"));
        // The magnified face is three times as large as this one of 300. At scale 1 the finger, 30
        // right of and 40 above the centre, must lie over its point 90, -120; at .45 the same
        // finger is over 200, -266.7.
        EXPECT_THAT(face->zoomFace->toStage({3 * 30 / scale, 3 * -40 / scale}), IsAt(190, 160));
        tapAt({100, 100});
        EXPECT_FALSE(find("#zoomFace"));
    }
    EXPECT_THAT(said, ElementsAre("opened", "closed", "opened", "closed"));
}

TEST_F(Face, TheMagnifierLeavesTheCornersToWhatLiesBelow) {
    showFace("Fita Full");
    // The drag starts 140 right of and 140 above the centre, about 198 away: within the square
    // around the face but outside its radius of 150. Ending at the centre must not open the
    // magnifier either.
    drag({300, 60}, {160, 200});
    EXPECT_FALSE(magnifier.isOpen());
    EXPECT_GT(gotThrough, 0);
}

TEST_F(Face, OneFaceIsMagnifiedAtATimeAndMayEndSo) {
    auto upper = showFace("3D ASA", 100, {160, 60}), lower = showFace("3D ASA", 100, {160, 400});
    tapAt({160, 60});
    tapAt({160, 400});
    EXPECT_FALSE(upper->zoomFace->visible());
    EXPECT_TRUE(lower->zoomFace->visible());

    const std::weak_ptr gone = lower;
    // The exchange empties the test's own pointer, so nothing here keeps the face alive. It can
    // expire only if the page and the magnifier let go of it too.
    std::exchange(lower, {})->remove();
    nextFrame();
    EXPECT_TRUE(gone.expired());
    EXPECT_FALSE(magnifier.isOpen());
}

}  // namespace
