/*
 * Feeds damaged replies to a running app and checks that it survives them. For each of five seeds
 * a fresh device meets an emptied cloud, honest while the test connects it. After that about one
 * reply in three is spoilt, while arrows are shot, another user pushes relations and alerts are
 * answered. The database must stay sound.
 */
#include <random>

#include "data/XLogicDatabase.h"
#include "support/Cloud.h"
#include "support/OnScreen.h"
#include "support/shooting.h"

namespace {

// Changes or removes one value of the reply.
void spoil(Json& reply, std::mt19937& random) {
    // Walks down from the root. The first step is always taken and each further one with a chance
    // of three in four, so a single value or a whole branch may be hit.
    Json* at = &reply;
    while (at->is_structured() && !at->empty() && (at == &reply || random() % 4 > 0))
        at = &*std::next(at->begin(), std::ptrdiff_t(random() % at->size()));
    static const Json strange[] = {nullptr,
                                   true,
                                   -1,
                                   1e300,
                                   std::numeric_limits<std::int64_t>::max(),
                                   "",
                                   "NULL",
                                   "sqlite_master",
                                   std::string(70'000, '%'),
                                   Json::array(),
                                   Json::object(),
                                   {1, "2"},
                                   {{"uuid", 3}}};
    *at = strange[random() % std::size(strange)];
}

struct StrangeReplies : testing::Test {
    std::mt19937 random;
    Cloud cloud;
    bool isStrange = false;

    test::Answer answer(const sys::Request& request) {
        test::Answer answer = cloud.server()(request);
        if (!isStrange || random() % 3 > 0) return answer;
        // With false as its last argument, parse does not throw. A body that is no JSON object
        // goes out unchanged.
        Json reply = Json::parse(answer.reply->body, nullptr, false);
        if (!reply.is_object()) return answer;
        spoil(reply, random);
        answer.reply->body = reply.dump();
        return answer;
    }

    // An answer can bring up the next alert or end the app, so both are checked again after each
    // one.
    static void pass(Handset& device, double ms) {
        device.advance(ms);
        while (!device.ended() && device.alert()) {
            device.answer(device.alert()->buttons.front());
            device.advance(1000);
        }
    }
};

}  // namespace

// The fixture counts each fatal error report as a failure.
TEST_F(StrangeReplies, NeverEndTheApp) {
    for (unsigned seed = 1; seed <= 5; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        random.seed(seed);
        // The replies have to be honest here, or the device might never get into an account.
        cloud.service = {};
        isStrange = false;
        OnScreen device({.seed = seed, .services = allServices},
                        [this](const sys::Request& request) { return answer(request); });
        // Odd seeds begin with a connected device, even ones in the middle of joining.
        seed % 2 ? cloud.connect(device) : cloud.join();
        isStrange = true;
        standIn::Phone other = cloud.phone("bea");
        const std::string own(db().currentUserUUID.text());
        other.get("frindUserRequest/" + own);
        for (int step = 0; step < 40 && !device.ended(); ++step) {
            if (!device.where().isBusy) shooting::shoot(*shooting::newRound("Vegas 300"), "X 9 8");
            other.push("relation", {{"uuid", standIn::rowId(step)},
                                    {"requesterUUID", other.user},
                                    {"receiverUUID", own},
                                    {"status", "REQUESTED"},
                                    {"type", "ARCHER_ARCHER"}});
            pass(device, 20'000);
        }
        // The app may have ended and closed its database by now.
        if (db().isOpen()) {
            EXPECT_EQ(db().first<std::string>("PRAGMA integrity_check"), "ok");
        }
    }
}
