/*
 * Checks the lookups of faces, face groups, distances and animals, which are catalogue data shared
 * by the whole program. Lookups by id or by count hand out objects from the database, and a face
 * group adds a memory of its own: the default face and style that were last set for it. The tests
 * set such defaults, or spoil the stored data on purpose, and then look at what the lookups fall
 * back to.
 */
#include <gmock/gmock.h>

#include "data/settings/keys.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "support/DatabaseRun.h"

using namespace databaseConstants;
using testing::ElementsAre, testing::IsEmpty;

namespace {

struct Targets : testing::Test {
    static auto group(const Uuid& id) { return XLogicFaceGroup::fetchFaceGroup(id); }

    // Lookups by this id find nothing until a test stores a row under it.
    const Uuid nobody = "00000000-0000-0000-0000-000000000000";
    DatabaseRun run;
};

}  // namespace

// Pointers are compared, so code that holds a face across a close and reopen can still test it
// against a freshly fetched one. For an unknown id fetchFace throws, whereas fetchFaceIfExists
// gives a result that displays as "Unknown".
TEST_F(Targets, AFaceIsTheSameObjectAfterClosingAndCannotBeSaved) {
    const auto face = XLogicFace::fetchFace(faceFita40_UUID);
    db().close();
    db().open(db().dbFile, {});
    EXPECT_EQ(XLogicFace::fetchFace(faceFita40_UUID), face);
    EXPECT_THROW(face->save(), Error);
    EXPECT_THROW(XLogicFace::fetchFace(nobody), Error);
    EXPECT_EQ(displayStringOf(XLogicFace::fetchFaceIfExists(nobody)), "Unknown");
}

TEST_F(Targets, FacesAreOfferedTypeByTypeFromSmallToLarge) {
    const auto faces = XLogicFace::fetchAllFacesSorted();
    ASSERT_EQ(faces.size(), 90);
    std::vector<std::string> headings{faces.front()->fetchFaceTypeNameString()};
    // Neighbours are compared, so a heading is added at each change of type. If the faces of one
    // type came in two separate runs, there would be more headings than the 25 expected.
    for (std::size_t i = 1; i < faces.size(); ++i) {
        if (faces[i]->type != faces[i - 1]->type)
            headings.push_back(faces[i]->fetchFaceTypeNameString());
        else
            EXPECT_GE(faces[i]->cmDiameter, faces[i - 1]->cmDiameter);
    }
    EXPECT_EQ(headings.size(), 25);
    EXPECT_EQ(faces.front()->uuid, faceFita40_UUID);
    EXPECT_EQ(faces.back()->type, "NFAS Field");
    EXPECT_EQ(XLogicFace::fetchFaceGroupFacesSorted(*group(faceGroupFitaUUID)).front()->type, "Fita 3 Ring");
    EXPECT_EQ(XLogicFace::fetchFirstFaceInFaceGroup(*group(faceGroupFitaUUID))->uuid, faceFita40_UUID);
}

// A single face is plotted on itself. Several are plotted on a face with one spot from the same
// equivalency group.
TEST_F(Targets, ShotsOfSeveralFacesArePlottedByArrowOnOneSpot) {
    for (const auto& face : XLogicFace::fetchAllFacesSorted()) {
        EXPECT_EQ(XLogicFace::faceForPlotByArrow({face->uuid}), face);
        // Neither the hit-or-miss face at the front nor the unknown id at the end may decide the
        // outcome: the face between them does.
        const auto plotted = XLogicFace::faceForPlotByArrow({faceHitOrMiss96CM_UUID, face->uuid, nobody});
        EXPECT_EQ(plotted->spotCount, 1) << face->printname;
        EXPECT_EQ(plotted->equivalencyGroup, face->equivalencyGroup) << face->printname;
        // Faces that can replace each other must share a face group, or a plot could end up on a
        // face of another group.
        for (const auto& other : XLogicFace::fetchFacesInEquivalencyGroup(face->equivalencyGroup))
            EXPECT_EQ(other->faceGroup, face->faceGroup) << face->printname;
    }
    // The face asked for second is the answer, so the order of the ids does not decide.
    EXPECT_EQ(XLogicFace::leastRestrictiveFace({faceFita3Ring40CM_UUID, faceFita40_UUID})->uuid,
              faceFita40_UUID);
    EXPECT_EQ(XLogicFace::faceForPlotByArrow({}), nullptr);
}

// Defaults are set for all groups in one loop and read in another. Two groups that shared a
// setting would pass if each were read straight after its own write, but here the later write
// would show.
TEST_F(Targets, EachGroupHasAndRemembersItsOwnDefaults) {
    const auto groups = XLogicFaceGroup::fetchFaceGroups();
    ASSERT_EQ(groups.size(), 16);
    for (const auto& each : groups) {
        EXPECT_EQ(XLogicFace::fetchFace(each->getDefaultFaceUUID())->faceGroup, each) << each->name;
        EXPECT_EQ(each->getDefaultScoringStyle(), each->scoringStyles.front()) << each->name;
        EXPECT_GT(each->getDefaultDistance()->toMeters(), 17);
        each->setDefaultFace(*XLogicFace::fetchFaceGroupFacesSorted(*each).back());
        each->setDefaultScoringStyle(*each->scoringStyles.back());
    }
    for (const auto& each : groups) {
        EXPECT_EQ(each->getDefaultScoringStyle(), each->scoringStyles.back()) << each->name;
        // The hit-or-miss group is the exception: it answers with its 30 cm face although the last
        // face of its list was set.
        EXPECT_EQ(each->getDefaultFaceUUID(),
                  each->uuid == faceGroupHitOrMissUUID
                      ? faceHitOrMiss30CM_UUID
                      : XLogicFace::fetchFaceGroupFacesSorted(*each).back()->uuid);
    }
}

TEST_F(Targets, AGroupRefusesFacesAndStylesOfAnother) {
    EXPECT_THROW(
        group(faceGroupNfaaExpertFieldUUID)->setDefaultFace(*XLogicFace::fetchFace(faceNfaaField20_UUID)),
        Error);
    EXPECT_FALSE(
        group(faceGroupFitaUUID)->canUseStyle(XLogicScoringStyle::fetchScoringStyle(scoringStyleNFAS_UUID)));
    // The ids go straight into the setting, past the group. One is a style that this group cannot
    // use and the other is no style at all, and both lead back to the group's first style.
    for (const Uuid& remembered : {scoringStyleNFAS_UUID, nobody}) {
        keys::lastFitaTargetScoringStyleUUID.set(remembered);
        EXPECT_EQ(group(faceGroupFitaUUID)->getDefaultScoringStyle()->uuid, scoreStyleZeroToTenXUUID);
    }
}

// A range counts by its near end: 60 to 40 yards is 40 * 0.9144 = 36.576 metres. The distance to
// be specified has no length and gives 0.
TEST_F(Targets, DistancesReadAndConvert) {
    // A range has no single count, so fetchFixedDistance cannot be used and its id is looked up by
    // both ends.
    const auto range = XLogicDistance::fetchDistance(
        *db().first<Uuid>("SELECT uuid FROM distance WHERE unitCountHigh=60 AND unitCountLow=40"));
    const std::tuple<Ptr<XLogicDistance>, std::string, double> cases[] = {
        {XLogicDistance::fetchFixedDistance(18, "Meters"), "18 Meters", 18},
        {XLogicDistance::fetchFixedDistance(100, "Yards"), "100 Yards", 91.44},
        {XLogicDistance::fetchFixedDistance(60, "Feet"), "60 Feet", 18.288},
        {range, "60 - 40 Yards", 36.576},
        {XLogicDistance::fetchDistance(distanceTBDUUID), "To Be Specified", 0}};
    for (const auto& [distance, text, meters] : cases) {
        EXPECT_EQ(distance->getDisplayString(), text);
        EXPECT_NEAR(distance->toMeters(), meters, 1e-9);
    }
}

TEST_F(Targets, EveryDistanceOfTheWheelIsThereOnce) {
    for (const char* unit : {"Meters", "Yards", "Feet"})
        for (int count = 1; count <= 200; ++count)
            ASSERT_TRUE(XLogicDistance::fetchFixedDistance(count, unit));
    EXPECT_EQ(XLogicDistance::fetchFixedDistance(201, "Meters"), nullptr);
    // Has to be checked before the row below goes in: a count stored twice gives a warning, so
    // silence after 600 hits means that each is there once.
    EXPECT_THAT(run.notices.said, IsEmpty());

    db().run(
        "INSERT INTO distance (uuid, unitCount, unitType, distanceTypeUUID) VALUES (:id, 150, 'Feet', '')",
        {{"id", nobody}});
    // A second row for the same count is no error: the row just added is returned and a warning is
    // given.
    EXPECT_EQ(XLogicDistance::fetchFixedDistance(150, "Feet")->uuid, nobody);
    EXPECT_THAT(run.notices.said,
                ElementsAre("warning: More than one distance with unitCount: 150 and unitType: Feet"));
}

// The overlay path goes through a folder for the kind of round, IBO, while the icon lies directly
// in the manufacturer's folder. A group without animals gives an empty list and no error.
TEST_F(Targets, AStationIsOfferedTheAnimalsThatCarryItsZones) {
    const auto elks =
        XLogicAnimal::fetchAllAnimalsForFaceGroupGivenManufacturer(*group(faceGroup3DIBOUUID), "Rinehart");
    const auto isElk = [](const auto& animal) { return animal->imageName == "elkStanding"; };
    // Exactly one match is asserted first, since without a match find_if would return the end,
    // which must not be dereferenced.
    ASSERT_EQ(std::ranges::count_if(elks, isElk), 1);
    const auto elk = *std::ranges::find_if(elks, isElk);
    EXPECT_EQ(elk->getScoreOverlayPath(), "animals_v1/Rinehart/IBO/elkStanding.png");
    EXPECT_EQ(elk->getIconPath(), "animals_v1/Rinehart/elkStanding_icon.jpg");
    EXPECT_THAT(elk->faceAspects, ElementsAre(Aspect::LEFT, Aspect::RIGHT));
    EXPECT_THAT(
        XLogicAnimal::fetchAllAnimalsForFaceGroupGivenManufacturer(*group(faceGroupFitaUUID), "Rinehart"),
        IsEmpty());
}
