/*
 * Draws face plots on a test stage and checks them by the colours of single points, by the texts
 * found and by the sounds played. The fixture puts a plot at a known place, turns ring coordinates
 * into stage points and works slots and sliders by simulated touches. A typical test builds shots,
 * shows a plot, samples a bare colour, acts, lets time advance and samples again. The fixed
 * coordinates rest on the layout, so a change of size or spacing in a plot shows up here as wrong
 * points.
 */
#include <gmock/gmock.h>

#include <QImage>

#include "FaceLogic/plots/FacePlotBySlot.h"
#include "FaceLogic/plots/XDisplayAnalysisFacePlot.h"
#include "data/constants/databaseConstants.h"
#include "model/people/XLogicUser.h"
#include "platform/inside/Stage.h"
#include "platform/widgets.h"
#include "support/OnScreen.h"
#include "support/Volley.h"

using namespace faces;
using testing::AllOf, testing::Contains, testing::Each, testing::ElementsAre, testing::Field,
    testing::FieldsAre, testing::HasSubstr, testing::IsEmpty, testing::Optional, testing::Pair,
    testing::SizeIs, testing::Test, testing::_;
using namespace databaseConstants;

namespace {

// Plots at the top of the screen, 300 across: a ring of the full face is 15 wide.
class Plot : public Test, public OnScreen {
protected:
    template <class P>
    Ptr<P> plot(typename P::Options options) {
        // The plot is centred on x = 160, and with a diameter of 300 the centre of its face is at
        // (160, 150), on which ringPoint relies.
        return show<P>(std::move(options), {.x = 160});
    }
    Ptr<FacePlot> plot(PlottedShots shots) {
        return plot<XDisplayAnalysisFacePlot>({.shotData1 = std::move(shots), .pixelDiameter = 300});
    }

    static PlottedShot shot(ui::Point rings, int end = 1) {
        PlottedShot shot = shotAt(*XLogicFace::fetchFace(faceFita40_UUID), rings);
        shot.endOfSet = end;
        return shot;
    }
    // Only right for a single face 300 across that has not been moved: {5, 5} becomes (235, 225).
    static ui::Point ringPoint(ui::Point rings) { return {160 + 15 * rings.x, 150 + 15 * rings.y}; }

    static QColor colorAt(ui::Point at) {
        // Draws just half a point around the place at fourfold scale, so a sample takes in next to
        // nothing of its neighbours.
        return ui::Stage::get().drawn({at.x - .25, at.y - .25, .5, .5}, 4).pixelColor(0, 0);
    }
    static bool hasDot(ui::Point at, ui::Color color = "SHOT_COLOR_GREEN") {
        const QColor seen = colorAt(at);
        const ui::Rgba dot = *color;
        // The distance between the two colours, with channels from 0 to 1, so small shifts in
        // several channels add up.
        return std::hypot(seen.redF() - dot.r, seen.greenF() - dot.g, seen.blueF() - dot.b) <
               .15;  // dots are slightly transparent
    }

    void tapSlot(int number) {
        tap("#slot" + std::to_string(number));
        advance(600);
    }
    // The slider is found through its caption, 26 below the caption's top. fromX must be where the
    // knob stands at that moment, or the drag may not take hold of it.
    void slide(const std::string& caption, double fromX, double toX) {
        const double y = find(caption)->y + 26;
        drag({fromX, y}, {toX, y});
        advance(200);
    }
};

}  // namespace

TEST_F(Plot, TheGoldShowsThroughTheArrowsOfASeason) {
    // The sampled square reaches 20 points from the centre, 1.33 rings, and so lies within the
    // gold. Gold has a red share above .9 and the green dots do not, hence red tells free pixels
    // from covered ones.
    plot(Volley{.face = faceFita40_UUID, .count = 3000, .scatter = 1.3}.shots());
    const QImage gold = ui::Stage::get().drawn({140, 130, 40, 40}, 2);
    int free = 0;
    for (int y = 0; y < gold.height(); ++y)
        for (int x = 0; x < gold.width(); ++x) free += gold.pixelColor(x, y).redF() > .9;
    EXPECT_GT(free, gold.width() * gold.height() / 4);
}

TEST(Thinning, KeepsEveryNthOfMoreThanAThousand) {
    // The step is the count divided by 1000, rounded up: 2500 shots give a step of 3 and 833 kept.
    // Counting begins at the Nth shot, not the first, which would keep 834 and start with the
    // score 1.
    for (const auto& [count, kept, first] : {std::tuple{1000, 1000, 1}, {1001, 500, 2}, {2500, 833, 3}}) {
        PlottedShots shots(count);
        for (int i = 0; i < count; ++i) shots[i].score = i + 1;
        EXPECT_THAT(thinned(shots), AllOf(SizeIs(kept), Contains(Field(&Hit::score, first)))) << count;
    }
}

TEST_F(Plot, ThinningLeavesNoSpotAndNoArrowEmpty) {
    const PlottedShots season = Volley{faceFita3RingVegas40CM_UUID, 2700}.shots();
    // 2700 shots call for every third. If that were taken over the whole list while the shots go
    // round three spots, one spot would keep everything, so the 900 kept must include 300 on spot
    // 1.
    EXPECT_THAT(thinned(season), Contains(Field(&Hit::scoringSpot, 1)).Times(300));
    plot<XDisplayAnalysisFacePlotByNumber>({.archer = fetchCurrentUser(), .shotData1 = season});
    for (int arrow = 1; arrow <= 6; ++arrow) tapSlot(arrow);
    // A slot without shots stays silent, so six sounds mean that no arrow number has lost its
    // shots.
    EXPECT_THAT(sounds(), SizeIs(6));
}

TEST_F(Plot, ShowsTwoSeriesFromSeveralFacesOnTheFullOneAndThenRests) {
    const PlottedShot onTriple = shotAt(*XLogicFace::fetchFace(faceFita3RingVegas40CM_UUID), {-2, 1}, 3);
    const auto shown = plot<XDisplayAnalysisFacePlot>({.shotData1 = PlottedShots{onTriple, shot({5, 5})},
                                                       .shotData2 = {shot({5, 5})},
                                                       .shotStyle2 = ShotStyle{.color = "SHOT_COLOR_ORANGE"},
                                                       .pixelDiameter = 300,
                                                       .showTransparency = false,
                                                       .yLegendOffset = 30});
    const ui::Point at = ringPoint({-2, 1});
    EXPECT_TRUE(hasDot(at));
    // The dot's radius must lie between 1 and 4 points. The shot comes from a triple face but is
    // drawn on the full one, where its shaft may not be scaled up.
    EXPECT_TRUE(hasDot({at.x + 1, at.y}) && !hasDot({at.x + 4, at.y})) << "as thick as on its own face";
    // Both series have a shot at {5, 5}; the orange of the second must end up on top.
    EXPECT_TRUE(hasDot(ringPoint({5, 5}), "SHOT_COLOR_ORANGE"));
    EXPECT_EQ(shown->getEffectiveHeight(), 360);
    EXPECT_THAT(texts(), IsEmpty());

    // Drawing once settles what is pending. If the plot asked for another frame by itself, the
    // stage would be changed again after a step of no length.
    ui::Stage::get().picture();
    advance(0);
    EXPECT_FALSE(ui::Stage::get().isChanged());
}

TEST_F(Plot, LeavesOutWhatItCannotPlaceAndKeepsAWideMissAtTheRim) {
    PlottedShots shots{shot({3, 0}),   shot({0, 3}),  shot({INFINITY, 0}),
                       shot({-40, 0}), shot({0, -3}), shot({1, 1})};
    // Three shots are spoilt in different ways: one has no angle, one names a face group where a
    // face belongs, and one has a face of no size.
    shots[0].angle.reset();
    shots[1].faceUUID = faceGroupFitaUUID;
    shots[5].faceCmDiameter = 0;
    plot(shots);
    EXPECT_FALSE(hasDot(ringPoint({3, 0})) || hasDot(ringPoint({0, 3})));
    // Unclamped, 40 rings to the left would be x = -440. The dot is expected at x = 5, about 10.3
    // rings from the centre.
    EXPECT_TRUE(hasDot({5, 150}));
    EXPECT_TRUE(hasDot(ringPoint({0, -3})));
}

TEST_F(Plot, WithoutAFaceSaysSoWithinItsHeight) {
    // Three ways to have nothing to draw: no shots, shots without data, and a plot by end with an
    // empty list.
    const Ptr<FacePlot> plots[] = {
        plot({}), plot(PlottedShots(3)),
        plot<XDisplayAnalysisFacePlotByEnd>({.archer = fetchCurrentUser(), .shotData1 = PlottedShots{}})};
    EXPECT_THAT(texts(), AllOf(SizeIs(3), Each("No arrows to plot")));
    const ui::Rect text = *find("No arrows");
    for (const auto& each : plots) {
        EXPECT_FALSE(each->isValid());
        EXPECT_GE(each->getEffectiveHeight() + .01, text.y + text.h);
    }
}

TEST_F(Plot, EachAspectHasItsOwnFaceShotsAndGroups) {
    const auto face = XLogicFace::fetchFace(faceDAIR_LARGE_UUID);
    PlottedShots shots(5, shotAt(*face, {0, 0}, 1));
    // The first two shots make a pair on the lower 12, and the third is alone on its face. LEFT is
    // not an aspect of this face and gets no caption.
    shots[0].faceAspect = shots[1].faceAspect = Aspect::DAIR_LOWER12;
    shots[2].faceAspect = Aspect::DAIR_BOTH12;
    shots[3].faceAspect = Aspect::LEFT;
    for (PlottedShot& each : shots) each.shaftDiameter = 2;
    plot<XDisplayAnalysisFacePlot>(
        {.shotData1 = shots, .pixelDiameter = 200, .doClusterAnalysis = true, .showTransparency = false});
    // Brings the second row of faces to where the first was: a centre at y = 150 is now at 50, and
    // one at 50 is now at -50.
    page->moveTo(0, -100);
    nextFrame();
    EXPECT_THAT(texts(), ElementsAre("Upper 12", "0 shot groups found", "Lower 12", "1 shot group found",
                                     HasSubstr("2 of 2 arrows"), _, "Both 12s", "0 shot groups found"));

    // Each of the small faces is 200 * .45 = 90 across, and the left column is centred 50 to the
    // left of 160.
    const ui::Point ten = FaceGeometry::of({face->type, 1, 200 * .45})->spotCentre(1);
    EXPECT_TRUE(hasDot({110 + ten.x, 50 + ten.y}));
    EXPECT_FALSE(hasDot({110 + ten.x, -50 + ten.y}));
}

TEST_F(Plot, FadedArrowsAddUpWhereManyLie) {
    PlottedShots shots(8, shot({7, 0}));
    shots.push_back(shot({-7, 0}));
    plot(shots);
    // Radius 6.5 lies in the black between two ring lines and away from the arrows, so a rise in
    // red can only come from fading the face.
    const int ring = colorAt(ringPoint({0, 6.5})).red();
    slide("Arrows", 249, 120);
    // With the arrows faded, eight on one point still cover it well while a single one lets the
    // black through.
    EXPECT_GT(colorAt(ringPoint({7, 0})).green(), colorAt(ringPoint({-7, 0})).green() + 50);
    slide("Target face", 213, 80);
    EXPECT_GT(colorAt(ringPoint({0, 6.5})).red(), ring + 50);
}

TEST_F(Plot, AFingerMagnifiesItsShotsButScrollsFromItsCorners) {
    const auto scroll = page->add(ui::scrollView({.at = {0, 0, ui::TopLeft}, .size = {320, 400}}));
    const auto shown = scroll->content().add(plot({shot({1, 1}), shot({-1, 0})}));
    const ui::Size before = shown->size();

    tapAt(ringPoint({1, 1}));
    // The face grows threefold around the tapped point, which stays put. The other shot is {-2,
    // -1} from it, so it moves to {1 - 6, 1 - 3} = {-5, -2}.
    EXPECT_TRUE(hasDot(ringPoint({1, 1})) && hasDot(ringPoint({-5, -2})));
    EXPECT_EQ(shown->size().h, before.h);
    advance(500);
    tapAt({160, 330});  // where the magnified face lies over a slider
    advance(500);
    EXPECT_TRUE(hasDot(ringPoint({-1, 0})) && !hasDot(ringPoint({-5, -2})));

    // The point (20, 280) is 191 from the centre, outside the face's radius of 150, so the drag
    // belongs to the scroll view.
    drag({20, 280}, {20, 240});
    EXPECT_GT(scroll->offset(), 0);
}

TEST_F(Plot, ASlotStepsThroughShotsGroupsAndNothing) {
    plot<XDisplayAnalysisFacePlotByEnd>(
        {.archer = fetchCurrentUser(),
         .shotData1 = PlottedShots{shot({5, 0}, 29), shot({7, 0}, 29), shot({0, -7}, 1)}});
    const QColor bare = colorAt(ringPoint({7, 0}));
    // First whether anything covers the spot of the second arrow, then whether a halo is there.
    const auto sees = [&] { return std::pair{colorAt(ringPoint({7, 0})) != bare, bool(find("#halo"))}; };
    tapSlot(1);
    EXPECT_THAT(sees(), Pair(false, false));
    tapSlot(29);
    EXPECT_TRUE(hasDot(ringPoint({7, 0}), "shotColor5"));
    EXPECT_THAT(sees(), Pair(true, false));
    // Taps on one slot go through four states: shots, shots with halo, halo alone, nothing. The
    // colour under the halo is kept to tell the second state from the third.
    tapSlot(29);
    const QColor dotUnderHalo = colorAt(ringPoint({7, 0}));
    EXPECT_TRUE(find("#halo"));
    tapSlot(29);
    EXPECT_NE(colorAt(ringPoint({7, 0})), dotUnderHalo);
    EXPECT_TRUE(find("#halo"));
    tapSlot(29);
    EXPECT_THAT(sees(), Pair(false, false));
    // Slot 1 has kept its own state through the four taps on slot 29.
    EXPECT_TRUE(hasDot(ringPoint({0, -7}), "shotColor1"));
}

TEST_F(Plot, ASlotWithoutAGroupSaysSoAndStartsOver) {
    // One shot in each series at the same place: the two series are not grouped together, so
    // neither has a group.
    plot<XDisplayAnalysisFacePlotByEnd>({.archer = fetchCurrentUser(),
                                         .shotData1 = PlottedShots{shot({0, -7})},
                                         .shotData2 = {shot({0, -7})}});
    const QColor bare = colorAt(ringPoint({0, -7}));
    tapSlot(1);
    // A plain tap with a shorter wait than tapSlot, to look while the message is still up.
    tap("#slot1");
    advance(300);
    EXPECT_TRUE(find("No shot groups found"));
    advance(3000);
    EXPECT_EQ(colorAt(ringPoint({0, -7})), bare);
    tapSlot(1);
    EXPECT_NE(colorAt(ringPoint({0, -7})), bare);
}

TEST_F(Plot, SlotsInterlockUpToTheHighestEndAndOnlyThoseWithShotsAnswer) {
    plot<XDisplayAnalysisFacePlotByEnd>(
        {.archer = fetchCurrentUser(),
         .shotData1 = PlottedShots{shot({}, 1), shot({}, 7), shot({}, 13), shot({}, 9999), shot({}, -1)}});
    // The rows are 338 - 313 = 25 apart but the slots 34 high, so neighbouring rows overlap by 9.
    // Ends 9999 and -1 add no slots, and 13 is the highest.
    EXPECT_THAT(find("#slot1"), Optional(FieldsAre(11, 313, 34, 34)));
    EXPECT_THAT(find("#slot12"), Optional(FieldsAre(275, 338, 34, 34)));
    EXPECT_FALSE(find("#slot14"));
    EXPECT_EQ(find("Arrows")->y, 410);

    tapSlot(3);
    EXPECT_THAT(sounds(), IsEmpty());
    // The point is 14.1 from the centre (28, 330) of slot 1, within its radius of 17. Testing
    // bounding boxes instead of circles could give the tap to slot 7.
    tapAt({38, 340});  // on the first, under a corner of the seventh
    EXPECT_TRUE(hasDot(ringPoint({}), "shotColor1"));
    EXPECT_THAT(sounds(), ElementsAre("click"));
}
