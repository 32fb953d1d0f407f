/*
 * Lets a random thumb play with the app, in an edition, a language and a state that follow from
 * the seed and the test's parameter. For connected archers it first fills the device and the
 * service with friends, rounds, a match and reports, and opens a screen that chance seldom finds.
 * That part needs exact presses, so the network may turn poor only after it. The seed feeds each
 * generator here and is printed, so that a run can be repeated.
 */
#include "support/RandomThumb.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"

#include <gtest/gtest.h>

#include <fstream>
#include <iostream>

#include "app/Navigation.h"
#include "app/routes/analysis.h"
#include "app/routes/events.h"
#include "app/routes/matches.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "app/routes/social.h"
#include "base/edition.h"
#include "base/text/numbers.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"
#include "reports/XLogicReport.h"
#include "reports/XLogicReportMgrLocal.h"
#include "support/Cloud.h"
#include "support/OldArcher.h"
#include "support/samples/madeUpDigest.h"
#include "support/samples/matchInvitation.h"
#include "support/samples/matchRounds.h"
#include "support/shooting.h"
#include "support/startSetUp.h"

namespace {

// A variable that is set but holds no whole number does not fall back to otherwise: value()
// throws.
unsigned setting(const char* name, unsigned otherwise) {
    const char* value = std::getenv(name);
    return value ? unsigned(wholeIn(value).value()) : otherwise;
}

// Gives the archer friends, and a match and a message from them.
Uuid meetPeople(Cloud& cloud) {
    // Needs a device that is already connected, since the others address its archer by id. zoe
    // becomes a friend, while kim and the coach hall only send requests, which are left for the
    // thumb to find. Returns zoe's id.
    standIn::Phone zoe = friends::befriend(cloud, "zoe");
    friends::invite(zoe, "Friday");
    zoe.push("message", {{"uuid", standIn::rowId(1)},
                         {"ownerUUID", zoe.user},
                         {"fromUUID", zoe.user},
                         {"toUUID", friends::myself()},
                         {"messageType", "TO_USER"},
                         {"content", "Six o'clock at the range?"}});
    cloud.phone("kim").get("frindUserRequest/" + friends::myself());
    cloud.phone("hall", "COACH").get("frindUserRequest/" + friends::myself());
    return *Uuid::parse(zoe.user);
}

// The begun round gets ends - 2, so ends must be at least 3 for it to hold an arrow: Woods with 3
// gets one.
constexpr struct Kind {
    XEnumCategoryType category;
    const char *round, *end;  // its type, and what is shot in each end
    int ends;
    // Empty where there is no opponent. In the last kind the archer's X 9 8 makes 27 against 20 in
    // each end.
    std::optional<int> opponent{};  // scores that much in each
} kinds[] = {{XEnumCategoryType::TARGET, "Vegas 300", "X 10 9", 10},
             {XEnumCategoryType::FIELD, "NFAA/IFAA Field 280: Cub", "5 4 4 3", 14},
             {XEnumCategoryType::THREE_D, "Woods", "10", 3},
             {XEnumCategoryType::TARGET, "WA Recurve Elimination @18M", "X 9 8", 3, 20}};

Ptr<XLogicRound> shootRound(const Kind& kind, int ends, const Ptr<XLogicEvent>& event) {
    const auto round = shooting::newRound(kind.round, {}, event);
    // Each pass fills the next open end, so fewer ends than the round has leave it unfinished.
    for (; ends > 0; --ends)
        kind.opponent ? shooting::shootMatchEnd(*round, kind.end, {*kind.opponent})
                      : shooting::shoot(*shooting::openEnd(*round), kind.end);
    return round;
}

// The reports that the service would make of the archer's shots on one face, and of the rounds like this one.
void fillReports(standIn::Service& service, const Uuid& archer, const XLogicRound& round) {
    using namespace reports;
    const auto type = round.roundType;
    // Gives the place of one reply, by a key such as fetchReportDigest/archer/type/ROUNDTYPE. The
    // last two parts are left out when there is no about.
    const auto at = [&](const std::string& request, const Uuid& about = {}, const char* kind = "") -> Json& {
        const std::string rest = about.isEmpty() ? "" : '/' + std::string(about.text()) + kind;
        return service.reports[request + '/' + std::string(archer.text()) + rest];
    };
    RoundTypeStatistics rounds;
    Scope scope;
    // These numbers are counted from the rounds on the device, so they agree with what was shot.
    // They are used right after the call, so the answer has to come before it returns.
    XLogicReportMgrLocal().fetchReportRoundTypeCounts(
        archer, *XLogicReport::about(*type, archer),
        {scope, {.ok = [&](const RoundTypeStatistics& counted) { rounds = counted; }}});
    at("fetchRoundTypeCounts")["countMap"][type->uuid.text()]["roundCount"] = rounds.roundCount;
    at("fetchReportRoundTypeCounts", type->uuid)["countMap"] = toJson(rounds);
    at("fetchReportDigest", type->uuid, "/ROUNDTYPE") = toJson(*madeUpDigest(12, false, ""));

    ReportCounts counts;
    // The same 480 stands in each reply about this face, as they all speak of the same shots.
    counts.maxShots.totalShots = counts.shotCount.totalShots = 480;
    at("fetchFaceGroupCounts")["countMap"][type->faceGroupUUID.text()]["shotCount"] = 480;
    at("fetchReportFaceGroupCounts", type->faceGroupUUID) = {
        {"counts", toJson(counts)},
        {"constraintSpace", toJson(ConstraintSpace{.items = {}, .totalShots = 480})}};
    at("fetchReportDigest", type->faceGroupUUID, "/FACEGROUP") = toJson(*madeUpDigest(12, true, ""));
}

// Rounds of one kind, a whole one and one that is soon finished. Then a screen to begin at, of those that
// chance seldom finds.
void shootBefore(Handset& device, Cloud& cloud, unsigned seed, const Uuid& other) {
    // A generator of its own, so that the seed alone decides the kind of round and the turns taken
    // below.
    std::mt19937 random(seed);
    const Kind& kind = kinds[random() % std::size(kinds)];
    shooting::saveCourse(3);
    const auto event = shooting::newEvent(kind.category);
    const auto whole = shootRound(kind, kind.ends, event), begun = shootRound(kind, kind.ends - 2, event);
    const auto match = matchRounds::newMatch("Vegas 300");
    const Uuid me = db().currentUserUUID;
    // Null in the archer edition. For a coach, eventFor then gives the other archer's event at
    // this tournament instead of a new one of the user's own.
    const auto evening = edition() == Edition::Coach
                             ? XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT})
                             : nullptr;
    const auto eventFor = [&](XEnumCategoryType category) {
        return evening
                   ? XLogicEvent::findCategoryEventForArcherAtTournament(me, other, evening->uuid, category)
                   : shooting::newEvent(category);
    };
    if (evening) shootRound(kind, 1, eventFor(kind.category));
    // Always the first kind, whatever was drawn above, since the reports are filled from this
    // round.
    const auto reported = shootRound(kinds[0], kinds[0].ends, eventFor(kinds[0].category));
    const Uuid archer = evening ? other : me;
    fillReports(cloud.service, archer, *reported);

    const auto open = [&device](const auto& route) {
        nav().go(route);
        device.settle();
    };
    // Only one of these runs, and before the function returns, so they may refer to its locals.
    std::vector<std::function<void()>> doors{
        [&] { open(route::SceneEditEnd{.endSet = begun->endSets().front()->uuid}); },
        [&] {
            open(route::SceneBrowserEvent{.archer = me, .once = {event->uuid, whole->uuid}});
            if (random() % 2 == 0) device.press({"#TRAY", "#SUMMARY"});
        },
        [&] {
            const auto earlier = shooting::newRound("Vegas 300");
            open(route::SceneBrowserEvent{.archer = me, .once = {earlier->eventUUID}});
            device.press({"#ADD_ROUND", tr("cloneRecent"), earlier->getDisplayString(), tr("ok")});
        },
        [&] { open(route::SceneSummaryEvent{.event = event->uuid}); },
        [&] { open(route::SceneSummaryRound{whole}); },
        [&] {
            device.advance(20'000);  // until the service has the round
            open(route::SceneAnalysis{.archer = archer});
            device.press(
                {tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports"), "#LISTING"});
            device.press(
                {utilsDate::formatted(reported->minDate, utilsDate::dayPattern), "#TRAY", "#SUMMARY"});
        },
        [&] {  // asks at which station to begin
            const auto round =
                shooting::newRound("NFAA Animal 280", {}, shooting::newEvent(XEnumCategoryType::FIELD));
            open(route::SceneEditEnd{.endSet = round->endSets().front()->uuid});
        },
        [&] {
            open(route::SceneTournamentDetails{
                XLogicTournament::fetchTournamentIfExists(match->tournamentUUID)});
            const unsigned further = random() % 3;
            if (further == 0) open(route::SceneMatchDetails{match});
            if (further == 1) open(route::SceneMatchSummary{match});
        }};
    // Only a coach has these two, so there are 8 doors for an archer and 10 for a coach.
    if (evening) {
        doors.push_back([&] {
            open(route::SceneScoreArchers{.coachUUID = me, .once = {.archerUUIDs = {other}}});
            device.press({tr("coach_roundsTab"), "#PLUS"});
        });
        doors.push_back([&] {
            const auto relation = fetchCurrentUser()->fetchArcherCoachRelations().at(0);
            nav().overlay(nav().showing(), route::OverlayEditGroup{.userRelation = relation->uuid,
                                                                   .yesCallback = [](const Uuid&) {}});
        });
    }
    // The lowest bit of the seed already chooses the edition, so it is dropped here; otherwise
    // each edition would reach only half of its doors. Seeds 2 and 3 both open the second, and 17,
    // a coach, gives 8 % 10, the first of the two above.
    doors[seed / 2 % doors.size()]();
    device.settle();
}

// A network that can become poor: some requests never arrive, some replies neither, and others are late.
struct Network {
    test::Server service;
    std::mt19937 random;
    bool isPoor = false;

    test::Answer answer(const sys::Request& request) {
        // On a poor network this is 0 to 19: 0 loses the request, 1 the reply, 1 to 5 add up to 20
        // seconds, and the rest go through unchanged. On a good one it is 20, which no case below
        // matches, and nothing is drawn.
        const unsigned luck = isPoor ? random() % 20 : 20;
        if (luck == 0) return {{.networkError = true}};
        // Asked before the reply is dropped, so in that case the service has done the work while
        // the device sees an error and may try again.
        test::Answer answer = service(request);
        if (luck == 1) answer = {{.networkError = true}, 1000};
        if (luck < 6) answer.afterMs += random() % 20'000;
        return answer;
    }
};

enum class SetUp { New, Connected, Old, Developer };  // a developer sees the experiments
// The names must stand in the order of the enum, whose value is the index. GoogleTest puts them
// into the test names, so they have to be distinct and without spaces.
std::string nameOf(SetUp setUp) {
    return std::array{"New", "Connected", "Old", "Developer"}[int(setUp)];
}

struct ARandomThumb : testing::TestWithParam<SetUp> {
    void live(unsigned seed, int steps) {
        // Two editions and three languages, so six seeds in a row meet each pair once. Seed 17
        // gives coach and fr.
        const char* const editions[] = {"archer", "coach"};
        const char* const languages[] = {"en", "es", "fr"};
        const char* const version = OldArcher::versions[seed % std::size(OldArcher::versions)];
        // Shared, so the folder outlives the OldArcher that made it and lasts as long as the
        // device.
        const auto folder =
            GetParam() == SetUp::Old
                ? OldArcher(version, {}, {.edition = seed % 2 ? Edition::Coach : Edition::Archer}).folder
                : std::make_shared<TemporaryFolder>();
        const StartOptions options{.folder = folder->path,
                                   .edition = editions[seed % 2],
                                   .language = languages[seed % 3],
                                   .seed = 100'000 * seed,
                                   .debug = GetParam() == SetUp::Developer,
                                   .services = everything(folder->path),
                                   .device = "phone"};
        // Printed and flushed before anything starts, so that the seed is known even if the run
        // breaks off.
        std::cout << "SEED=" << seed << ": " << options.edition << ", " << *options.language << std::endl;

        test::program(GetParam() == SetUp::New ? startNew : startSetUp);
        Cloud cloud;
        // The device holds a pointer to this network, which asks the cloud, so they are declared
        // in this order and destroyed in reverse.
        Network network{cloud.server(), std::mt19937(seed)};
        Handset device(options, std::bind_front(&Network::answer, &network));
        device.start();
        device.settle();
        if (GetParam() == SetUp::Connected || GetParam() == SetUp::Developer) {
            cloud.connect(device);
            const Uuid other = meetPeople(cloud);
            device.advance(63'000);  // it looks for news each minute
            device.settle();
            shootBefore(device, cloud, seed, other);
        }
        // Every request so far was answered at once and drew no number, so this is the generator's
        // first and depends on the seed alone.
        network.isPoor = network.random() % 2 == 0;
        RandomThumb thumb(device, seed);
        thumb.play(steps);
        if (std::getenv("SIGHTS")) std::cout << thumb.sights();
    }

    static std::string everything(const std::filesystem::path& folder) {
        Json settings;
        // Where both files have the same key, the later one wins.
        for (const char* file : {allServices, examples}) settings.update(Json::parse(std::ifstream(file)));
        const auto together = folder / "services.json";
        // The unnamed stream closes at the end of the line, so the file is complete before its
        // path is used.
        std::ofstream(together) << settings;
        return together;
    }
};

// SEEDS=100 STEPS=1000 ./test -R RandomThumb; SEED=17 begins with that one, SIGHTS=1 tells what it has met
TEST_P(ARandomThumb, FindsNothingWrong) {
    const unsigned first = setting("SEED", 1);
    // Stops at the first seed that fails, so the last one printed is the one to repeat. By default
    // it plays seeds 1, a coach in es, and 2, an archer in fr, with 60 steps each.
    for (unsigned seed = first; seed < first + setting("SEEDS", 2) && !HasFailure(); ++seed)
        live(seed, int(setting("STEPS", 60)));
}
INSTANTIATE_TEST_SUITE_P(Of, ARandomThumb,
                         testing::Values(SetUp::New, SetUp::Connected, SetUp::Old, SetUp::Developer),
                         [](const auto& test) { return nameOf(test.param); });

}  // namespace
