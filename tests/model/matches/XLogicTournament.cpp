/*
 * Checks how a tournament governs its matches, place and rounds. The fixture creates one
 * tournament before each test body; rows for matches, events and rounds are put straight into the
 * tables with add() and then read back through the model. Flags such as isPublished are set on
 * live objects without saving, so those checks depend on what is in memory as well as on the rows.
 */
#include "model/matches/XLogicTournament.h"

#include "base/Error.h"
#include "model/ModelTest.h"
#include "model/matches/XLogicMatch.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

struct Tournaments : ModelTest {
    using ModelTest::ModelTest;

    std::string addMatch(const char* name, Json values = Json::object()) const {
        values.update({{"name", name}, {"tournamentUUID", text(tournament->uuid)}});
        return add("match", values);
    }
    static std::vector<std::string> namesOf(const std::vector<Ptr<XLogicMatch>>& matches) {
        std::vector<std::string> names;
        for (const auto& match : matches) names.push_back(match->name);
        return names;
    }

    const Ptr<XLogicTournament> tournament = XLogicTournament::createTournament({});
};

struct CoachsTournaments : Tournaments {
    CoachsTournaments() : Tournaments({.edition = Edition::Coach}) {}
};

TEST_F(Tournaments, PublishAllMatchesOrNone) {
    // Ready has a round type and Unready has none. That one gap holds back the whole set, so Ready
    // stays at 0 as well.
    const std::string ready = addMatch("Ready", {{"roundTypeUUID", newId()}}), unready = addMatch("Unready");
    tournament->publish();
    EXPECT_FALSE(tournament->publishMatches());
    EXPECT_EQ(row("match", ready)["isPublished"], 0);

    db().run(R"(DELETE FROM "match" WHERE uuid=:uuid)", {{"uuid", unready}});
    EXPECT_TRUE(tournament->publishMatches());
    EXPECT_EQ(row("match", ready)["isPublished"], 1);

    // publishMatches() needs a published tournament and goes by the flag in memory, since nothing
    // is saved here.
    tournament->isPublished = false;
    EXPECT_THROW(tournament->publishMatches(), Error);
}

TEST_F(CoachsTournaments, GoWithTheirMatchesUnlessAnythingIsPublished) {
    const std::string one = addMatch("One");
    addMatch("Two", {{"ownerUUID", newId()}});
    tournament->publish();
    EXPECT_THROW(tournament->erase(), Error);
    tournament->isPublished = false;

    // The flag is set without a save, yet canDelete() turns false, so the tournament must see this
    // same object. The 3 below is two matches and the tournament, intact after three refusals.
    const auto match = XLogicMatch::fetchMatchIfExists(id(one));
    match->isPublished = true;
    EXPECT_FALSE(tournament->canDelete());
    EXPECT_THROW(tournament->erase(), Error);
    EXPECT_THROW(match->erase(), Error);
    EXPECT_EQ(count("match") + count("tournament"), 3);

    match->isPublished = false;
    tournament->erase();
    EXPECT_EQ(count("match") + count("tournament"), 0);
    EXPECT_THAT(entries(), testing::Contains("delete match PENDING"));
}

TEST_F(CoachsTournaments, ArePublishedAndStillDeletedWithTheirEvents) {
    const auto day = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    day->publish();
    // Unlike erase(), which refuses a published tournament, deleteCascadeAll() goes through while
    // day is still published.
    day->deleteCascadeAll();
    EXPECT_TRUE(day->isErased());
}

TEST_F(Tournaments, AreProposedThePlaceThatWasChosenLast) {
    const Uuid hall = id(add("location", {{"isDeleted", 0}})), wood = id(add("location", {{"isDeleted", 0}}));
    const auto old = XLogicTournament::createTournament({.locationUUID = hall});
    XLogicTournament::createTournament({.locationUUID = wood});
    old->setName("Last year");
    EXPECT_EQ(XLogicTournament::createTournament({})->locationUUID, wood);
    // old is already at hall, so it moves to wood first to make the return to hall a real change.
    // The rename before it did not count as choosing a place.
    old->setLocation(wood);
    old->setLocation(hall);
    EXPECT_EQ(XLogicTournament::createTournament({})->locationUUID, hall);
}

TEST_F(Tournaments, SortMatchesByStartThenByAge) {
    // Two matches share start 5 and are told apart by the order they were added. Decreasing turns
    // that tie round too, giving an exact reversal.
    for (const auto& [name, start] : {std::pair("Late", 9), {"Older", 5}, {"Newer", 5}})
        addMatch(name, {{"startDate", start}});
    EXPECT_THAT(namesOf(tournament->sortMatches(SortOrder::Increasing)),
                ElementsAre("Older", "Newer", "Late"));
    EXPECT_THAT(namesOf(tournament->sortMatches(SortOrder::Decreasing)),
                ElementsAre("Late", "Newer", "Older"));
}

TEST_F(Tournaments, TellTheRoundsOfAnArcher) {
    const std::string here = text(tournament->uuid), kim = newId();
    // The round row names just its event; tournament and archer are on the event, so a lookup by
    // either must go through it.
    const auto shoot = [&](const std::string& where, const std::string& who, int date) {
        const auto event = add("event", {{"tournamentUUID", where},
                                         {"archerUUID", who},
                                         {"categoryType", "TARGET"},
                                         {"eventType", "COMPETITION"}});
        const auto round = add("round", {{"eventUUID", event}, {"minDate", date}});
        add("endSet", {{"roundUUID", round}, {"entryType", "TARGET"}});
        return round;
    };
    const std::string early = shoot(here, me, 1), late = shoot(here, me, 2);
    shoot(here, kim, 3);
    shoot(newId(), me, 4);
    EXPECT_EQ(tournament->attachedRoundCount(), 3);

    const auto rounds = XLogicTournament::findArchersRoundsForTournament(tournament->uuid, archer);
    ASSERT_THAT(rounds, SizeIs(2));
    EXPECT_EQ(rounds.front()->uuid, id(late));
    EXPECT_EQ(rounds.back()->uuid, id(early));
    EXPECT_TRUE(rounds.front()->isReadOnly);
    EXPECT_THAT(rounds.front()->endSets(), SizeIs(1));
}

TEST_F(Tournaments, TheMostRecentIsTheOneLastChanged) {
    // updated_at 1 makes this row older than the fixture's tournament, although it is added later.
    const auto old = add(
        "tournament", {{"updated_at", 1}, {"tournamentType", "VIRTUAL"}, {"participationPolicy", "INVITE"}});
    EXPECT_EQ(XLogicTournament::fetchMostRecent(), tournament);
    EXPECT_THAT(said(), IsEmpty());
    tournament->erase();
    XLogicTournament::fetchTournamentIfExists(id(old))->erase();
    EXPECT_EQ(XLogicTournament::fetchMostRecent(), nullptr);
    EXPECT_THAT(said(), SizeIs(1));

    // The lookup of matches announces its own empty result. said() starts afresh after each
    // reading, so this is not the earlier message.
    EXPECT_EQ(XLogicMatch::fetchMostRecentMatch(), nullptr);
    EXPECT_THAT(said(), SizeIs(1));
    // Newer goes in first, so picking the last row added would fail.
    addMatch("Newer", {{"updated_at", 2}});
    addMatch("Older", {{"updated_at", 1}});
    EXPECT_EQ(XLogicMatch::fetchMostRecentMatch()->name, "Newer");
}

}  // namespace
