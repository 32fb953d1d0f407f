#include "cloud/sync/inside/Pull.h"

#include <algorithm>

#include "base/Notices.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "data/XLogicSyslog.h"
#include "data/sql/Transaction.h"
#include "data/sync/ServerLink.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/serverDeletions.h"
#include "data/sync/serverRecords.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/events/XLogicEvent.h"

namespace cloud {

namespace {

constexpr double untilPushedMs = 100;
constexpr int writtenAtOnce = 50;  // few, so that the screen keeps responding
constexpr char insertOrUpdate[] = "PULL_FROM_SERVER", erase[] = "DELETE_FROM_DEVICE";

bool take(const Json& change) {  // false: it is refused
    const std::string table = member<std::string>(change, "tableName").value_or("");
    const std::string action = member<std::string>(change, "action").value_or("");
    if (action == erase) return deleteRecord(table, member<std::string>(change, "recordUUID").value_or(""));
    if (action == insertOrUpdate) return storeUnlessOurs(table, member<Json>(change, "obj").value_or(Json()));
    // A newer service may send actions that this version does not know. They are skipped.
    XLogicSyslog::warnOnce("Unexpected Action during Sync: " + action.substr(0, 40));
    return true;
}

bool hasPicture(const Json& change) {
    return member<std::string>(change, "action") == insertOrUpdate &&
           member<std::string>(change, "tableName") == "media";
}

}  // namespace

const char* whyNoPull(const char* unavailable) {
    if (!server().isAvailable()) return unavailable;
    if (utilsCloudState::isDeviceDisconnected()) return "utilsCloud_notConnected";
    if (!utilsCloudState::isActiveMaster()) return "utilsCloud_notProperState";
    return nullptr;
}

void Pull::add(Pulled caller) {
    callers_.push_back(std::move(caller));
    hasNewCaller_ = true;
}

// A push and a pull must not overlap: if the service accepted a push after this device has acknowledged
// another version of the same row, the two would differ for good. So this waits for the present push, and the
// next one waits for the pull.
void Pull::start() {
    if (changeLog().isPushUnderWay())
        return void(scope_.after(untilPushedMs, [this] { attempt([this] { start(); }); }));
    hasNewCaller_ = false;
    if (!ask(countRecordsToPull, {}, [this](const Json& reply) { counted(reply); })) end();
}

void Pull::failed(const Json*) {
    finish(&Pulled::error);
}

void Pull::counted(const Json& reply) {
    const auto waiting = member<int>(reply, "recordsToSync");
    if (!waiting || *waiting < 0) throw BadReply{"The reply to countRecordsToPull has no recordsToSync"};
    if (*waiting == 0) return hasNewCaller_ ? start() : finish(&Pulled::noChanges);
    askForBatch();
}

void Pull::askForBatch() {
    if (const char* why = whyNoPull("sync_cloudNotAvaiable")) {
        finish(&Pulled::notAvailable);
        return notices().transientWarning(tr(why), 3000, true);
    }
    hasNewCaller_ = false;
    if (!ask({.path = "secure/pullChangeRecords",
              .isPost = true,
              .flashesDownload = false,
              .isBackground = true},
             {.body = jsonText(taken_)}, [this](const Json& reply) { received(reply); }))
        finish(&Pulled::notAvailable);
}

void Pull::received(const Json& reply) {
    batch_ = member<Json>(reply, "changeList").value_or(Json());
    if (!batch_.is_array()) throw BadReply{"The reply to pullChangeRecords has no changeList"};
    written_ = 0;
    taken_ = Json::array();
    if (!batch_.empty()) {
        for (const Json& change : batch_)
            if (!member<Json>(change, "id")) throw BadReply{"A change of the service has no id"};
        return writeSome();
    }
    if (utilsCloudState::standing() != utilsCloudState::Standing::InStep)
        throw BadReply{"We should not be calling this unless we are authoring"};
    // A caller that joined late may wait for newer changes.
    hasNewCaller_ ? askForBatch() : finish(&Pulled::changes);
}

void Pull::writeSome() {
    const Hold noting = data::noteEvents(touched_);
    LostArrows lost = lost_;
    Transaction transaction;
    const std::size_t end = std::min(batch_.size(), written_ + writtenAtOnce);
    for (bool isLast = false; written_ < end && !isLast; ++written_) {
        const Json& change = batch_[written_];
        isLast = hasPicture(change);  // making its icon takes long enough
        if (member<std::string>(change, "action") == erase)
            if (const auto uuid = uuidIn(change, "recordUUID"))
                lost.note(member<std::string>(change, "tableName").value_or(""), *uuid);
        if (!take(change)) countRefusals(1);
        taken_.push_back(change["id"]);
    }
    // Totals are updated before the batch is acknowledged: if that fails, the batch comes again.
    if (written_ == batch_.size()) XLogicEvent::recomputeTotals(std::exchange(touched_, {}));
    transaction.commit();
    lost_ = std::move(lost);

    if (written_ == batch_.size()) return askForBatch();
    scope_.after(0, [this] { attempt([this] { writeSome(); }); });
}

void Pull::finish(std::function<void()> Pulled::*ending) {
    if (ending == &Pulled::changes || ending == &Pulled::noChanges) deleteOrphans();
    const auto callers = std::exchange(callers_, {});
    end();
    for (const Pulled& caller : callers) {
        if (const auto& action = caller.*ending)
            action();
        else if (ending == &Pulled::noChanges)
            notices().transientWarning(tr("sync_alreadyInSync"));
    }
    reportRefusals();
    if (const std::string text = lost_.text(); !text.empty()) notices().transientWarning(text, 8000, true);
}

}  // namespace cloud
