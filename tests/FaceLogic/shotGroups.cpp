/*
 * Checks how shots become groups and how these are described and drawn. Shots are placed in ring
 * coordinates with shotAt, findShotGroups collects them by spot under the thresholds of an archer,
 * and utilsAnalysis turns the result into texts or halos. Limits are tried on both sides, and a
 * halo is measured on the face and on its magnified copy.
 */
#include <gmock/gmock.h>

#include "FaceLogic/groups/utilsAnalysis.h"
#include "FaceLogic/view/XDisplayFace.h"
#include "data/constants/databaseConstants.h"
#include "model/people/XLogicUser.h"
#include "support/OnScreen.h"
#include "support/Volley.h"

using faces::FaceGeometry;
using faces::findShotGroups;
using testing::DoubleNear, testing::ElementsAre, testing::Field, testing::FieldsAre, testing::StartsWith;
using namespace databaseConstants;

TEST(ShotGroups, ABetterArcherMustShootCloserAndMore) {
    OnScreen screen;
    const auto face = XLogicFace::fetchFace(faceFita40_UUID);
    const auto geometry = FaceGeometry::of({face->type, face->cmDiameter, 290});
    using enum XEnumSkillLevel;
    struct Case {
        std::optional<XEnumSkillLevel> level;
        // In rings, between the two shots that may form a group. The strays lower the share of
        // these two: with 6 strays they are 2 of 8, 25 percent, enough for a beginner, but with 7
        // only 22. The other levels pass at 40 and 50 percent and fail at 33 and 40.
        double apart;
        int strays, groups;
    };
    const Case cases[] = {{{}, 2.5, 6, 1},         {BEGINNER, 2.5, 6, 1},     {BEGINNER, 2.51, 0, 0},
                          {BEGINNER, 1, 7, 0},     {INTERMEDIATE, 1.9, 3, 1}, {INTERMEDIATE, 1.91, 0, 0},
                          {INTERMEDIATE, 1, 4, 0}, {ADVANCED, 1.5, 2, 1},     {ADVANCED, 1.51, 0, 0},
                          {ADVANCED, 1, 3, 0}};
    for (const Case& c : cases) {
        std::vector shots{shotAt(*face, {1, 1}), shotAt(*face, {1 + c.apart, 1})};
        // Three rings apart, more than the widest limit of 2.5, so strays never group among
        // themselves.
        for (int i = 0; i < c.strays; ++i) shots.push_back(shotAt(*face, {3. * i - 9, -5}));
        const auto archer = fetchCurrentUser();
        archer->skillLevel = c.level;
        EXPECT_EQ(findShotGroups(shots, *geometry, GroupThresholds::of(*archer)).count(), c.groups)
            << "case " << &c - cases;
    }
}

TEST(ShotGroups, EachSpotHasItsOwnAndTheirNumbersRunOn) {
    OnScreen screen;
    const auto face = XLogicFace::fetchFace(Volley::faceOf("Fita Vertical 3-Spot", 20));
    std::vector shots{shotAt(*face, {0, 0}, 1),     shotAt(*face, {0, 0}, 1),    shotAt(*face, {0, 5}, 1),
                      shotAt(*face, {0, -5}, 2),  // beside the last, across the border
                      shotAt(*face, {-.456, 0}, 3), shotAt(*face, {.456, 0}, 3), shotAt(*face, {4, 4}, 3)};
    // Shots without a usable place are dropped before counting, which is why the texts below say 7
    // arrows and not 10.
    for (const double absurd : {double(NAN), double(INFINITY), 1e12})
        shots.push_back(shotAt(*face, {absurd, 0}, 3));

    const auto groups = findShotGroups(shots, *FaceGeometry::of({face->type, face->cmDiameter}), {});
    // bySpot counts from 0, so index 2 is spot 3. A group holds indices into the list of shots.
    EXPECT_THAT(groups.bySpot[2], ElementsAre(Field(&ShotGroup::shots, ElementsAre(4, 5))));
    screen.page->add(utilsAnalysis::describeGroups(groups, 300));
    screen.nextFrame();
    // Spot 2 has no group and gets no heading. Numbers are cut, not rounded: 2 of 7 is 28.57
    // percent, and the spread .456 shows as .45.
    EXPECT_THAT(
        screen.texts(),
        ElementsAre("2 shot groups found", "Spot 1", "Group 1: 2 of 7 arrows (28%), spread\u00a00", "Spot 3",
                    "Group 2: 2 of 7 arrows (28%), spread\u00a00.45", StartsWith("Spread")));
}

TEST(ShotGroups, AHaloReachesTwiceTheSpreadOnBothFacesUntilItIsCleared) {
    OnScreen screen;
    const auto record = XLogicFace::fetchFace(faceFita40_UUID);
    const auto face = screen.page->appendItem(displayFaceFactory(*record, {.pixelDiameter = 300}));
    const auto isSquare = [](double x, double y, double side) {
        return FieldsAre(DoubleNear(x - side / 2, 1e-6), DoubleNear(y - side / 2, 1e-6),
                         DoubleNear(side, 1e-6), DoubleNear(side, 1e-6));
    };
    // A ring is 15 wide here, so a spread of 1 gives a radius of 2 * 15 = 30 and a side of 60.
    // Without any spread a least side of 6 keeps the halo visible.
    for (const auto& [spread, side] : {std::pair{1., 60.}, {0., 6.}}) {
        const std::vector shots{shotAt(*record, {4 - spread, 2}), shotAt(*record, {4 + spread, 2})};
        auto halos = utilsAnalysis::doClustering(*face, shots, {});
        EXPECT_THAT(halos.faceOverlay->stageBounds(), isSquare(60, 30, side));
        // The magnified face is three times as large, so centre and side are tripled.
        EXPECT_THAT(halos.zoomOverlay->stageBounds(), isSquare(180, 90, 3 * side));
        halos.clear();
        EXPECT_FALSE(halos.faceOverlay->onStage() || halos.zoomOverlay->onStage());
    }
}
