#include "support/RandomThumb.h"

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
#include "base/tr.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"
#include "support/Cloud.h"
#include "support/OldArcher.h"
#include "support/samples/matchInvitation.h"
#include "support/samples/matchRounds.h"
#include "support/shooting.h"
#include "support/startSetUp.h"

namespace {

unsigned setting(const char* name, unsigned otherwise) {
    const char* value = std::getenv(name);
    return value ? unsigned(wholeIn(value).value()) : otherwise;
}

// What an archer's own devices and friends have made of the service.
Uuid meetPeople(Cloud& cloud) {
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

constexpr struct Kind {
    XEnumCategoryType category;
    const char *round, *end;  // its type, and what is shot in each end
    int ends;
    std::optional<int> opponent{};  // scores that much in each
} kinds[] = {{XEnumCategoryType::TARGET, "Vegas 300", "X 10 9", 10},
             {XEnumCategoryType::FIELD, "NFAA/IFAA Field 280: Cub", "5 4 4 3", 14},
             {XEnumCategoryType::THREE_D, "Woods", "10", 3},
             {XEnumCategoryType::TARGET, "WA Recurve Elimination @18M", "X 9 8", 3, 20}};

Ptr<XLogicRound> shootRound(const Kind& kind, int ends, const Ptr<XLogicEvent>& event) {
    const auto round = shooting::newRound(kind.round, {}, event);
    for (; ends > 0; --ends)
        kind.opponent ? shooting::shootMatchEnd(*round, kind.end, {*kind.opponent})
                      : shooting::shoot(*shooting::openEnd(*round), kind.end);
    return round;
}

// Rounds of one kind, a whole one and one that is soon finished. Then a screen to begin at, of those that
// chance seldom finds.
void shootBefore(InHand& device, unsigned seed, const Uuid& other) {
    const Kind& kind = kinds[seed / 2 % std::size(kinds)];
    shooting::saveCourse(3);
    const auto event = shooting::newEvent(kind.category);
    const auto whole = shootRound(kind, kind.ends, event), begun = shootRound(kind, kind.ends - 2, event);
    const auto match = matchRounds::newMatch("Vegas 300");
    const Uuid me = db().currentUserUUID;
    if (edition() == Edition::Coach) {
        const auto evening = XLogicTournament::createTournament({.type = XEnumTournamentType::COACH_EVENT});
        shootRound(
            kind, 1,
            XLogicEvent::findCategoryEventForArcherAtTournament(me, other, evening->uuid, kind.category));
    }
    const std::function<void()> doors[] = {
        [&] { nav().go(route::SceneEditEnd{.endSet = begun->endSets().front()->uuid}); },
        [&] {
            nav().go(route::SceneBrowserEvent{.archer = me, .once = {event->uuid, whole->uuid}});
        },
        [&] { nav().go(route::SceneSummaryRound{whole}); },
        [&] {
            nav().go(route::SceneAnalysis{.archer = me});
            device.settle();
            device.press({tr("newAnalysis_viewByRoundType"), tr("newAnalysis_createInitialReports")});
        },
        [&] {
            const auto tournament = XLogicTournament::fetchTournamentIfExists(match->tournamentUUID);
            nav().go(route::SceneTournamentDetails{tournament});
        },
        [&] {
            if (edition() == Edition::Coach)
                nav().go(route::SceneScoreArchers{.coachUUID = me, .once = {.archerUUIDs = {other}}});
        },
        [&] {
            const auto relations = fetchCurrentUser()->fetchArcherCoachRelations();
            if (edition() == Edition::Coach)
                nav().overlay(nav().showing(), route::OverlayEditGroup{.userRelation = relations.at(0)->uuid,
                                                                       .yesCallback = [](const Uuid&) {}});
        }};
    doors[seed / 2 % std::size(doors)]();
    device.settle();
}

enum class SetUp { New, Connected, Old, Maker };  // a maker sees the experiments
std::string nameOf(SetUp setUp) {
    return std::array{"New", "Connected", "Old", "Maker"}[int(setUp)];
}

struct ARandomThumb : testing::TestWithParam<SetUp> {
    void live(unsigned seed, int steps) {
        const char* const editions[] = {"archer", "coach"};
        const char* const languages[] = {"en", "es", "fr"};
        const char* const version = OldArcher::versions[seed % std::size(OldArcher::versions)];
        const auto folder =
            GetParam() == SetUp::Old
                ? OldArcher(version, {}, {.edition = seed % 2 ? Edition::Coach : Edition::Archer}).folder
                : std::make_shared<TemporaryFolder>();
        const StartOptions options{.folder = folder->path,
                                   .edition = editions[seed % 2],
                                   .language = languages[seed % 3],
                                   .seed = 100'000 * seed,
                                   .debug = GetParam() == SetUp::Maker,
                                   .services = everything(folder->path),
                                   .device = "phone"};
        std::cout << "SEED=" << seed << ": " << options.edition << ", " << *options.language << std::endl;

        test::program(GetParam() == SetUp::New ? startNew : startSetUp);
        Cloud cloud;
        InHand device(options, cloud.server());
        device.start();
        device.settle();
        if (GetParam() == SetUp::Connected || GetParam() == SetUp::Maker) {
            cloud.connect(device);
            const Uuid other = meetPeople(cloud);
            device.advance(63'000);  // it looks for news each minute
            device.settle();
            shootBefore(device, seed, other);
        }
        RandomThumb thumb(device, seed);
        thumb.play(steps);
        if (std::getenv("SIGHTS")) std::cout << thumb.sights();
    }

    static std::string everything(const std::filesystem::path& folder) {
        Json settings;
        for (const char* file : {allServices, examples}) settings.update(Json::parse(std::ifstream(file)));
        const auto together = folder / "services.json";
        std::ofstream(together) << settings;
        return together;
    }
};

// SEEDS=100 STEPS=1000 ./test -R RandomThumb; SEED=17 begins with that one, SIGHTS=1 tells what it has met
TEST_P(ARandomThumb, FindsNothingWrong) {
    const unsigned first = setting("SEED", 1);
    for (unsigned seed = first; seed < first + setting("SEEDS", 2) && !HasFailure(); ++seed)
        live(seed, int(setting("STEPS", 60)));
}
INSTANTIATE_TEST_SUITE_P(Of, ARandomThumb,
                         testing::Values(SetUp::New, SetUp::Connected, SetUp::Old, SetUp::Maker),
                         [](const auto& test) { return nameOf(test.param); });

}  // namespace
