/*
 * Checks round types with their sets, ends and arrows: the built-in ones that the database brings
 * along, custom ones made by saveCourse, and ones that arrive as JSON from the service. A custom
 * type is put together in memory and stored as a whole by saveAsNewRoundType, then read back after
 * the cache is emptied. Some totals include the built-in rows, so they have to be adapted when
 * those rows change.
 */
#include "model/rounds/XLogicRoundType.h"
#include "model/rounds/XLogicRoundArrow.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "data/constants/databaseConstants.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"
#include "support/DatabaseRun.h"

using namespace databaseConstants;
using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::StartsWith;

namespace {

struct RoundTypes : testing::Test {
    static auto named(std::string_view name) { return XLogicRoundType::findRoundTypeGivenName(name); }
    static int count(const std::string& rows) { return *db().first<int>("SELECT count(*) FROM " + rows); }

    // Builds a course with one set and one end for each number in arrows, so {1, 1, 2} makes three
    // stations with four arrows in all.
    static Ptr<XLogicRoundType> saveCourse(std::string name, std::vector<int> arrows) {
        const auto course = create<XLogicRoundType>();
        course->name = std::move(name);
        course->roundCategoryUUID = roundCategoryCustom3D;
        course->faceGroupUUID = faceGroup3DIBOUUID;
        const auto set = std::make_shared<XLogicRoundSet>();
        set->name = "Woods";
        set->shotsPerEnd = 1;
        for (const int count : arrows) {
            const auto station = std::make_shared<XLogicRoundEnd>();
            // The set already says one arrow per end, and a station carries a number of its own
            // only where it differs.
            if (count != 1) station->shotsPerEnd = count;
            set->assertNewRoundEnd(station);
        }
        course->assertNewRoundSet(set);
        course->saveAsNewRoundType();
        return course;
    }

    DatabaseRun run;
};

}  // namespace

TEST_F(RoundTypes, ReachTheScoresOfTheRuleBooks) {
    // The highest score is arrows times best value: the York round has 144 arrows of at most 9
    // points, which makes 1296, and the 1440 comes from 144 arrows of 10.
    const std::pair<const char*, int> best[] = {{"fita 18 meter", 600},
                                                {"FITA Men Senior", 1440},
                                                {"Imperial: York", 1296},
                                                {"NFAA/IFAA Field/Field 560", 560}};
    for (const auto& [name, score] : best) {
        const auto type = named(name);
        ASSERT_TRUE(type) << name;
        // A round may name its own scoring style. If it has none, the default of its face group
        // applies.
        const auto style = type->defaultScoringStyle();
        EXPECT_EQ(type->getMaxRoundScore(style ? *style : *type->faceGroup()->getDefaultScoringStyle()),
                  score)
            << name;
    }
}

TEST_F(RoundTypes, AllThatAreBuiltInAreWhole) {
    const auto types =
        XLogicRoundType::fetchRoundTypesGivenCategories(db().all<Uuid>("SELECT uuid FROM roundCategory"));
    ASSERT_EQ(types.size(), 252);
    for (const auto& type : types) {
        SCOPED_TRACE(type->name);
        if (type->isPracticeSession()) continue;
        // The three answers are added as 0 or 1, so the sum proves that exactly one of them is
        // true.
        EXPECT_EQ(type->isTargetRound() + type->isFieldRound() + type->isTeamRound(), 1);
        EXPECT_EQ(type->isWAMatchPlay(), type->isWARecurveMatch() || type->isWACompoundMatch());
        EXPECT_TRUE(type->faceGroup()->canUseStyle(type->defaultScoringStyle()));
        ASSERT_THAT(type->roundSets, testing::Not(IsEmpty()));
        for (const auto& set : type->roundSets) {
            EXPECT_GT(set->fetchTotalArrows(), 0);
            // A set without ends has to give face and distance itself, as there is nothing below
            // it that could.
            EXPECT_TRUE(!set->roundEnds.empty() || (set->face() && set->distance()));
            for (const auto& end : set->roundEnds) {
                EXPECT_EQ(end->getFace()->faceGroup, type->faceGroup());
                // An end may lack a distance only if it has arrow groups, and then each of those
                // must have one.
                EXPECT_TRUE(end->distance() || !end->roundArrows.empty());
                for (const auto& arrows : end->roundArrows) EXPECT_TRUE(arrows->distance());
            }
        }
    }
}

TEST_F(RoundTypes, AWalkUpTellsEachOfItsStakes) {
    const auto walkUp = XLogicRoundEnd::fetchRoundEndIfExists(
        db().first<Uuid>("SELECT uuid FROM roundEnd WHERE name='Walkup 45, 40, 35, 30 @ 50cm'"));
    db().uncacheAll();
    EXPECT_EQ(walkUp->arrowDescription(), "4 arrows :: Several distances.");
    EXPECT_THAT(walkUp->getDescription(),
                HasSubstr(" - Sequence: Walk-up\n - 1 Arrow @ 45 Yards\n - 1 Arrow @ 40 Yards\n"));
    // The end was fetched by itself and holds its set only weakly. The set must nevertheless stay
    // alive while the end is in use.
    EXPECT_FALSE(walkUp->roundSet.expired());
    EXPECT_THROW(walkUp->save(), Mishap);
}

TEST_F(RoundTypes, TheMostUsedAreListedFirstThenByName) {
    saveCourse("b", {1});
    saveCourse("A", {1});
    saveCourse("C", {1});
    // One use puts z in front. The unused rest follows by name without regard to case: A, b, C.
    saveCourse("z", {1})->incrementUseCount();
    // The generic round would come first in every list if its uses counted, so the count checked
    // at the end stays 0.
    XLogicRoundType::fetchRoundType(genericRoundTypeUUID)->incrementUseCount();
    db().uncacheAll();

    std::string names;
    for (const auto& type : XLogicRoundType::fetchRoundTypesGivenCategories({roundCategoryCustom3D}))
        names += type->name;
    EXPECT_EQ(names, "zAbC");
    EXPECT_EQ(XLogicRoundType::fetchRoundType(genericRoundTypeUUID)->useCount, 0);
}

TEST_F(RoundTypes, ACustomOneIsStoredWhole) {
    // Trimmed, the name has 65 bytes: 63 letters and an é of two. The é is dropped whole, since
    // cutting after 64 bytes would leave half a character.
    const Uuid id = saveCourse("  " + std::string(63, 'a') + "é ", {1, 1, 2})->uuid;
    db().uncacheAll();

    const auto course = XLogicRoundType::fetchRoundType(id);
    EXPECT_EQ(course->getDisplayString(), std::string(63, 'a'));
    EXPECT_EQ(course->getDescriptionString(), "No Description Available");
    const auto set = course->roundSets.at(0);
    EXPECT_EQ(set->getDisplayString(), "Woods: 4 arrows");
    // The stations differ, with 1, 1 and 2 arrows, so no single number can be told.
    EXPECT_EQ(set->getShotsPerEndString(), "Variable");
    // Fetching the set by its uuid gives the very object the course holds, not a second copy that
    // could drift apart from it.
    EXPECT_EQ(XLogicRoundSet::fetchRoundSetIfExists(set->uuid), set);
    EXPECT_THROW(set->save(), Error);
}

TEST_F(RoundTypes, ACustomOneIsDeletedWholeOnceNothingUsesIt) {
    const auto course = saveCourse("Woods", {1, 1});
    // The favorite is a use and prevents deletion. The journal entry about the round is no use and
    // goes away together with it.
    db().run(
        "INSERT INTO favorite (uuid, ownerUUID, archerUUID, roundTypeUUID, options) "
        "VALUES (:type, :user, :user, :type, '{}');"
        "INSERT INTO logEntry (uuid, ownerUUID, logEntryType, recordUUID, date) "
        "VALUES (:type, :user, 'ROUND_TYPE', :type, 1)",
        {{"type", course->uuid}, {"user", db().currentUserUUID}});
    // Switched on only now, so that the log holds nothing from creating the course, just what
    // deleting it adds.
    changeLog().enableStoreToLog();

    EXPECT_FALSE(course->deleteUnlessUsed());
    EXPECT_THAT(run.notices.said, ElementsAre(StartsWith("info: This round cannot be deleted")));
    EXPECT_EQ(count("changeLog"), 0);

    db().run("DELETE FROM favorite");
    EXPECT_TRUE(course->deleteUnlessUsed());
    EXPECT_EQ(XLogicRoundType::fetchRoundTypeIfExists(course->uuid), nullptr);
    // What remains are the 523 sets and 1144 ends of the built-in rounds, and no journal entry.
    EXPECT_EQ(count("roundSet") + count("roundEnd") + count("logEntry"), 523 + 1144);
    // The parts are logged one by one: two stations, their set, the type and the journal entry.
    EXPECT_THAT(db().all<std::string>("SELECT tablename FROM changeLog WHERE action='delete' ORDER BY 1"),
                ElementsAre("logEntry", "roundEnd", "roundEnd", "roundSet", "roundType"));
}

TEST_F(RoundTypes, OneFromTheServiceIsOnlyLookedAtOrRefusedWhole) {
    const auto id = [] { return utilsUUID::getUUID(); };
    // Two shots in a group, and the end below has the group twice, which gives the 4 arrows
    // expected later.
    const Json arrows = {{"uuid", id().text()}, {"shotCount", 2}, {"distanceUUID", distance18M_UUID.text()}};
    // The end has no face of its own, so getFace has to fall back on the face of its set.
    const Json end = {{"uuid", id().text()}, {"roundArrows", {arrows, arrows}}};
    const Json set = {{"uuid", id().text()}, {"faceUUID", faceFita40_UUID.text()}, {"roundEnds", {end}}};
    const Json record = {{"uuid", id().text()},
                         {"name", "Robin's"},
                         {"langKey", "db_roundType_ofALaterVersion"},
                         {"roundCategoryUUID", roundCategoryCustomTarget.text()},
                         {"faceGroupUUID", faceGroupFitaUUID.text()},
                         {"roundSets", {set}}};

    const auto type = XLogicRoundType::populateFauxItem(record);
    // Neither call may write anything for a type that is only looked at. The sum below stays at
    // the 252 built-in types with an empty syslog.
    type->incrementUseCount();
    type->saveAsNewRoundType();
    EXPECT_EQ(type->getDisplayString(), "Robin's");
    EXPECT_EQ(type->roundSets.at(0)->fetchTotalArrows(), 4);
    EXPECT_EQ(type->roundSets[0]->roundEnds[0]->getFace()->uuid, faceFita40_UUID);
    EXPECT_EQ(count("roundType") + count("syslog"), 252);

    // Each fault sits at another depth, from the type down to the second arrow group, and one is
    // enough to refuse the whole record.
    const std::pair<const char*, Json> faults[] = {
        {"/matchType", "CLOUT"},
        {"/roundCategoryUUID", id().text()},
        {"/roundSets", 7},
        {"/roundSets/0/faceUUID", id().text()},
        {"/roundSets/0/roundEnds/0/roundArrows/1/distanceUUID", nullptr}};
    for (const auto& [place, value] : faults) {
        // A fresh copy each time, so that faults do not add up and each is tested alone.
        Json faulty = record;
        faulty[Json::json_pointer(place)] = value;
        EXPECT_EQ(XLogicRoundType::populateFauxItem(faulty), nullptr) << place;
    }
    // Every refusal leaves exactly one line in the log.
    EXPECT_EQ(count("syslog"), std::size(faults));
}
