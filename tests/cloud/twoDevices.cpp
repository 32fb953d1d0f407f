/*
 * Plays out random lives of one archer's account on two or three simulated devices, against a
 * simulated cloud service behind an unreliable network. The fixture notes what must survive while
 * it shoots, corrects, deletes, hands over and crashes: each device's arrows with their labels,
 * deleted events, new names and uploaded practice arrows. One generator, seeded for each life,
 * drives the choices, the network faults and the handsets. A life copies one device's folder to
 * the others, joins them to the account, takes random turns, then calms the network and lets them
 * synchronise. Only then is each device compared with the service and with those notes.
 */
#include <gmock/gmock.h>

#include <array>
#include <random>

#include "base/Loop.h"
#include "base/text/numbers.h"
#include "base/time/Clock.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicDatabase.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/syncedTables.h"
#include "data/sync/uploadRow.h"
#include "data/sync/utilsCloudState.h"
#include "events/friends/answerInvitation.h"
#include "model/matches/utilsMatch.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "support/Cloud.h"
#include "support/TemporaryFolder.h"
#include "support/samples/matchInvitation.h"
#include "support/shooting.h"
#include "support/startSetUp.h"

namespace {

using Random = std::mt19937;

// The service, at the far end of a network that loses, doubles, delays, cuts and garbles what is sent.
class PoorNetwork {
public:
    PoorNetwork(Cloud& cloud, Random& random) : service_(cloud.server()), random_(random) {}

    test::Answer operator()(const sys::Request& request) {
        // Being down wins over being calm, and neither draws a number. Being down gives 0, so the
        // request fails before it reaches the service, and 99 falls past all the faults below.
        const auto chance = isDown ? 0 : isCalm ? 99 : random_() % 100;
        ++requests;
        // Requests made while the network is down count here as well, so the share can exceed the
        // 18 in 100 that the draw alone would give.
        spoiled += chance < 18;
        if (chance < 2) return {{.networkError = true}, 100};
        // From here on the service has acted on the request, whatever the device gets to see.
        // Faults from 2 upwards therefore test that a device can repeat a request which had
        // already succeeded.
        const test::Answer answer = service_(request);
        if (chance < 4) return {{.networkError = true}, 100};
        if (chance < 7) return service_(request);  // the request arrived twice
        if (chance < 13) return {*answer.reply, double(random_() % 20'000)};
        if (chance < 14) return {{.status = 502, .body = "<html>Bad gateway</html>"}};
        if (chance < 15) return {{.status = 200}};
        if (chance < 16) return {{.status = 200, .body = "<html>Log in to the network of this hotel</html>"}};
        if (chance < 17) return {{.status = 200, .body = R"({"status":"error","message":"Too many users"})"}};
        if (chance < 18) return {cut(*answer.reply), 20};
        return {*answer.reply, 20};
    }

    bool isCalm = false, isDown = false;
    int requests = 0, spoiled = 0;

private:
    sys::Reply cut(sys::Reply reply) {
        // The length is drawn from 0 up to and including the full size, so a body of 40 bytes may
        // come back empty, cut anywhere, or whole.
        reply.body.resize(random_() % (reply.body.size() + 1));
        return reply;
    }

    const test::Server service_;
    // A reference to the fixture's generator, so that network faults and the archer's choices come
    // from one sequence and a seed repeats both.
    Random& random_;
};

using Events = std::map<Uuid, std::map<Uuid, std::string>>;  // the values of their arrows

// One of the archer's devices, which is on from time to time, and what was shot on it.
struct Owned {
    std::string name;
    std::int64_t secondsLate = 0;  // its clock
    // Shared, because the list that fills the devices copies its elements, and each copy must
    // refer to the same folder.
    std::shared_ptr<TemporaryFolder> folder = std::make_shared<TemporaryFolder>();
    // What the final check expects, by event and then by arrow. An event stands under one device
    // at a time: takeOver moves it, shootInCommon and erase take it out.
    Events arrows{};
    bool isThrough = false;  // all of it has been uploaded
    bool isAway = false;     // it has left the account
};

// The members above the methods carry a life from one run of the app to the next, since a Handset
// exists only within turnOn.
struct TwoDevices : testing::Test {
    Random random;
    Cloud cloud;
    // Has to stay below the cloud and the generator, as members are built in this order and the
    // constructor calls cloud.server().
    PoorNetwork network{cloud, random};
    std::vector<Owned> devices;
    std::optional<standIn::Phone> friend_;
    std::string match;
    int kills = 0, departures = 0;
    std::set<Uuid> erased, common;      // events; both devices score in those of `common`
    std::map<Uuid, std::string> names;  // of the events that were renamed
    Uuid practice;                      // an event in which all devices shoot, with a signal or without
    std::set<Uuid> uploaded;            // its arrows that the service has had
    // The true time, shared by all devices. Each run derives its device's clock from it and moves
    // it on.
    std::int64_t now = 1'700'000'000;

    std::size_t roll(std::size_t sides) { return random() % sides; }

    // One run of the app; it ends when `use` is through, or when the app has asked for it.
    void turnOn(Owned& owned, const std::function<void(Handset&)>& use) {
        test::program(startSetUp);
        Handset device({.folder = owned.folder->path,
                        .epoch = now - owned.secondsLate,
                        .seed = random(),
                        .services = allServices,
                        .device = owned.name},
                       [this](const sys::Request& request) { return network(request); });
        // The service keeps the true time while the device's clock is off. A tablet late by
        // 31,536,000 seconds starts at 1,668,464,000 when the time is 1,700,000,000, and the
        // service is set that much ahead of it.
        cloud.secondsAhead = owned.secondsLate;
        device.start();
        pass(device, 1000);
        use(device);
        // Turns the device's clock back into true time, with ten seconds between two runs. It is
        // read while the handset still exists.
        now = Clock::epoch() + owned.secondsLate + 10;
    }

    // Lets time go by and then presses the first button of each alert until none is left or the
    // app has ended. Each answer takes another second, so more time may pass than was asked for.
    static void pass(Handset& device, double ms) {
        device.advance(ms);
        for (auto alert = device.alert(); alert && !device.ended(); alert = device.alert()) {
            device.answer(alert->buttons.front());
            device.advance(1000);
        }
    }

    // Scores an arrow in one of the device's own events, as the score card does.
    void shoot(Owned& owned) {
        // A device without events must start one, as anyOf cannot choose from an empty map.
        // Otherwise one time in ten brings a new event.
        const Uuid event = owned.arrows.empty() || roll(10) == 0 ? newEvent(owned) : anyOf(owned.arrows);
        const auto round = XLogicEvent::fetchEvent(event)->rounds().front();
        auto& arrows = owned.arrows[event];
        const auto isOver = [&] { return round->isComplete(); };
        const std::string label = std::to_string(1 + roll(10));
        // The first arrow of an event is always a new one. After that three in four are new while
        // the round is open, and the rest correct an arrow already shot, as does every call once
        // the round is complete.
        if (arrows.empty() || (roll(4) > 0 && !isOver())) {
            const auto end = shooting::openEnd(*round);
            // A device that comes back may open an end again, which has no date.
            if (end->haveArrowsBeenShot()) return end->setIsComplete(true);
            const auto shot = end->shoot(label);
            arrows[shot->uuid] = label;
            if (end->haveArrowsBeenShot()) end->setIsComplete(true);
            return;
        }
        const Uuid wrong = anyOf(arrows);
        // The expectation changes along with the entry: the same arrow keeps its identifier and
        // gets a new label, so the number of arrows stays as it was.
        shotIn(*round, wrong)->enter(arrows[wrong] = label);
    }

    // Searches all ends of the round and gives nullptr for an arrow that is not there. The callers
    // use the result at once, so they may ask only for arrows noted under an event that this
    // device holds.
    static Ptr<XLogicShot> shotIn(const XLogicRound& round, const Uuid& uuid) {
        for (const auto& set : round.endSets())
            for (const auto& end : set->ends())
                for (const auto& shot : end->shots())
                    if (shot->uuid == uuid) return shot;
        return nullptr;
    }

    // The archer corrects an event that this device holds. What it has heard of all others stays so.
    void renameOrTakeBack(Owned& owned) {
        // Without all rows from the service this device might correct an outdated copy, and the
        // expected result would no longer be certain.
        if (owned.isAway || owned.arrows.empty() || !hasAllScores()) return;
        const auto event = XLogicEvent::fetchEvent(anyOf(owned.arrows));
        auto& arrows = owned.arrows[event->uuid];
        if (!arrows.empty() && roll(2) == 0) {
            const Uuid wrong = anyOf(arrows);
            // The arrow loses its score and its place in the notes, so expectWhole counts neither
            // its points nor the arrow itself.
            shotIn(*event->rounds().front(), wrong)->recallShot();
            arrows.erase(wrong);
        } else {
            // The name is noted under the event and not under the device, so it is still expected
            // after another device has taken the event over.
            event->name = names[event->uuid] = "Evening " + std::to_string(random());
            event->save();
        }
    }

    static Uuid newEvent(Owned& owned) {
        const auto round = shooting::newRound("Vegas 300");
        // The lookup is made for its side effect: it notes the event with no arrows, so the event
        // must survive even if nothing is ever shot in it.
        owned.arrows[round->eventUUID];
        return round->eventUUID;
    }

    // Every entry is equally likely. The map must not be empty, as roll would then divide by zero.
    template <class Value>
    Uuid anyOf(const std::map<Uuid, Value>& known) {
        return std::next(known.begin(), std::ptrdiff_t(roll(known.size())))->first;
    }

    // Leaves a device with a single event alone. A deletion counts for the whole account only
    // while the device belongs to it; then no device may show the event at the end.
    void erase(Owned& owned) {
        if (owned.arrows.size() < 2) return;
        const Uuid event = anyOf(owned.arrows);
        XLogicEvent::fetchEvent(event)->deleteEvent(appScope(), [&](bool isGone) {
            EXPECT_TRUE(isGone);
            owned.arrows.erase(event);
            if (!owned.isAway) erased.insert(event);  // otherwise the account keeps it
        });
    }

    // One device takes over an event, whether or not it has the newest arrows of the other, and may delete a
    // round that the other is shooting. Nobody can foretell which arrows remain, but both must have the same.
    void shootInCommon(Owned& owned) {
        // At most one event in a life becomes common. It leaves the notes of its device, because
        // its arrows can no longer be predicted, and is from then on checked only for equal rows
        // and correct sums.
        if (common.empty() && !owned.arrows.empty()) {
            const Uuid event = anyOf(owned.arrows);
            common.insert(event);
            owned.arrows.erase(event);
        }
        for (const Uuid& uuid : common) {
            const auto event = XLogicEvent::fetchEventIfExists(uuid);
            // This device may not have heard of the event yet, or it may be gone.
            if (!event) continue;
            // An event locked to another device is claimed for this one before anything in it
            // changes. The other methods that score in shared events do the same.
            if (event->isLocked()) event->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
            if (event->rounds().empty() || roll(10) == 0) shooting::newRound("Vegas 300", {}, event);
            const auto round = event->rounds()[roll(event->rounds().size())];
            if (roll(10) == 0)
                event->deleteRound(appScope(), *round, [](bool isGone) { EXPECT_TRUE(isGone); });
            else if (!round->isComplete())
                shootEnd(*shooting::openEnd(*round));
        }
    }

    // A device without a signal does not know what another has shot in the same end. A finished end gives up
    // its empty places.
    void practise() {
        const auto event = XLogicEvent::fetchEvent(practice);
        if (event->isLocked()) event->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
        const auto set = event->rounds().front()->endSets().front();
        // Another device may have sent that it has finished an end, and not the next one yet.
        const auto current = set->currentEnd(), end = current ? current : set->addEnd();
        end->beginScoring();
        // Tries none to three arrows, and shoots only while the end is open and has a free place.
        for (std::size_t arrows = roll(4); arrows > 0; --arrows)
            if (!end->isComplete && end->shotsTakenCount() < std::ssize(end->shots()))
                end->shoot(std::to_string(1 + roll(10)));
        // Without a signal the end is always finished, with one it is finished one time in three.
        // That makes it likely that two devices fill or close the same end without knowing of each
        // other.
        if (end->isComplete || (!network.isDown && roll(3) > 0)) return;
        end->setIsComplete(true);
        set->addEnd();
    }

    // Called only when no change is waiting to be sent, so the scored practice arrows on this
    // device have reached the service. From then on expectInStep demands them on every device. The
    // table name is quoted because END is a word of SQL.
    void noteUploadedPractice() {
        const auto arrows = db().all<Uuid>(R"(SELECT shot.uuid FROM shot JOIN "end" ON "end".uuid=endUUID
            JOIN endSet ON endSet.uuid=setUUID JOIN round ON round.uuid=roundUUID
            WHERE eventUUID=:event AND shot.score IS NOT NULL)",
                                           {{"event", practice}});
        uploaded.insert(arrows.begin(), arrows.end());
    }

    // Fills whatever places are left and then closes the end. With three places and one arrow
    // already shot, it adds the 10 and the 9 and skips the 8.
    static void shootEnd(XLogicEnd& end) {
        for (const char* label : {"10", "9", "8"})
            if (!end.haveArrowsBeenShot()) end.shoot(label);
        end.setIsComplete(true);
    }

    // Perhaps before the deletion is sent.
    void leave(Owned& owned, Handset& device) {
        erase(owned);
        pass(device, double(roll(6000)));
        // Set before the app is told to disconnect, so what is done on this device afterwards
        // counts as done outside the account.
        owned.isAway = true;
        ++departures;
        cloudClient().disconnect();
        for (int minutes = 0; minutes < 10 && !device.ended(); ++minutes) pass(device, 60'000);
        EXPECT_TRUE(device.ended()) << owned.name;
    }

    // The archer goes on with an event of another device, once this one has got all there is.
    void takeOver(Owned& owned) {
        // Both sides must be up to date: the other device has sent everything in its last use, and
        // this one has received it. Otherwise arrows that are noted for the event could be missing
        // here.
        Owned& other = devices[roll(devices.size())];
        if (&owned == &other || owned.isAway || other.isAway || !other.isThrough || other.arrows.empty() ||
            !hasAllScores())
            return;
        const Uuid event = anyOf(other.arrows);
        XLogicEvent::fetchEvent(event)->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
        // Moves the notes as well, so the other device no longer picks this event to shoot in,
        // correct or delete.
        owned.arrows.insert(other.arrows.extract(event));
    }

    // Compares the time of each undeleted record on the service with the time this device has
    // stored for it. A row that is missing here yields no value, which differs from any time, so
    // it counts as not received.
    bool hasAllScores() {
        for (const char* table : {"event", "round", "endSet", "end", "shot"})
            for (const auto& [uuid, record] : cloud.service.tables[table])
                if (!record.isDeleted &&
                    db().first<std::int64_t>(
                        "SELECT serverUpdateSeconds FROM \"" + std::string(table) + "\" WHERE uuid=:uuid",
                        {{"uuid", uuid}}) != record.seconds())
                    return false;
        return true;
    }

    // A friend asks the archer to a match whenever she is not in it. She joins and leaves it on any device.
    void shootWithFriend(Owned& owned, Handset& device) {
        if (owned.isAway) return;
        friend_->get("inviteArcherToMatch/" + match + '/' + friends::myself());
        // Events from the service are set to come 90 seconds late, so the invitation may still be
        // under way when she joins or goes on.
        pass(device, double(roll(90'000)));
        if (device.ended()) return;
        const Uuid uuid = *Uuid::parse(match);
        const auto round = utilsMatch::ownRoundOf(uuid);
        if (!round) {
            utilsMatch::join(appScope(), {.archerUUID = db().currentUserUUID, .matchUUID = uuid});
            return pass(device, double(roll(90'000)));
        }
        const auto event = round->event();
        if (event->isLocked()) event->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
        if (roll(3) == 0)
            event->deleteEvent(appScope(), [](bool) {});
        else if (!round->isComplete())
            shootEnd(*shooting::openEnd(*round));
    }

    // One use of the app. Half of them end with a crash, after which only what is on disk is left.
    void use(Owned& owned) {
        const TemporaryFolder crash;
        const bool isKilled = roll(2) == 0;
        // If the signal is missing, it is missing while the app starts and during the practice,
        // and returns before anything else is done.
        network.isDown = roll(2) == 0;
        turnOn(owned, [&](Handset& device) {
            practise();
            network.isDown = false;
            pass(device, double(roll(20'000)));
            takeOver(owned);
            for (std::size_t steps = 5 + roll(30); steps > 0 && !device.ended(); --steps) {
                // Of 20 numbers, 7 to 14 shoot an arrow unless the app is busy, 3 to 6 correct an
                // event, and 18 and 19 go to the match. Leaving needs a 17 and a further throw of
                // one in two, so it comes up once in 40 steps. The remaining numbers only let time
                // pass.
                const std::size_t what = roll(20);
                if (what == 0) {
                    device.suspend();
                    device.resume();
                } else if (what == 1) {
                    erase(owned);
                } else if (what == 2) {
                    shootInCommon(owned);
                } else if (what == 17 && !owned.isAway && roll(2) == 0) {
                    leave(owned, device);
                } else if (what > 2 && what < 7) {
                    renameOrTakeBack(owned);
                } else if (what > 17) {
                    shootWithFriend(owned, device);
                } else if (what < 15 && !device.where().isBusy) {
                    shoot(owned);
                }
                pass(device, double(roll(15'000)));
            }
            if (roll(2) == 0) pass(device, 120'000);  // the device is left alone
            // Holds only for the end of this use; takeOver on another device relies on it later.
            owned.isThrough = !device.ended() && !owned.isAway && changeLog().getPendingRecordCount() == 0;
            if (owned.isThrough) noteUploadedPractice();
            // Copied while the app is still running, so that whatever it writes when it closes is
            // missing from the copy. Once it is closed, this copy replaces the folder.
            if (isKilled) copy(owned.folder->path, crash.path);
        });
        if (isKilled) copy(crash.path, owned.folder->path);
        kills += isKilled;
    }

    // Clears the target first: files that the source no longer has must not survive there, and
    // without an option to overwrite, the copy would fail on files that exist.
    static void copy(const std::filesystem::path& from, const std::filesystem::path& to) {
        std::filesystem::remove_all(to);
        std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
    }

    // The first synchronisation ends with a restart, unless the service's last reply was lost.
    void join(Owned& owned) {
        turnOn(owned, [&](Handset& device) {
            cloud.join();
            const auto isInStep = [&] {
                return device.ended() || utilsCloudState::getCloudDeviceState() == "AUTHORING";
            };
            // Waits for up to 200 minutes of the device's time, as the network may spoil many
            // requests before the first synchronisation is through.
            for (int minutes = 0; minutes < 200 && !isInStep(); ++minutes) pass(device, 60'000);
            EXPECT_TRUE(isInStep()) << owned.name;
        });
        owned.isAway = false;
    }

    // Must run within turnOn, as it reads the database of the running device. It checks the notes
    // of all devices against this one, so arrows shot elsewhere have to be here too.
    void expectInStep(const Owned& owned) {
        EXPECT_EQ(changeLog().getPendingRecordCount(), 0) << owned.name;
        for (const data::SyncedTable& table : tablesToSync()) {
            const std::string name(table.tableName);
            std::set<std::string> kept, here;
            // Records of other owners are left out. A record without an owner counts as the
            // archer's own.
            for (const auto& [uuid, record] : cloud.service.tables[name])
                if (!record.isDeleted &&
                    record.columns.value("ownerUUID", friends::myself()) == friends::myself())
                    kept.insert(uuid);
            for (const Uuid& uuid :
                 db().all<Uuid>("SELECT uuid FROM \"" + name + "\" WHERE " + std::string(table.where),
                                {{"user", db().currentUserUUID}})) {
                here.insert(std::string(uuid.text()));
                expectSame(name, uuid);
            }
            EXPECT_EQ(here, kept) << owned.name << ' ' << name;
        }
        for (const Owned& each : devices)
            for (const auto& [event, arrows] : each.arrows) expectWhole(event, arrows);
        for (const Uuid& event : erased)
            EXPECT_FALSE(XLogicEvent::fetchEventIfExists(event)) << "a deleted event is back";
        for (const Uuid& event : db().all<Uuid>("SELECT uuid FROM event")) expectSums(event);
        for (const Uuid& arrow : uploaded)
            EXPECT_TRUE(db().first<int>("SELECT score FROM shot WHERE uuid=:arrow", {{"arrow", arrow}}))
                << owned.name << ": an arrow of the practice session is lost";
    }

    // Recounts the shots and compares them with the totals kept in the event, which also covers
    // the common event and the match. Shots without a score are not counted, and an event without
    // shots sums to 0 instead of null.
    static void expectSums(const Uuid& uuid) {
        Query arrows(R"(SELECT count(shot.score), coalesce(sum(shot.score), 0) FROM shot
                        JOIN "end" ON "end".uuid=endUUID JOIN endSet ON endSet.uuid=setUUID
                        JOIN round ON round.uuid=roundUUID WHERE eventUUID=:event)",
                     {{"event", uuid}});
        int count = 0, sum = 0;
        ASSERT_TRUE(arrows.next(count, sum));
        const auto event = XLogicEvent::fetchEvent(uuid);
        EXPECT_EQ(event->totals.shotsTaken, count);
        EXPECT_EQ(event->totals.score, sum);
    }

    void expectSame(const std::string& table, const Uuid& uuid) {
        const auto known = cloud.service.tables[table].find(std::string(uuid.text()));
        // A row that the service lacks is reported by the comparison of identifiers in
        // expectInStep, so there is nothing to compare here.
        if (known == cloud.service.tables[table].end()) return;
        Json row = data::uploadRow(table, uuid, data::WithFiles::FirstTime), kept = known->second.columns;
        if (table == "event" || table == "round" || table == "endSet")  // each device adds up for itself
            for (const char* sum : {"score", "maxScore", "shotsTaken", "maxShots", "hitCount", "xCount"})
                row.erase(sum), kept.erase(sum);
        // Drops empty members on both sides, so that a value sent as empty equals one that was not
        // sent. Both are copies, and the service's record stays as it is.
        for (Json* each : {&row, &kept})
            for (auto member = each->begin(); member != each->end();)
                member = *member == "NULL" || *member == "" ? each->erase(member) : std::next(member);
        EXPECT_EQ(row, kept) << table;
    }

    // Demands exactly the noted arrows: with the labels 7 and 10 the event must have two shots and
    // a score of 17. Labels have to be plain numbers, as std::stoi throws on letters.
    void expectWhole(const Uuid& event, const std::map<Uuid, std::string>& arrows) {
        const auto known = XLogicEvent::fetchEventIfExists(event);
        ASSERT_TRUE(known) << "an event is lost";
        int score = 0;
        for (const auto& [arrow, label] : arrows) {
            EXPECT_EQ(
                db().first<std::string>("SELECT scoreString FROM shot WHERE uuid=:uuid", {{"uuid", arrow}}),
                label);
            score += std::stoi(label);
        }
        EXPECT_EQ(known->totals.score, score);
        EXPECT_EQ(known->totals.shotsTaken, int(arrows.size()));
        if (const auto name = names.find(event); name != names.end()) {
            EXPECT_EQ(known->name, name->second);
        }
    }

    void live(unsigned seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        random.seed(seed);
        constexpr std::int64_t year = 365 * 86'400;
        // The seed also sets the cast. Seed 1 has a tablet a year late, seed 2 one a year ahead,
        // seed 3 one on time. Seed 4 is late again and, being divisible by four, brings a third
        // device.
        devices = {{"phone"}, {"tablet", std::array{std::int64_t(), year, -year}[seed % 3]}};
        if (seed % 4 == 0) devices.push_back({"old phone"});
        turnOn(devices[0], [&](Handset&) {
            newEvent(devices[0]);
            practice = shooting::newPractice()->eventUUID;
            practise();
        });
        // Copied after the first run has closed and before any device joins, so all of them start
        // with the same archer, first event and practice session.
        for (std::size_t other = 1; other < devices.size(); ++other)  // the same archer
            copy(devices[0].folder->path, devices[other].folder->path);
        for (Owned& owned : devices) join(owned);
        // The friend of an earlier life belongs to a service that has been replaced, so she is
        // made anew. The run is repeated if the app ends before she can be.
        for (friend_.reset(); !friend_;)
            turnOn(devices[0], [&](Handset& device) {
                if (device.ended()) return;  // it has heard only now that it is in step
                friend_.emplace(friends::befriend(cloud, "zoe"));
                match = friends::invite(*friend_, "Sunday Vegas");
            });
        // Gives three turns for each device on average, six for two and nine for three. A device
        // outside the account rejoins half the time and is otherwise used as it is.
        for (std::size_t turn = 0; turn < 3 * devices.size() && !HasFailure(); ++turn) {
            Owned& owned = devices[roll(devices.size())];
            if (owned.isAway && roll(2)) join(owned);
            use(owned);
        }
        network.isCalm = true;
        for (Owned& owned : devices)
            if (owned.isAway) join(owned);
        // One pass is not enough: what the last device sends reaches the first only when that is
        // turned on again.
        const auto letThemMeet = [this] {
            for (int times = 0; times < 2; ++times)
                for (Owned& owned : devices) turnOn(owned, [](Handset& device) { pass(device, 300'000); });
        };
        letThemMeet();
        const auto [joined, arrows] = joinOnceMore(devices[roll(devices.size())]);
        letThemMeet();
        for (Owned& owned : devices)
            turnOn(owned, [&](Handset&) {
                expectInStep(owned);
                const auto round = XLogicRound::fetchRoundIfExists(joined);
                ASSERT_TRUE(round) << "the round of the match is lost";
                EXPECT_EQ(round->totals.shotsTaken, arrows);
            });
    }

    // Works on a calm network and ensures that the match has a round at the end, even if she had
    // left it. If the round is not complete, one more end is finished in it, and the other devices
    // must then receive the same number of arrows.
    std::pair<Uuid, int> joinOnceMore(Owned& owned) {  // the round, and how many arrows are shot in it
        std::pair<Uuid, int> joined;
        turnOn(owned, [&](Handset& device) {
            const Uuid uuid = *Uuid::parse(match);
            if (!utilsMatch::ownRoundOf(uuid)) {
                friend_->get("inviteArcherToMatch/" + match + '/' + friends::myself());
                pass(device, 70'000);
                // Another device may hold the event of the match, even where its round is gone.
                const auto event = XLogicEvent::fetchEventContainingMatch(uuid);
                if (event && event->isLocked()) event->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
                utilsMatch::join(appScope(), {.archerUUID = db().currentUserUUID, .matchUUID = uuid});
                pass(device, 10'000);
            }
            const auto round = utilsMatch::ownRoundOf(uuid);
            ASSERT_TRUE(round) << "she cannot join";
            const auto event = round->event();
            if (event->isLocked()) event->setDeviceLock(utilsCloudState::getCloudDeviceUUID());
            if (!round->isComplete()) shootEnd(*shooting::openEnd(*round));
            // Read after the end has been shot, so that its arrows are included. If joining
            // failed, the assertion above leaves the lambda and an empty identifier is returned.
            joined = {round->uuid, round->totals.shotsTaken};
        });
        return joined;
    }

    // Counts scored arrows on the service, for the summary only; the checks do not depend on it.
    std::int64_t arrows() {
        return std::ranges::count_if(cloud.service.tables["shot"], [](const auto& shot) {
            return !shot.second.isDeleted && shot.second.columns.value("score", Json()).is_number();
        });
    }
};

unsigned setting(const char* name, unsigned otherwise) {
    const char* value = std::getenv(name);
    return value ? unsigned(wholeIn(value).value()) : otherwise;
}

// SEEDS=300 ./test -R TwoDevices; SEED=17 begins with that one
TEST_F(TwoDevices, NeverLoseAnArrow) {
    const unsigned first = setting("SEED", 1);
    std::int64_t lives = 0, kept = 0;
    // Without settings the seeds are 1, 2 and 3; with SEED=17 alone they are 17, 18 and 19. The
    // first failure ends the series, and its trace names the seed to repeat.
    for (unsigned seed = first; seed < first + setting("SEEDS", 3) && !HasFailure(); ++seed) {
        // Each life needs an empty service and empty notes, or events of the previous life would
        // be expected again. The counters for the summary, and the time, run on through all lives.
        cloud.service = {.eventsAreLateByMs = 90'000};
        erased = common = {};
        names = {};
        uploaded = {};
        network.isCalm = false;
        live(seed);
        ++lives;
        kept += arrows();
    }
    std::cout << lives << " lives: " << kept << " arrows, " << network.requests << " requests, of them "
              << network.spoiled << " spoiled, " << kills << " kills, " << departures << " departures\n";
}

}  // namespace
