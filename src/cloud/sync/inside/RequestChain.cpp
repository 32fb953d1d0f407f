/*
 * Sends service requests one after another: ask() sends one, and attempt() runs its handler on the
 * reply, which may ask again. A failed request or a handler that throws leads to failed(), which
 * by default calls end(). After end(), ask() sends nothing more. Incoming records are weighed
 * against local changes by storeUnlessOurs().
 */
#include "cloud/sync/inside/RequestChain.h"

#include <nlohmann/json.hpp>

#include "app/UtilsSplashScreen.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "base/uuidIn.h"
#include "cloud/UtilsCloud.h"
#include "data/XLogicSyslog.h"
#include "data/signals.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/conflicts.h"
#include "data/sync/serverRecords.h"
#include "data/sync/utilsCloudState.h"

namespace cloud {

bool storeUnlessOurs(std::string_view table, const Json& record) {
    using data::Winner;
    const auto uuid = uuidIn(record, "uuid");
    // Without a uuid the winner is Theirs, so the later *uuid is reached only when there is one.
    const Winner winner = uuid ? data::winnerOf(table, *uuid, record) : Winner::Theirs;
    // Keeping the local row is no refusal, so Pull does not count it as one.
    if (winner == Winner::Ours) return true;
    if (!insertOrUpdateRecord(table, record)) return false;
    if (winner == Winner::Theirs) return true;
    changeLog().forgetRecord(table, *uuid);
    notices().transientWarning(tr("xlChangeLog_outOfSyncWarning"), 4000, true);
    return true;
}

RequestChain::RequestChain() : ending_(cloudClient().untilStopped().atEnd([this] { end(); })) {
    deviceStateSet.connect(scope_, [this](const std::string&) {
        if (utilsCloudState::isDeviceDisconnected() || utilsCloudState::isDeviceDisconnecting()) end();
    });
}

RequestChain::~RequestChain() {
    end();
}

bool RequestChain::ask(const Request& request, const Payload& payload,
                       std::function<void(const Json&)> take) {
    // false would make Pull::askForBatch() finish a chain that has already ended.
    if (isOver_) return true;
    return send(request, payload,
                {scope_,
                 {.ok = [this, take = std::move(take)](const Json& reply) { attempt([&] { take(reply); }); },
                  .failed =
                      [this](const Json* refusal) {
                          const auto self = shared_from_this();
                          failed(refusal);
                          return false;
                      }}});
}

void RequestChain::attempt(const std::function<void()>& step) {
    // The chain must be owned by a shared_ptr. This reference keeps it alive if the step or
    // failed() drops the last other one.
    const auto self = shared_from_this();
    try {
        step();
    } catch (const BadReply& fault) {
        failed(nullptr);
        notices().transientWarning(tr("cloudSync_senseless"), 3000, true);
        XLogicSyslog::error(fault.text);
    } catch (...) {
        failed(nullptr);
        throw;
    }
}

void RequestChain::failed(const Json*) {
    end();
}

void RequestChain::cover(const std::string& text, const std::string& progressKey, int maxValue) {
    cover_.emplace(text, true).count(progressKey, maxValue);
}

void RequestChain::say(const std::string& text) {
    // Saying "A", "A", "B" sets the splash text twice.
    if (std::exchange(said_, text) != text) splash().setTextMessage(text, true);
}

bool RequestChain::reportRefusals() const {
    if (refusals_ > 0) notices().transientWarning(tr("cloudSync_incomplete"), 3000, true);
    return refusals_ > 0;
}

void RequestChain::end() {
    // Set first, so that whatever clearing the scope runs can send no new request.
    isOver_ = true;
    scope_.clear();
    cover_.reset();
}

}  // namespace cloud
