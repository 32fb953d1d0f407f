/*
 * Exercises events from creation to deletion: where their name, date and place come from, how a
 * change reaches their rounds and analysis rows, when they refuse changes, and what is deleted
 * with them. The clock stands still unless run.advance moves it, so dates can be compared to the
 * second. Questions to the user are answered through run.notices, and said() gives what was shown
 * or reported since it was last read. In the tests about withdrawing, Withdrawals takes the
 * requests and holds the replies until the test lets them arrive.
 */
#include "ScoringTest.h"
#include "base/time/Clock.h"
#include "data/settings/keys.h"
#include "data/signals.h"
#include "data/sync/ServerLink.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/serverRecords.h"
#include "data/sync/utilsCloudState.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/journal/XLogicMedia.h"
#include "model/matches/XLogicMatch.h"
#include "model/matches/XLogicTournament.h"
#include "model/matches/utilsMatch.h"
#include "model/people/XLogicLocation.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/utilsEvent.h"

using data::ReplyHandlers;
using data::ServerLink;

namespace {

// In seconds, like the dates. run.advance takes milliseconds, hence the further factor of 1000
// wherever the clock moves by hours.
constexpr std::int64_t hours = 3600;

// Plays the service and accepts withdrawals only; other requests are turned down with false. It
// keeps the uuid and replies of the latest request without calling them, so that a test can look
// at the database before ok or failed arrives. It is registered for as long as it lives, and the
// destructor has to take the pointer back or it would dangle.
struct Withdrawals final : ServerLink {
    Withdrawals() { server(this); }
    ~Withdrawals() override { server(nullptr); }

    bool isAvailable() const override { return true; }
    bool masterPushRowToServer(std::string_view, const Uuid&, const Json&, Replies) override { return false; }
    bool masterDeleteRowFromServer(std::string_view, const Uuid&, Replies) override { return false; }
    bool fetchImage(const Uuid&, Replies) override { return false; }
    // Both kinds of withdrawal end in the same two fields, so the uuid in from is what tells them
    // apart.
    bool withdrawFromTournament(const Uuid& id, Replies to) override { return withdrawFromMatch(id, to); }
    bool withdrawFromMatch(const Uuid& id, Replies to) override {
        from = id;
        replies = std::move(to);
        return true;
    }

    Uuid from;
    ReplyHandlers replies;
};

struct Events : ScoringTest {
    using ScoringTest::ScoringTest;

    Uuid addTournament(const char* type, const std::string& owner) {
        return id(add("tournament", {{"tournamentType", type},
                                     {"participationPolicy", "INVITE"},
                                     {"ownerUUID", owner},
                                     {"name", "Spring Open"},
                                     {"startDate", 1'600'000'000},
                                     {"locationUUID", add("location")}}));
    }
    Ptr<XLogicEvent> eventAt(const Uuid& tournament) {
        return XLogicEvent::createEvent({.categoryTypeEnum = XEnumCategoryType::TARGET,
                                         .archerUUID = archer,
                                         .tournamentUUID = tournament});
    }
    void addPicture(XLogicEnd& end) {
        // The picture alone is not enough: the end has to be told of it, and through the end the
        // event gets the hasPicts that the deletion test reads.
        XLogicMedia::createNewMediaPicture(archer, XEnumMediaSubjectType::END_MEDIA, end.uuid)->save();
        end.notifyHasPict();
    }
};

struct CoachEvents : Events {
    CoachEvents() : Events({.edition = Edition::Coach}) {}
};

}  // namespace

TEST_F(Events, BeginAsAPracticeAtTheLastPlace) {
    int created = 0;
    eventCreated.connect(scope, [&] { ++created; });
    const auto first = newEvent();
    EXPECT_EQ(first->locationUUID, locationUnspecifiedUUID);
    first->locationUUID = id(add("location"));
    // The stored name has neither the leading space nor the é. That letter takes two bytes in
    // UTF-8, and it must be dropped as a whole, not cut in half at the limit.
    first->name = " " + std::string(63, 'a') + "é";
    // An end date before the start is raised to the start on saving.
    first->endDate = first->date - 1;
    first->save();
    EXPECT_EQ(rowOf(*first)["name"], std::string(63, 'a'));
    EXPECT_EQ(rowOf(*first)["endDate"], first->date);

    const auto second = newEvent();
    EXPECT_EQ(second->locationUUID, first->locationUUID);
    // An event without a name is called by its rowid.
    EXPECT_EQ(second->getDisplayString(), "Event #" + rowOf(*second)["rowid"].dump());
    EXPECT_EQ(XLogicEvent::fetchEvent(second->uuid), second);
    // Only the two creations have signalled; the save of the first event in between has not.
    EXPECT_EQ(created, 2);
}

TEST_F(Events, OfATournamentAreCompetitionsWithItsNameDateAndPlace) {
    const Uuid tournament = addTournament("LIVE", newId());
    const Uuid match = id(add("match", {{"tournamentUUID", text(tournament)}}));
    const auto event = eventAt(tournament);
    EXPECT_EQ(std::tie(event->name, event->date, event->eventTypeEnum),
              std::tuple("Spring Open", 1'600'000'000, XEnumEventType::COMPETITION));
    EXPECT_EQ(db().row("tournament", tournament)["locationUUID"], text(event->locationUUID));
    // The event is not saved again after this, so its display name has to follow the tournament by
    // itself.
    XLogicTournament::fetchTournamentIfExists(tournament)->setName("Autumn Open");
    EXPECT_EQ(event->getDisplayString(), "Autumn Open");
    // No round has been made for the match yet, so the way from match to event leads through the
    // tournament they share.
    EXPECT_EQ(XLogicEvent::fetchEventContainingMatch(match), event);
    EXPECT_EQ(XLogicEvent::fetchArchersEventWithTournamentUUID(archer, tournament), event);
}

TEST_F(Events, OfATournamentGetOneRoundForEachMatchThatIsJoined) {
    const Uuid tournament = addTournament("VIRTUAL", newId());
    const auto vegas = XLogicRoundType::findRoundTypeGivenName("Vegas 300");
    const RoundOptions agreed{.useInsideOut = true,
                              .useTimer = true,
                              .endSetOptions = {{vegas->roundSets[0]->uuid,
                                                 {.secondsPerEnd = 70, .shotsPerEnd = 5, .endsInSet = 6}}},
                              .categoryType = XEnumCategoryType::FIELD};
    const auto addMatch = [&] { return add("match", {{"tournamentUUID", text(tournament)}}); };
    const Json match{{"uuid", addMatch()},
                     {"roundTypeUUID", text(vegas->uuid)},
                     {"scoringStyleUUID", text(scoreStyleZeroToElevenUUID)},
                     {"options", agreed.toJson().dump()}};
    // Joins the same match each time. The columns in changes replace those of the record, so a
    // failing case below differs from the good one in a single value.
    const auto join = [&](const Json& changes = Json::object(), const utilsMatch::Invitation& with = {}) {
        Json record = match;
        record.update(changes);
        return utilsMatch::buildEventAndRound(tournament, record, archer, with);
    };

    // An unknown match, tournament or round type and options that do not parse each give nullptr
    // and a line in the log, four in all.
    EXPECT_EQ(join({{"uuid", newId()}}), nullptr);
    EXPECT_EQ(utilsMatch::buildEventAndRound(id(newId()), match, archer), nullptr);
    EXPECT_EQ(join({{"roundTypeUUID", newId()}}), nullptr);
    EXPECT_EQ(join({{"options", "{oops"}}), nullptr);
    EXPECT_EQ(systemLog().size(), 4);
    // Refusing the ends makes the building fail part-way. As no event is left afterwards, event,
    // round and ends must be written together or not at all.
    refuse(R"(INSERT ON "end")");
    EXPECT_THAT(join, Throws<Error>());
    EXPECT_EQ(count("event"), 0);
    db().run("DROP TRIGGER refusal");

    const auto round = join();
    // The options and scoring style of the match win over the round type: 6 ends of 5 arrows worth
    // up to 11 give 330, where Vegas has 300.
    expectStored(*round, "0/330 0/30 H0");
    EXPECT_EQ(round->fetchEndCount(), 6);
    EXPECT_TRUE(round->useInsideOut);
    EXPECT_FALSE(round->endSets()[0]->timerEnabled) << "each archer chooses that";
    // The 70 seconds agreed for the match are not taken over; the time per end stays that of the
    // round type.
    EXPECT_EQ(round->endSets()[0]->secondsPerEnd, vegas->roundSets[0]->secondsPerEnd);
    EXPECT_EQ(round->event()->categoryTypeEnum, XEnumCategoryType::FIELD);
    EXPECT_EQ(join(), round);
    // Joining again returns the round made before, while a second match of the tournament adds a
    // round to the same event.
    EXPECT_EQ(join({{"uuid", addMatch()}})->event(), round->event());
    EXPECT_EQ(count("round"), 2);

    // Another of the archer's devices has made it with the same invitation.
    const Json early = {{"uuid", addMatch()}};
    // Deleting the event this way leaves its rounds standing, which is why three are counted
    // below: the two from before and the one made for early. With the same invitation, the second
    // join must arrive at that round again although its event is gone.
    db().run("DELETE FROM event");
    db().uncacheAll();
    const Uuid invitation = id(newId()), made = join(early, invitation)->uuid;
    db().run("DELETE FROM event");  // it comes later than the round
    db().uncacheAll();
    EXPECT_EQ(join(early, invitation)->uuid, made);
    EXPECT_EQ(count("round"), 3);

    for (const char* table : {"event", "round"})  // a coach's device has them from the archer
        db().run("UPDATE " + std::string(table) + " SET ownerUUID=:pupil", {{"pupil", newId()}});
    const Uuid both = *round->matchUUID;
    EXPECT_FALSE(XLogicMatch::doesMatchHaveRound(both));
    EXPECT_EQ(utilsMatch::ownRoundOf(both), nullptr);
    // A round owned by someone else does not count as the archer's own, so joining the same match
    // now makes another one instead of returning the first.
    const auto own = join();
    EXPECT_NE(own, round);
    EXPECT_EQ(utilsMatch::ownRoundOf(both), own);
    EXPECT_TRUE(XLogicMatch::doesMatchHaveRound(both));
}

TEST_F(CoachEvents, AreOneForEachArcherAndCategory) {
    const Uuid tournament = addTournament("COACH_EVENT", me), pupil = id(newId());
    const auto eventFor = [&](XEnumCategoryType category) {
        return XLogicEvent::findCategoryEventForArcherAtTournament(id(me), pupil, tournament, category);
    };
    // The first call makes the event and the second finds it again; the other category gets an
    // event of its own.
    const auto event = eventFor(XEnumCategoryType::TARGET);
    EXPECT_EQ(eventFor(XEnumCategoryType::TARGET), event);
    EXPECT_NE(eventFor(XEnumCategoryType::FIELD), event);
    EXPECT_EQ(XLogicEvent::fetchArchersEventForCoachesTournament(pupil, tournament), event);

    const auto round = newRound("Vegas 300", {}, event);
    // The arrow belongs to the archer of the event, not to the coach who enters it.
    EXPECT_EQ(endOf(round, 1)->shoot("9")->archerUUID, pupil);
    const auto set = round->endSets().front();
    EXPECT_EQ(event->fetchEndSetGivenUUID(set->uuid), set);
    EXPECT_EQ(XLogicSet::fetchSetIfExists(set->uuid), set);
}

TEST_F(Events, UpdateTheirAnalysisRowsWhenTheyMove) {
    const auto moved = newRound("Vegas 300"), other = newRound("Vegas 300");
    shoot(*moved, "X 9");
    shoot(*other, "7");
    const auto event = moved->event();
    event->locationUUID = id(add("location"));
    event->eventTypeEnum = XEnumEventType::COMPETITION;
    // Analysis rows repeat the place and type of the event, so saving has to rewrite them.
    // expectStored compares both by way of strayAnalysisRows, and the count of 2 shows that the
    // arrow of the other event has kept its type.
    event->save();
    expectStored(*moved, "19/300 2/30 X1 H2");
    EXPECT_EQ(count("SELECT 1 FROM analysis WHERE eventType='COMPETITION'", {}), 2);
}

TEST_F(Events, MovedToAPastDayAskOnceWhetherToMoveTheScores) {
    const auto begun = newRound("Vegas 300");
    const auto event = begun->event();
    // Has no arrows yet, so it shows that an unshot round follows the date of its event where one
    // with scores waits for an answer.
    const auto waiting = newRound("Vegas 300", {}, event);
    shoot(*begun, "X 9");
    const auto now = Clock::epoch();
    const auto dates = [] {
        // UNION drops duplicates, so a single element in the results below means that analysis
        // rows, sets, rounds and shot ends all agree on one date.
        return db().all<std::int64_t>(
            "SELECT date FROM analysis UNION SELECT date FROM endSet UNION SELECT minDate FROM round "
            R"(UNION SELECT maxDate FROM round UNION SELECT firstPlacementTime FROM "end" WHERE firstPlacementTime)");
    };

    // The day has only 23 hours and now is its last second, so 23 hours less one second earlier is
    // its first, and nothing is asked. One more second back is the day before. The unshot round
    // follows at once, while begun keeps now + 1, which is the minDate that a new round has in
    // these tests.
    event->setStartDate(now - 23 * hours + 1);
    EXPECT_THAT(said(), IsEmpty());
    EXPECT_EQ(rowOf(*waiting)["minDate"], now - 23 * hours + 1);
    EXPECT_EQ(rowOf(*begun)["minDate"], now + 1);

    event->setStartDate(now - 23 * hours);  // the day before, on the Sunday on which summer time begins
    run.notices.answer(2);
    // Answer 2 leaves the scores on their day; answer 1 further down moves them with the event.
    EXPECT_EQ(rowOf(*begun)["minDate"], now + 1);
    event->setStartDate(now - 48 * hours);
    run.notices.answer(1);
    EXPECT_THAT(dates(), ElementsAre(now - 48 * hours));
    EXPECT_EQ(said().size(), 2);

    // Once the scores have moved they follow the event without another question, and new arrows
    // take its day instead of the clock's. The total is then 10+9+8+7 = 34, out of 600 for the two
    // rounds.
    event->setStartDate(now - 72 * hours);
    shoot(*begun, "8 7");
    EXPECT_THAT(dates(), ElementsAre(now - 72 * hours));
    EXPECT_THAT(said(), IsEmpty());
    EXPECT_EQ(storedTotals(*event), "34/600 4/60 X1 H4");
    EXPECT_EQ(strayAnalysisRows(), 0);
    EXPECT_THAT(event->sortRounds(SortOrder::Decreasing), ElementsAre(waiting, begun));

    event->setStartDate(now);  // corrected to today
    EXPECT_THAT(dates(), ElementsAre(now));
}

TEST_F(Events, OfAPastDayGiveTheirDateToNewEndsAndRoundsToo) {
    const auto round = newPractice();
    const auto event = round->event();
    const auto now = Clock::epoch(), gone = now - 48 * hours;
    event->setStartDate(gone);
    // The question is still open at this point, so the new round goes by the clock. After answer
    // 1, new ends and rounds take the past day.
    EXPECT_EQ(rowOf(*newRound("Vegas 300", {}, event))["minDate"], now + 1) << "the scores have not moved";
    run.notices.answer(1);
    round->endSets().front()->addEnd()->shoot("9");
    EXPECT_EQ(db().first<std::int64_t>("SELECT date FROM analysis"), gone);
    for (const auto& added : {newRound("Vegas 300", {}, event), newPractice({}, event)})
        EXPECT_EQ(std::tuple(rowOf(*added)["minDate"], rowOf(*added)["maxDate"]), std::tuple(gone, gone));
}

TEST_F(Events, PreparedOnAnEarlierDayBelongToThatOfTheirFirstArrow) {
    auto york = newRound("Imperial: York");
    const auto vegas = newRound("Vegas 300", {}, york->event());
    const auto dates = [&] {
        return std::tuple(rowOf(*york->event())["date"], rowOf(*york)["minDate"], rowOf(*york)["maxDate"],
                          rowOf(*vegas)["minDate"]);
    };
    const auto prepared = Clock::epoch();
    run.advance(4000);
    shoot(*newRound("Vegas 300"), "9");  // elsewhere
    run.advance(12 * hours * 1000.);
    const auto first = Clock::epoch();
    shoot(*york, "9");
    // The first arrow in the event brings the event and its own round to the present. Vegas has no
    // arrows and stays at prepared + 1, and the arrow shot elsewhere has had no effect here.
    EXPECT_EQ(dates(), std::tuple(first, first, first, prepared + 1));
    york = reloaded(york);
    // The minDate of york is now later than that of vegas, so sorting by date alone would swap the
    // two.
    for (const auto& rounds : {york->event()->rounds(), york->event()->sortRounds(SortOrder::Increasing)})
        EXPECT_EQ(rounds.front(), york) << "they stay in their order";

    run.advance(24 * hours * 1000.);
    const auto second = Clock::epoch();
    // Neither another arrow on the next day nor a changed one moves york again. Vegas takes the
    // day of its own first arrow, but the event stays where york has put it.
    shoot(*york, "7");
    endOf(york, 1)->shots().front()->enter("5");
    shoot(*reloaded(vegas), "9");
    EXPECT_EQ(dates(), std::tuple(first, first, first, second)) << "something else was shot in the event";
}

TEST_F(Events, TheirFirstArrowLeavesADayThatWasChosenOrShotOn) {
    const auto now = Clock::epoch();
    // One reason for which an event holds on to its date. The two dates are those that must still
    // be stored after an arrow that is shot 72 hours later.
    struct Case {
        const char* because;
        Ptr<XLogicEvent> event;
        std::function<void(XLogicRound&)> prepare;
        std::int64_t eventDate, roundDate;
    };
    const auto moveTo = [](std::int64_t date) {
        return [date](XLogicRound& round) { round.event()->setStartDate(date); };
    };
    const auto moveWithScores = [&](XLogicRound& round) {
        moveTo(now - 48 * hours)(round);
        run.notices.answer(1);
    };
    // Leaves no score behind, and still the event has been shot on that day and must keep it.
    const auto takeBack = [](XLogicRound& round) {
        round.endSets().front()->endNumbered(1)->shoot("9")->recallShot();
    };
    const Case cases[] = {
        {"planned for later", newEvent(), moveTo(now + 24 * hours), now + 24 * hours, now + 24 * hours},
        {"of a past day", newEvent(), moveWithScores, now - 48 * hours, now - 48 * hours},
        {"of a tournament", eventAt(addTournament("LIVE", newId())), [](auto&) {}, 1'600'000'000, now + 1},
        {"shot, and taken back", newEvent(), takeBack, now, now + 1}};
    std::vector<Ptr<XLogicRound>> rounds;
    for (const Case& c : cases) c.prepare(*rounds.emplace_back(newRound("Vegas 300", {}, c.event)));
    run.advance(72 * hours * 1000.);
    for (const auto& round : rounds) {
        // rounds was filled in the order of cases, so the offset of an element is the index of its
        // case. For this, round has to be a reference into the vector and not a copy.
        const Case& c = cases[&round - rounds.data()];
        shoot(*round, "9");
        EXPECT_EQ(std::tuple(rowOf(*c.event)["date"], rowOf(*round)["minDate"]),
                  std::tuple(c.eventDate, c.roundDate))
            << c.because;
    }
}

TEST_F(Events, OfACoachComeWithTheirTournamentToTheDayOfTheFirstArrowOfAll) {
    connectToCloud();
    const auto night = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
    const auto roundOf = [&](const std::string& coached) {
        return newRound("Vegas 300", {},
                        XLogicEvent::findCategoryEventForArcherAtTournament(archer, id(coached), night->uuid,
                                                                            XEnumCategoryType::TARGET));
    };
    const auto ann = roundOf(newId()), bob = roundOf(newId());
    // The lock on another device must not hold this event back when the tournament moves to its
    // new day, or the events of one evening would have different dates.
    bob->event()->setDeviceLock("tablet");
    changeLog().purgeChangeLog();
    run.advance(24 * hours * 1000.);
    const auto cyn = roundOf(newId());  // added on the day itself
    const auto first = Clock::epoch();
    const auto dates = [&] {
        return db().all<std::int64_t>(
            "SELECT startDate FROM tournament UNION SELECT endDate FROM tournament UNION SELECT date FROM "
            "event");
    };
    EXPECT_NE(dates(), std::vector{first});
    shoot(*cyn, "9");
    EXPECT_EQ(dates(), std::vector{first});
    EXPECT_THAT(entries(), testing::Contains("update tournament PENDING"));
    // One entry for each of the three archers, the locked event included.
    EXPECT_THAT(entries(), testing::Contains("update event PENDING").Times(3));

    run.advance(24 * hours * 1000.);
    const auto second = Clock::epoch();
    // Puts the date of this event out of step with the tournament. Her first arrow must bring back
    // the day of the tournament, not the present one, while her round takes the day on which it
    // was shot.
    db().run("UPDATE event SET date=0 WHERE uuid=:event", {{"event", ann->eventUUID}});
    shoot(*reloaded(ann), "9");  // as the tablet does that has taken the event over meanwhile
    EXPECT_EQ(dates(), std::vector{first}) << "that of the others";
    EXPECT_EQ(rowOf(*ann)["minDate"], second);
}

TEST_F(Events, TheirRoundsKeepTheDayForWhichTheyWerePlanned) {
    const auto round = newRound("Vegas 300");
    const auto tomorrow = Clock::epoch() + 24 * hours;
    round->event()->setStartDate(tomorrow);
    // The clock has not moved, so this arrow comes a day before the plan. It must not pull the
    // round back to today.
    shoot(*round, "9");
    EXPECT_EQ(rowOf(*round)["minDate"], tomorrow);
}

TEST_F(Events, ThatAreLockedRefuseEveryChangeWithTheReason) {
    connectToCloud();
    struct Case {
        std::string column;
        std::optional<std::string> value;
        const char* reason;
    };
    // Only the first element names its type; the list takes its element type from there, and the
    // other braces are read as a Case.
    for (const auto& [column, value, reason] : {Case{"ownerUUID", newId(), "someone else"},
                                                {"lockedToDeviceUUID", "tablet", "Another of your devices"},
                                                {"lockedToDeviceUUID", std::nullopt, "No device"}}) {
        auto round = newRound("Vegas 300");
        shoot(*round, "X 9");
        // Written by SQL and then loaded afresh, so that the model meets the lock as a state it
        // finds and not as a change of its own.
        db().run("UPDATE event SET " + column + "=:value", {{"value", value}});
        round = reloaded(round);
        const auto event = round->event();
        const auto end = endOf(round, 1);
        const auto shot = end->shots().front();
        // Taken after everything has been loaded and before the first attempt, so that the
        // comparison below covers the attempts and the two deletions.
        const int changes = changesSoFar();

        const std::function<void()> attempts[] = {[&] { shot->enter("7"); },
                                                  [&] { shot->place({.score = 1}); },
                                                  [&] { shot->recallShot(); },
                                                  [&] { shot->setShotSequence(1); },
                                                  [&] { endOf(round, 2)->shoot("9"); },
                                                  [&] { end->setIsComplete(true); },
                                                  [&] { end->setMatchMetrics({20}); },
                                                  [&] { end->setTimerStatus(TimerState::FINISHED); },
                                                  [&] { end->erase(); },
                                                  [&] { end->set()->addEnd(); },
                                                  [&] { end->set()->save(); },
                                                  [&] { event->save(); },
                                                  [&] { event->setStartDate(0); },
                                                  [&] { newRound("Vegas 300", {}, event); }};
        for (const auto& attempt : attempts) EXPECT_THAT(attempt, ThrowsMessage<Mishap>(HasSubstr(reason)));
        // Deleting tells the user the reason and reports the outcome instead of throwing, which is
        // why it is not among the attempts.
        event->deleteRound(appScope(), *round, noteOutcome());
        EXPECT_THAT(said(), ElementsAre("sound: badMove", HasSubstr(reason), "kept"));
        event->deleteEvent(appScope(), noteOutcome());
        EXPECT_THAT(said(), ElementsAre("sound: badMove", HasSubstr(reason), "kept"));

        // Unlike the attempts, this neither throws nor writes: the end simply stays closed.
        // Reading the score must go on working too.
        endOf(round, 2)->beginScoring();
        EXPECT_FALSE(endOf(round, 2)->isVisible());
        EXPECT_EQ(changesSoFar(), changes);
        EXPECT_EQ(event->fetchScore(), event->totals);
        EXPECT_FALSE(end->isComplete);
    }
}

TEST_F(Events, TheirOwnerHandsTheLockFromDeviceToDevice) {
    const auto round = newRound("Vegas 300");
    const auto event = round->event();
    changeLog().purgeChangeLog();
    event->setDeviceLock(std::nullopt);
    EXPECT_THAT(entries(), ElementsAre("update event PENDING"));
    // Without a connection the lock has no force. Once connected, an event that is held by no
    // device counts as locked.
    EXPECT_FALSE(round->isLocked());
    connectToCloud();
    EXPECT_TRUE(round->isLocked());
    // This has to work while the event is locked, otherwise no device could take it over.
    event->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
    shoot(*round, "9");
    expectStored(*round, "9/300 1/30 X0 H1");

    event->setDeviceLock("old phone");
    EXPECT_TRUE(reloaded(round)->isLocked());
    // Takes over the event that the old phone holds. The call is not given the event, so the round
    // is loaded again to see the new lock.
    XLogicEvent::setDeviceToThisDevice();
    EXPECT_FALSE(reloaded(round)->isLocked());
}

TEST_F(Events, DeletingAlsoDeletesEverythingBeneathThem) {
    const auto event = newEvent();
    const auto vegas = newRound("Vegas 300", {}, event), york = newRound("Imperial: York", {}, event);
    shoot(*vegas, "X 9");
    shoot(*york, "7");
    endOf(york, 1)->shots().front()->setShotSequence(1);
    addPicture(*endOf(vegas, 1));
    XLogicLogEntry::newFor(archer, XEnumLogEntryType::ROUND, vegas->uuid)->save();
    XLogicLogEntry::newFor(archer, XEnumLogEntryType::EVENT, event->uuid)->save();
    // 19 and 7 points make 26; the limits add up in the same way, 300+1296 = 1596 and 30+144 =
    // 174.
    EXPECT_EQ(storedTotals(*event), "26/1596 3/174 X1 H3");
    EXPECT_EQ(rowOf(*event)["hasPicts"], 1);

    event->deleteRound(appScope(), *vegas, noteOutcome());
    // York counts no Xs, so the X part disappears with the Vegas round, as does hasPicts with the
    // only picture. Of the two log entries the one about the event remains.
    EXPECT_EQ(storedTotals(*event), "7/1296 1/144 H1");
    EXPECT_EQ(rowOf(*event)["hasPicts"], 0);
    EXPECT_THAT((std::vector{count("media"), count("logEntry")}), ElementsAre(0, 1));

    changeLog().purgeChangeLog();
    event->deleteEvent(appScope(), noteOutcome());
    EXPECT_THAT(said(), ElementsAre("deleted", "deleted"));
    EXPECT_THAT(countsOfTrees(), testing::Each(0));
    EXPECT_THAT(entries(), testing::Each(testing::StartsWith("delete ")));
    // York is the only round left: it has 3 sets, 144/6 = 24 ends, and 6 arrows in the one end
    // that was shot. The log was purged before, so that nothing but the deletions is in it.
    EXPECT_EQ(entries().size(), 1 + 1 + 1 + 3 + 24 + 6 + 1);
    EXPECT_EQ(XLogicEvent::fetchEventIfExists(event->uuid), nullptr);
}

TEST_F(Events, ADeletionThatFailsSaysSoAndDeletesNothing) {
    const auto round = newRound("Vegas 300");
    shoot(*round, "X 9");
    const auto event = round->event();
    // Deleting a round also rewrites the totals of its event, and the trigger stops that step. The
    // round must then still be there in the rows and in the objects alike, so the event goes on
    // listing it and scoring 19.
    refuse("UPDATE ON event");
    EXPECT_THAT([&] { event->deleteRound(appScope(), *round, noteOutcome()); }, Throws<Error>());
    EXPECT_THAT(said(), ElementsAre("kept"));
    expectStored(*reloaded(round), "19/300 2/30 X1 H2");
    EXPECT_THAT(event->rounds(), ElementsAre(round));
    EXPECT_EQ(event->fetchScore().score, 19);
}

TEST_F(Events, AreErasedAfterWithdrawingEvenIfTheScreenIsGone) {
    connectToCloud();
    Withdrawals service;
    Scope asker;
    eventAt(addTournament("LIVE", newId()))->deleteEvent(asker, noteOutcome());
    const Replies owned(asker, {.ok = [](const Json&) { ADD_FAILURE() << "answered"; }});
    // Ends the callbacks that are bound to this scope: owned.ok must not reach its lambda, and the
    // outcome of the deletion is not reported. The deletion itself is not bound to it and has to
    // go through once the service agrees.
    asker.clear();
    owned.ok({});
    service.replies.ok({});
    EXPECT_EQ(count("event"), 0);
    EXPECT_THAT(said(), testing::IsEmpty());
}

TEST_F(Events, OfAnotherUsersTournamentAreDeletedAfterWithdrawing) {
    utilsCloudState::setCloudDeviceRole(utilsCloudState::cloudDeviceRole_Master);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    const Uuid tournament = addTournament("LIVE", newId());
    const Uuid match = id(add("match", {{"tournamentUUID", text(tournament)}}));
    const auto event = eventAt(tournament);
    const auto round =
        utilsEvent::buildNewRound(*event, XLogicRoundType::findRoundTypeGivenName("Vegas 300"), {}, match);
    // With nothing to send the withdrawal through, event and round are both kept.
    event->deleteEvent(appScope(), noteOutcome());
    event->deleteRound(appScope(), *round, noteOutcome());
    EXPECT_THAT(said(), ElementsAre("kept", "kept"));

    Withdrawals service;
    event->deleteRound(appScope(), *round, noteOutcome());
    // A failed withdrawal changes nothing in the database, so the same deletion can be asked for
    // again.
    service.replies.failed(nullptr);
    EXPECT_THAT(said(), ElementsAre(HasSubstr("Network error"), "kept"));
    event->deleteRound(appScope(), *round, noteOutcome());
    EXPECT_EQ(service.from, match);
    // The request alone deletes nothing. The round goes only when ok arrives, and the event's
    // totals fall to zero with it.
    EXPECT_EQ(count("round"), 1);
    service.replies.ok({});
    EXPECT_EQ(storedTotals(*event), "0/0 0/0 H0");

    const auto left =
        utilsEvent::buildNewRound(*event, XLogicRoundType::findRoundTypeGivenName("Vegas 300"), {}, match);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Disconnected);
    event->deleteRound(appScope(), *left, noteOutcome());  // there is no account to withdraw with
    EXPECT_EQ(count("round"), 0);
    eventAt(addTournament("LIVE", newId()))->deleteEvent(appScope(), noteOutcome());
    EXPECT_THAT(said(), ElementsAre("deleted", "deleted", "deleted"));

    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    event->deleteEvent(appScope(), noteOutcome());
    EXPECT_EQ(service.from, tournament);
    // Emptying the cache between request and reply makes sure that the deletion does not depend on
    // what was loaded when it was asked for. The match and the tournament go with the event.
    db().uncacheAll();
    service.replies.ok({});
    EXPECT_THAT(said(), ElementsAre("deleted"));
    EXPECT_THAT((std::vector{count("event"), count("match"), count("tournament")}), ElementsAre(0, 0, 0));
}

TEST_F(Events, AreDeletedWithTheArchersOwnMatchesAndTheLastWithACoachsTournament) {
    const Uuid own = addTournament("VIRTUAL", me);
    const Uuid match = id(add("match", {{"tournamentUUID", text(own)}}));
    XLogicMatch::fetchMatchIfExists(match)->announceParticipants({id(newId())});
    eventAt(own)->deleteEvent(appScope(), noteOutcome());
    EXPECT_THAT(said(), ElementsAre("deleted"));
    EXPECT_EQ(count("event") + count("match") + count("tournament") + count("matchToArcherMap"), 0);
    // The rows of the participants are deleted along with the match, but they leave no entries of
    // their own in the change log.
    EXPECT_THAT(entries(), testing::Not(testing::Contains(HasSubstr("matchToArcherMap"))));

    const Uuid coached = addTournament("COACH_EVENT", newId());
    // The list makes both events before the first is deleted. The tournament therefore has to
    // outlast the first deletion and go with the second.
    for (const auto& event : {eventAt(coached), eventAt(coached)}) {
        EXPECT_TRUE(has("tournament", text(coached)));
        event->deleteEvent(appScope(), noteOutcome());
    }
    EXPECT_FALSE(has("tournament", text(coached)));
}

TEST_F(Events, OneOfAnUnknownKindIsLeftOut) {
    const auto strange = newRound("Vegas 300"), sound = newRound("Vegas 300");
    // A value that the model does not know is put in by SQL. The round beneath that event must be
    // passed over with one line in the log that names the column, and the sound round must still
    // load.
    db().run("UPDATE event SET eventType='PARTY' WHERE uuid=:uuid", {{"uuid", strange->eventUUID}});
    db().uncacheAll();
    EXPECT_EQ(XLogicRound::fetchRoundIfExists(strange->uuid), nullptr);
    EXPECT_NE(XLogicRound::fetchRoundIfExists(sound->uuid), nullptr);
    run.advance(0);
    EXPECT_THAT(systemLog(), ElementsAre(HasSubstr("event.eventType")));
}

TEST_F(Events, EachLevelHasItsOwnSwitchForGroups) {
    const auto round = newRound("Vegas 300");
    for (const auto& level :
         std::vector<Ptr<TotalledRecord>>{round->event(), round, round->endSets().front()}) {
        EXPECT_FALSE(level->isClusterAnalysisEnabled());
        // Switching off and on again leaves a single row for the level, as the count below shows,
        // and not one for each call.
        level->setClusterAnalysisEnabled(false);
        level->setClusterAnalysisEnabled(true);
        EXPECT_TRUE(level->isClusterAnalysisEnabled());
    }
    EXPECT_EQ(count("eventClusterEnabled"), 1);
    // A switch that cannot be stored ends in a warning and not in an exception.
    refuse("UPDATE ON roundClusterEnabled");
    round->setClusterAnalysisEnabled(false);
    EXPECT_THAT(said(), ElementsAre(testing::StartsWith("warning: Unable to execute the update")));
}

TEST_F(Events, AreLoadedAnewWhenTheServiceHasChangedOneOfTheirParts) {
    const auto round = newRound("Vegas 300");
    shoot(*round, "9 8");
    const auto shots = endOf(round, 1)->shots();
    // The cache is not emptied here, unlike in reloaded, so the incoming records themselves must
    // see to it that the next fetch shows their values: 7+8 = 15 after the correction, and 7
    // without the second arrow.
    const auto lookedUp = [&] { return XLogicRound::fetchRound(round->uuid); };

    Json corrected = rowOf(*shots[0]);
    corrected["score"] = 7;
    ASSERT_TRUE(updateRecord("shot", corrected));
    EXPECT_EQ(lookedUp()->fetchScore().score, 15);
    ASSERT_TRUE(deleteRecord("shot", shots[1]->uuid.text()));
    EXPECT_EQ(lookedUp()->fetchScore().score, 7);
    // This record belongs to the round type and not to the event, yet the round that is looked up
    // next must have the new set in its type.
    ASSERT_TRUE(
        insertRecord("roundSet", filled("roundSet", {{"roundTypeUUID", text(round->roundTypeUUID)}})));
    EXPECT_EQ(lookedUp()->roundType->roundSets.size(), 2);
}

TEST_F(Events, OneThatWasFetchedBeforeASuspendCannotBeChanged) {
    const auto outdated = newRound("Vegas 300");
    shoot(*outdated, "9 9 9");
    // Setting up the database again makes the objects fetched before it outdated. They can still
    // be read, as outdated->uuid is in the next step, but writing through them must fail.
    db().setupDB([](bool, const std::string&) {});
    const auto round = XLogicRound::fetchRound(outdated->uuid);
    shoot(*round, "8 8 8");

    const std::function<void()> writes[] = {[&] { outdated->event()->save(); },
                                            [&] { shoot(*outdated, "7"); },
                                            [&] { endOf(outdated, 1)->erase(); }};
    for (const auto& write : writes) EXPECT_THAT(write, ThrowsMessage<Mishap>(tr("xlRecord_outdated")));
    // The rows hold 27 from before and 24 from after, 51 with six arrows; the refused 7 has left
    // nothing behind.
    expectStored(*round, "51/300 6/30 X0 H6");
}

TEST_F(Events, OnlyANewOneOrAChosenPlaceIsWhereTheNextOneWillBe) {
    const Uuid hall = id(add("location", {{"isDeleted", 0}})), wood = id(add("location", {{"isDeleted", 0}}));
    const auto old = newRound("Vegas 300");
    old->event()->locationUUID = hall;
    old->event()->save();
    const auto today = newEvent();
    EXPECT_EQ(today->locationUUID, hall);
    today->locationUUID = wood;
    today->save();
    // Shooting changes the old event's totals, but nobody has chosen its place anew, so the hall
    // must not replace the wood as the last place.
    shoot(*old, "9");
    EXPECT_EQ(newEvent()->locationUUID, wood);
}

TEST_F(Events, ADeletedLocationDoesNotComeBackWithAnOldOne) {
    const Uuid gone = id(add("location", {{"isDeleted", 1}})), hall = id(add("location", {{"isDeleted", 0}}));
    const auto old = newEvent();
    old->locationUUID = gone;
    keys::setLastLocationUUID(hall);
    // Saving an event that lies at a deleted location must not make that location the last place;
    // the hall set just before has to stay.
    old->save();
    EXPECT_EQ(newEvent()->locationUUID, hall);

    keys::setLastLocationUUID(gone);  // another device has deleted it since
    // Now the remembered place itself is the deleted one. It must be passed over, and the new
    // event still gets the hall.
    EXPECT_EQ(newEvent()->locationUUID, hall);
}
