/*
 * Checks the scoring of target faces: a point and a shaft go into FaceGeometry::score, and score,
 * label, spot, distance and angle come out. Tables pin the borders of rings and zones from both
 * sides, with arrows given in the units of a face 300 across and scaled to the diameter under
 * test. Other tests go the way back, from a stored hit through placeOf to a point, and score that
 * point again. The sweeps run over the face records and the styles of their groups, so a new
 * record or style comes under test by itself.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <set>

#include "FaceLogic/faces.h"
#include "FaceLogic/rules/FaceGeometry.h"
#include "data/constants/databaseConstants.h"
#include "model/ModelTest.h"
#include "model/rounds/XLogicRoundType.h"

using faces::distanceBetween;
using faces::FaceGeometry;
using namespace databaseConstants;
using enum Aspect;
using testing::ElementsAre;

namespace {

// Far smaller than any ring, yet well above rounding errors, so that a point can be set just
// before or just behind a line.
constexpr double tiny = 1e-6;
// Gives the bare bool in the arrow tables a name. Such an arrow must lie wholly within a line to
// get its value, where others need only touch it.
constexpr bool insideOut = true;

struct Scoring : ModelTest {
    // In art units, whatever the size of the face.
    struct Arrow {
        ui::Point at;
        // Half the shaft's thickness, in the same units as the point.
        double radius = 0;
        bool insideOut = false;
        // Which arrow at the target this is, counted from 1; only some animal faces look at it.
        int place = 1;
    };
    static ShotPosition score(std::string_view type, Uuid style, const Arrow& arrow,
                              std::optional<Aspect> aspect = {}, double diameter = 300) {
        const auto face = FaceGeometry::of({type, 40, diameter, aspect});
        // Everything is scaled alike, so the result may not depend on the diameter. On a full face
        // 60 across the scale is .2: a radius of 2 becomes .4 pixels, which at 1.5 pixels per
        // centimetre is .267 cm.
        const double scale = diameter / 300;
        return face->score({arrow.at.x * scale, arrow.at.y * scale},
                           {arrow.radius * scale / face->pxPerCm(), arrow.insideOut,
                            XLogicScoringStyle::fetchScoringStyle(style), arrow.place});
    }
};

TEST_F(Scoring, EachRingLineIsExactAtEverySize) {
    struct Case {
        const char* type;
        Uuid style;
        // In art units, and the same for each ring of a face; the innermost line lies at half of
        // it.
        double ringWidth;
        std::vector<std::string> labels;  // the inner half, then ring by ring
        // The middle of the spot to shoot at, for faces with several; the others have theirs at
        // the origin.
        ui::Point centre{};
    };
    // clang-format off
    const Case cases[] = {
        {"Fita Full",   scoreStyleZeroToTenXUUID,    15, {"X", "10", "9", "8", "7", "6", "5", "4", "3", "2", "1"}},
        {"Fita Full",   scoreStyleZeroToFiveXUUID,   15, {"X", "5", "5", "4", "4", "3", "3", "2", "2", "1", "1"}},
        {"Fita Full",   scoreStyleImperialUUID,      15, {"9", "9", "9", "7", "7", "5", "5", "3", "3", "1", "1"}},
        {"Fita Full",   scoreStyleZeroToInner10UUID, 15, {"10", "9", "9", "8", "7", "6", "5", "4", "3", "2", "1"}},
        {"Fita Full",   scoreStyleZeroToElevenUUID,  15, {"11", "10", "9", "8", "7", "6", "5", "4", "3", "2", "1"}},
        {"Fita 6 Ring",       scoreStyleZeroToTenXUUID,  25,   {"X", "10", "9", "8", "7", "6", "5"}},
        {"Fita 5 Ring",       scoreStyleImperialUUID,    30,   {"9", "9", "9", "7", "7", "5"}},
        {"Fita 3 Ring",       scoreStyleZeroToFiveXUUID, 50,   {"X", "5", "5", "4"}},
        {"Fita Field",        scoreStyle123456_UUID,     30,   {"6", "5", "4", "3", "2", "1"}},
        {"Fita Field",        scoreStyleZeroToFiveXUUID, 30,   {"X", "5", "4", "3", "2", "1"}},
        {"Worcester",         scoreStyleWorcesterUUID,   30,   {"5", "5", "4", "3", "2", "1"}},
        {"NFAA Field",        scoreStyleZero345XUUID,    30,   {"X", "5", "4", "4", "3", "3"}},
        {"NFAA Hunter",       scoreStyleZero3456_UUID,   30,   {"6", "5", "4", "4", "3", "3"}},
        {"NFAA Expert Field", scoreStyleZeroToFiveXUUID, 30,   {"X", "5", "4", "3", "2", "1"}},
        {"NFAA Indoor",       scoreStyle123456_UUID,     30,   {"6", "5", "4", "3", "2", "1"}},
        {"Dot, Simple",       scoreStyleZeroToFourUUID,  37.5, {"4", "4", "3", "2", "1"}},
        {"Dot, Gridded",      scoreStyleZeroToFourUUID,  37.5, {"4", "4", "3", "2", "1"}},
        {"Hit or Miss",       scoreStyleHitOrMissUUID,   37.5, {"1", "1", "M", "M", "M"}},
        {"Fita 3 Ring 3-Spot",   scoreStyleZeroToTenXUUID,  23.95, {"X", "10", "9", "8"},           {0, -77}},
        {"Fita Vegas 3-Spot",    scoreStyleZeroToTenXUUID,  14.4,  {"X", "10", "9", "8", "7", "6"}, {78, 75}},
        {"Fita Vertical 3-Spot", scoreStyleImperialUUID,    9.6,   {"9", "9", "9", "7", "7", "5"},  {0, 102}},
        {"NFAA Indoor 5-Spot",   scoreStyleZeroToFiveXUUID, 30,    {"X", "5", "4"},                 {90, -90}},
    };
    // clang-format on
    constexpr double shaft = 2;
    // Sizes far apart are tried because a line rounded to whole pixels would pass at one and fail
    // at another.
    for (const Case& c : cases)
        for (const double diameter : {60., 290., 900.})
            for (const bool isInsideOut : {false, true})
                for (std::size_t line = 0; line < c.labels.size(); ++line) {
                    const double touching = (line ? line : .5) * c.ringWidth + (isInsideOut ? -shaft : shaft);
                    const auto labelAt = [&](double away) {
                        // (.8, -.6) has length 1, so the point lies exactly this far out, in a
                        // slanting direction that uses both coordinates.
                        const ui::Point at{c.centre.x + .8 * away, c.centre.y - .6 * away};
                        return score(c.type, c.style, {at, shaft, isInsideOut}, {}, diameter).label;
                    };
                    SCOPED_TRACE(testing::Message() << c.type << ", line " << line << ", " << diameter);
                    EXPECT_EQ(labelAt(touching - tiny), c.labels[line]);
                    // Beyond the last line there is no further label, and the arrow is a miss.
                    EXPECT_EQ(labelAt(touching + tiny),
                              line + 1 < c.labels.size() ? c.labels[line + 1] : "M");
                }
}

TEST_F(Scoring, ARingOwnsItsLineAndTheShaftIsMeasuredInCentimetres) {
    // With a shaft of no thickness the point lies exactly on the line at 7.5, and the inner value
    // counts. The next check does the same for the outermost line, 5 * 30 = 150.
    EXPECT_EQ(score("Fita Full", scoreStyleZeroToElevenUUID, {{7.5, 0}}).score, 11);
    EXPECT_EQ(score("NFAA Field", scoreStyleZero345XUUID, {{0, 150}}).score, 3);

    const auto tenX = XLogicScoringStyle::fetchScoringStyle(scoreStyleZeroToTenXUUID);
    const auto full = FaceGeometry::of({"Fita Full", 40, 290});
    // A ring is 290 / 20 = 14.5 pixels wide. The radius of .275 cm is 1.99 pixels at 7.25 per
    // centimetre, so the shaft reaches in to 14.01 and touches the 10. Taken as pixels, .275 would
    // leave it at 15.7 and a 9.
    const ShotPosition shot = full->score({0, 16}, {.275, false, tenX});
    EXPECT_EQ(shot.score, 10);
    // The distance is in rings and belongs to the centre of the shaft, so the thickness that
    // decided the score leaves no trace in it.
    EXPECT_DOUBLE_EQ(shot.distance, 16 / 14.5);
    // As y points down, a shot below the centre is at 90 degrees.
    EXPECT_DOUBLE_EQ(shot.angle, 90);
    // A face with a single spot reports none, rather than spot 1.
    EXPECT_EQ(shot.spot, std::nullopt);
    EXPECT_EQ(full->score({0, 16}, {.275, insideOut, tenX}).score, 9);
    // The scale follows the rings, not the sheet: 300 / 20 would be 15, but a ring of 14.4 at 7.2
    // per centimetre is 2 cm wide.
    EXPECT_DOUBLE_EQ(FaceGeometry::of({"Fita Vegas 3-Spot", 20, 300})->pxPerCm(), 7.2);
}

TEST_F(Scoring, ASevenNeedsTheWholeShaftAndAllElseOnlyATouch) {
    for (const char* type : {"NFAA Indoor", "NFAA Indoor 5-Spot"})
        for (const bool isInsideOut : {false, true}) {
            std::vector<int> scores;
            // The radius is 6. A seven lasts until the far side of the shaft is at 9.3 + 6 = 15.3.
            // The six and the five last until the near side leaves their lines, at 21 - 6 = 15 and
            // 36 - 6 = 30.
            for (const double x : {9.3 - tiny, 9.3 + tiny, 21 - tiny, 21 + tiny, 36 - tiny, 36 + tiny})
                scores.push_back(score(type, scoreStyleZero1234567_UUID, {{x, 0}, 6, isInsideOut}).score);
            // The same list holds for both values of isInsideOut, so the style alone decides here
            // how an arrow is measured.
            EXPECT_THAT(scores, ElementsAre(7, 6, 6, 5, 5, 4)) << type;
        }
}

TEST_F(Scoring, AnArrowCountsOnTheNearestSpot) {
    // Gives the spot even for points outside the rings, since a miss belongs to a spot too.
    const auto spotAt = [](const char* type, ui::Point at) {
        return score(type, scoreStyleZeroToFiveXUUID, {at}).spot;
    };
    EXPECT_EQ(spotAt("Fita 3 Ring 3-Spot", {0, 0}), 2);
    EXPECT_EQ(spotAt("Fita Vegas 3-Spot", {-tiny, 100}), 1);
    // At x = 0 the two lower spots are equally near, and the tie goes to 3; a hair to the left it
    // is 1.
    EXPECT_EQ(spotAt("Fita Vegas 3-Spot", {0, 100}), 3);
    // Another tie, halfway between the spots at y = -102 and y = 0. A change in the way spots are
    // compared may turn such ties round.
    EXPECT_EQ(spotAt("Fita Vertical 3-Spot", {0, -51}), 2);
    EXPECT_EQ(spotAt("NFAA Indoor 5-Spot", {-45, -45}), 1);
    EXPECT_EQ(spotAt("NFAA Indoor 5-Spot", {-90, 90}), 4);

    const auto five = FaceGeometry::of({"NFAA Indoor 5-Spot"});
    // Shots are grouped by spot only where the spots are separate targets. On an animal the number
    // stands for a zone, and all zones share group 1.
    EXPECT_EQ(five->clusterGroupOf(5), 5);
    EXPECT_EQ(five->clusterGroupOf({}), 1);
    EXPECT_EQ(FaceGeometry::of({"3D ASA"})->clusterGroupOf(4), 1);
}

// The value depends on the zone and on which arrow it was. The points sit close to zone borders,
// such as 24.9 and 25, and the shaft has no thickness, so the position alone decides.
TEST_F(Scoring, AnAnimalCountsByZoneAndTry) {
    struct Case {
        const char* type;
        ui::Point at;
        // The values of the first, second and third arrow at the same point. A miss is 0 for each
        // of them.
        std::vector<int> byPlace;
    };
    // clang-format off
    const Case cases[] = {
        {"IFAA Animal", {0, 0},     {20, 16, 12}}, {"IFAA Animal", {0, 100}, {18, 14, 10}},
        {"NFAA Animal", {0, 24.9},  {21, 17, 13}}, {"NFAA Animal", {0, 25},  {20, 16, 12}},
        {"NFAA Animal", {-121, 0},  {20, 16, 12}}, {"NFAA Animal", {0, 75},  {20, 16, 12}},
        {"NFAA Animal", {0, 75.1},  {18, 14, 10}}, {"NFAA Animal", {0, 150}, {0, 0, 0}},
        {"NFAS Field",  {0, 0},     {24, 14, 8}},  {"NFAS Field",  {100, 0}, {20, 14, 8}},
        {"NFAS Field",  {121.1, 0}, {16, 10, 4}},
        {"3D NFAS",     {19, 23},   {24, 14, 8}},  {"3D NFAS",     {19, 60}, {20, 14, 8}},
        {"3D NFAS",     {19, 86},   {16, 10, 4}},  {"3D NFAS",     {0, 149}, {0, 0, 0}},
    };
    // clang-format on
    for (const Case& c : cases)
        for (const int place : {1, 2, 3})
            EXPECT_EQ(score(c.type, scoringStyleNFAS_UUID, {.at = c.at, .place = place}).score,
                      c.byPlace[place - 1])
                << c.type << ' ' << c.at.x << ' ' << c.at.y;

    // Inside out and near the edge of the zone, the arrow still gets the 18 of a first arrow.
    const ShotPosition cutter = score("IFAA Animal", scoringStyleNFAS_UUID, {{120, 0}, 3, insideOut});
    EXPECT_EQ(cutter.label, "18");
    EXPECT_EQ(cutter.spot, 1);
    // The distance of an animal shot is not in art units: 120 comes out as 4.8, one unit for every
    // 25.
    EXPECT_DOUBLE_EQ(cutter.distance, 4.8);
    // The table of values ends with the third arrow, and a fourth is refused instead of scoring 0.
    EXPECT_THROW(score("NFAS Field", scoringStyleNFAS_UUID, {.at = {}, .place = 4}), Error);
}

TEST_F(Scoring, OnlyItsOwnRoundsCountTheTriesAtAnAnimal) {
    std::set<std::string> seen;
    // Goes through the round types in the database rather than a fixed list, and tries each with
    // every face type.
    for (const Uuid& id : db().all<Uuid>("SELECT uuid FROM roundType")) {
        const auto round = fetch<XLogicRoundType>(id);
        for (const std::string_view type : FaceGeometry::types())
            if (FaceGeometry::of({type})->countsPlaceIn(*round))
                seen.insert(std::string(type) + (round->isNfaaAnimalRound()  ? " in NFAA"
                                                 : round->isNFASFieldRound() ? " in NFAS"
                                                                             : " elsewhere"));
    }
    seen.erase("3D NFAS elsewhere");  // in the archer's own 3D rounds
    // A std::set is sorted, so the names must be listed in alphabetical order. Any further pair of
    // face and round would make the list too long.
    EXPECT_THAT(seen, ElementsAre("IFAA Animal in NFAA", "NFAA Animal in NFAA", "NFAS Field in NFAS"));
}

// Zones overlap and have free outlines, so each row names the zone expected as well as the score.
// The same point may change its value with the aspect, as {42, -14} does on DAIR: 10 with the
// lower 12, 12 with the upper.
TEST_F(Scoring, TheZonesOfA3DTargetFollowAspectAndStyle) {
    struct Case {
        const char* type;
        Uuid style;
        Aspect aspect;
        Arrow arrow;
        // The spot is the number of the zone here: 1 for the middle, 4 and 5 for the small
        // circles, 2 for the body around them, 6 for the 14. Zone 3 is the rest, and misses are
        // booked there too.
        int score, spot;
        // Measured within the zone reported, with 0 at its middle, as for {42, -14} in zone 4.
        // Rows without a value leave it unchecked.
        std::optional<double> distance{};
    };
    const Uuid asa = scoringStyle3DASA_UUID, ibo = scoringStyle3DIBO_UUID;
    const Uuid dair10 = scoringStyleDAIR10_UUID, dair1114 = scoringStyleDAIR1114_UUID;
    // clang-format off
    const Case cases[] = {
        {"3D ASA",    asa, LEFT,     {{42, -14}},                        12, 4, 0},
        {"3D ASA",    asa, LEFT,     {{-3, 60}},                         12, 5, 0},
        {"3D ASA",    asa, LEFT,     {{19, 23}},                         10, 1, 0},
        {"3D ASA",    asa, LEFT,     {{19, 85}},                         10, 5, 1.708},
        {"3D ASA",    asa, LEFT,     {{19, 85.5}},                        8, 2},
        {"3D ASA",    asa, LEFT,     {{19, 86}},                          8, 2, 3.608},
        {"3D ASA",    asa, LEFT,     {{-95, -75}},                        8, 2},
        {"3D ASA",    asa, LEFT,     {{0, 149}},                          5, 3, 7.641},
        {"3D ASA",    asa, LEFT,     {{0, 151}},                          0, 3},
        {"3D ASA",    asa, LEFT,     {{42, 7}, 3},                       12, 4},
        {"3D ASA",    asa, LEFT,     {{42, 7}, 3, insideOut},            10, 4},
        {"3D ASA",    asa, LEFT,     {{-60, -104 + tiny}, 3},             8, 2},
        {"3D ASA",    asa, LEFT,     {{-60, -104 - tiny}, 3},             5, 3},
        {"3D ASA",    asa, LEFT,     {{-60, -98 + tiny}, 3, insideOut},   8, 2},
        {"3D ASA",    asa, LEFT,     {{-60, -98 - tiny}, 3, insideOut},   5, 3},
        {"3D ASA",    asa, LEFT,     {{79.06, -82.63}, 10.01},            8, 2},  // 10 from a slanting edge
        {"3D ASA",    asa, LEFT,     {{79.06, -82.63}, 9.98},             5, 3},
        {"3D ASA",    asa, VERTOVAL, {{-22, 37}},                        12, 5, 0},
        {"3D ASA",    asa, VERTOVAL, {{0, 129}},                          8, 2},
        {"3D ASA",    asa, VERTOVAL, {{-99, 0}},                          5, 3},
        {"3D ASA",    asa, CIRCLE,   {{-114, 0}},                         8, 2},
        {"3D ASA",    asa, CIRCLE,   {{0, 116}},                          5, 3},
        {"3D ASA 14", asa, LEFT,     {{-95, -75}},                       14, 6, 0},
        {"3D ASA 14", asa, CIRCLE,   {{-71.5, -62.5}},                   14, 6, 0},
        {"3D IBO",    ibo, LEFT,     {{19, 41.9}},                       11, 1},
        {"3D IBO",    ibo, LEFT,     {{19, 42}},                         10, 1, 1},
        {"3D IBO",    ibo, LEFT,     {{42, -14}},                        10, 1},
        {"3D IBO",    ibo, LEFT,     {{19, 86}},                          8, 2, 3.703},
        {"3D IBO",    scoringStyle3DIBO12_UUID, CIRCLE, {{0, 0}},        12, 1, 0},
        {"DAIR", dair10,   DAIR_LOWER12, {{42, -14}},                    10, 4, 0},
        {"DAIR", dair10,   DAIR_LOWER12, {{-3, 60}},                     12, 5},
        {"DAIR", dair10,   DAIR_UPPER12, {{42, -14}},                    12, 4},
        {"DAIR", dair10,   DAIR_UPPER12, {{-3, 60}},                     10, 5},
        {"DAIR", dair10,   DAIR_BOTH12,  {{19, 40}},                     10, 1},
        {"DAIR", dair1114, DAIR_BOTH12,  {{19, 40}},                     11, 1},
        {"DAIR", dair10,   DAIR_BOTH12,  {{-95, -75}},                    8, 2},
        {"DAIR", dair1114, DAIR_BOTH12,  {{-95, -75}},                   14, 6},
        {"DAIR", dair1114, DAIR_BOTH12,  {{0, 149}},                      0, 3},
    };
    // clang-format on
    for (const Case& c : cases) {
        // The point names the failing row, as several rows share type, style and aspect.
        SCOPED_TRACE(testing::Message() << c.type << ' ' << c.arrow.at.x << ' ' << c.arrow.at.y);
        std::vector shots{score(c.type, c.style, c.arrow, c.aspect)};
        // An animal facing right is the left one mirrored, so turning the sign of x must give the
        // same zone, score and distance. Doubling the diameter at once shows that none of them
        // depends on size.
        Arrow mirrored = c.arrow;
        mirrored.at.x *= -1;
        if (c.aspect == LEFT) shots.push_back(score(c.type, c.style, mirrored, RIGHT, 600));
        for (const ShotPosition& shot : shots) {
            EXPECT_EQ(shot.score, c.score);
            EXPECT_EQ(shot.spot, c.spot);
            // Without an expected distance the value is compared with itself, which passes for any
            // number but fails for NaN.
            EXPECT_NEAR(shot.distance, c.distance.value_or(shot.distance), .001);
        }
    }
}

// Sweeps a grid over every face with each of its styles. A zone that gives a value its style does
// not have, or a best value that no point reaches, shows up without a table.
TEST_F(Scoring, EveryFaceScoresTheValuesOfEachOfItsStylesAndPutsShotsBack) {
    // Some round type is needed to ask a style for its values; the generic one serves here.
    const auto practice = fetch<XLogicRoundType>(genericRoundTypeUUID);
    std::set<std::string> types;
    for (const auto& record : XLogicFace::fetchAllFacesSorted()) {
        types.insert(record->type);
        const auto face = FaceGeometry::of({record->type, record->cmDiameter, 290});
        // Exactly twice as large, so a hit recorded on the first face must come back at doubled
        // coordinates.
        const auto larger = FaceGeometry::of({record->type, record->cmDiameter, 580});
        // The order of the aspects is free, but geometry and face group must agree on which there
        // are.
        EXPECT_THAT(face->aspects(), testing::UnorderedElementsAreArray(record->faceGroup->getAspectList()));
        for (const auto& style : record->faceGroup->scoringStyles) {
            SCOPED_TRACE(record->printname + ", " + style->name);
            std::set<int> scores;
            // Half the face is 145 pixels, so the grid goes 5 beyond it and has points that miss.
            for (double x = -150; x <= 150; x += 10)
                for (double y = -150; y <= 150; y += 10) {
                    const ShotPosition shot = face->score({x, y}, {.style = style});
                    scores.insert(shot.score);
                    // The hit holds distance, angle and spot but no pixels. Were the spot numbered
                    // differently in score and placeOf, the point would come back around another
                    // centre. A hit that cannot be placed makes value() throw.
                    ASSERT_LT(distanceBetween(larger->placeOf(shot.hit()).value(), {2 * x, 2 * y}), 1e-9);
                }
            // Only a subset, as a grid of 10 pixels may step over a small zone and as a face may
            // lack some values of its style.
            EXPECT_THAT(scores, testing::IsSubsetOf(style->possibleValuesNumbersArray(*practice)));
            // The set is sorted: its first element is the lowest score found and its last the
            // highest.
            EXPECT_EQ(*scores.begin(), 0);
            EXPECT_EQ(*scores.rbegin(), style->fetchMaxPerArrow());
        }
    }
    // Types without geometry would have thrown above, so equal numbers mean that no type known to
    // the geometry lacks a record.
    EXPECT_EQ(types.size(), FaceGeometry::types().size());
}

// A value typed in by hand has no position. scoreToDistance picks a distance for it, and the point
// placed there must score that same value again.
TEST_F(Scoring, AnArrowCorrectedOnTheCardLiesInTheRingOfItsValue) {
    for (const auto& record : XLogicFace::fetchAllFacesSorted()) {
        if (!record->hasRings()) continue;
        const auto face = FaceGeometry::of({record->type, record->cmDiameter, 290});
        for (const auto& style : record->faceGroup->scoringStyles) {
            // The radius is a twentieth of a ring, turned into centimetres: .05 * 14.5 / 7.25 = .1
            // cm on the full face of 40 cm. A thick shaft could touch the next line and raise the
            // value.
            const ShotContext thinShaft{.shaftRadiusCm = .05 / face->pxPerCm() * face->ringUnit(),
                                        .style = style};
            std::set<int> onFace;
            // Collects the values this face really has, pixel by pixel along its horizontal
            // middle; a face of few rings lacks the low ones of its style.
            for (double x = -150; x <= 150; ++x) onFace.insert(face->score({x, 0}, thinShaft).score);
            for (const int value : onFace) {
                // Misses have a test of their own below, as they must keep clear of every spot.
                if (value == 0) continue;
                const std::string label = std::to_string(value);
                // Angle 30 and spot 1 stand for any others, because rings are round and spots
                // alike.
                const auto at = face->placeOf({value, label, style->scoreToDistance(value, label), 30, 1});
                EXPECT_EQ(face->score(*at, thinShaft).score, value)
                    << record->printname << ", " << style->name;
            }
        }
    }
}

// A miss next to one spot could land in the rings of its neighbour and score there. Hence each
// spot is tried in all directions, in steps of 15 degrees.
TEST_F(Scoring, AnArrowCorrectedToAMissLiesBesideAllSpots) {
    for (const auto& record : XLogicFace::fetchAllFacesSorted()) {
        if (!record->hasRings()) continue;
        const auto face = FaceGeometry::of({record->type, record->cmDiameter, 290});
        for (const auto& style : record->faceGroup->scoringStyles)
            for (int spot = 1; spot <= record->spotCount; ++spot)
                for (double angle = -180; angle < 180; angle += 15) {
                    const auto at = face->placeOf({0, "0", style->scoreToDistance(0, "M"), angle, spot});
                    ASSERT_EQ(face->score(*at, {.style = style}).score, 0) << record->printname << angle;
                    // The miss must also stay near the face: at most 15 pixels beyond its half
                    // width of 145, measured along each axis.
                    ASSERT_LT(std::max(std::abs(at->x), std::abs(at->y)), 160) << record->printname;
                }
    }
}

// Wrong combinations of type, aspect and style throw, while bad numbers in a shot do not: they
// give a miss or no place at all.
TEST_F(Scoring, WhatAFaceDoesNotKnowIsRefusedOrLeftOut) {
    EXPECT_THROW(FaceGeometry::of({"Popinjay"}), Error);
    // The aspect exists, but not for this type.
    EXPECT_THROW(FaceGeometry::of({.type = "DAIR", .aspect = CIRCLE}), Error);
    // The style is a real one too, but it does not belong to this face.
    EXPECT_THROW(score("Worcester", scoreStyleImperialUUID, {}), Error);
    EXPECT_THROW(score("3D IBO", scoringStyle3DASA_UUID, {}), Error);
    EXPECT_THROW(FaceGeometry::of({"Fita Full"})->score({}, {}), Error);
    // NaN fails every comparison, so it must not slip through as lying inside the innermost ring.
    EXPECT_EQ(score("Fita Full", scoreStyleZeroToTenXUUID, {{NAN, 0}}).label, "M");

    for (const char* type : {"Fita Vegas 3-Spot", "3D IBO"}) {
        const auto face = FaceGeometry::of({type});
        // One half of the position missing, either half not finite, or a finite distance far too
        // large to draw: each gives an empty result and no point.
        for (const Hit& hit : {Hit{.distance = 1}, Hit{.angle = 0}, Hit{.distance = 1, .angle = NAN},
                               Hit{.distance = INFINITY, .angle = 0}, Hit{.distance = 1e9, .angle = 0}})
            EXPECT_FALSE(face->placeOf(hit));
        // No spot, or one outside the face's range, falls back to the middle of the face. On the
        // Vegas face that is between the spots, so the point belongs to none of them.
        for (const std::optional<int> spot : {std::optional<int>(), {0}, {4}, {99}})
            EXPECT_EQ(distanceBetween(*face->placeOf({.distance = 0, .angle = 0, .scoringSpot = spot}), {}),
                      0);
    }
}

}  // namespace
