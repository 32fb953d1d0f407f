/*
 * Disconnects in one of two ways: begin() tries to tell the service and then goes on locally,
 * beginForgotten() starts locally at once. Both commit the Disconnecting state before they rebuild
 * the reports, and set Disconnected only after that. Only begin() leads to finish(), which calls
 * the waiting callers and asks for a restart. The object must be owned by a shared_ptr before
 * either is called, because both use shared_from_this().
 */
#include "cloud/inside/Disconnection.h"

#include "base/Notices.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
#include "data/purges.h"
#include "data/sql/Transaction.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/utilsCloudState.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"

using namespace utilsCloudState;

namespace cloud {

namespace {

constexpr double coverStaysMs = 500;

}  // namespace

Disconnection::Disconnection() : cover_(std::make_shared<Cover>(tr("disconnectingFromQELCloud"))) {}

// Several callers can share one disconnection; the message appears if at least one of them wants
// it.
void Disconnection::addCaller(std::function<void()> done, bool showMessage) {
    if (done) done_.push_back(std::move(done));
    showsMessage_ |= showMessage;
}

void Disconnection::begin() {
    // Must be read before disconnectLocally() sets this very state.
    hasLeftBefore_ = isDeviceDisconnecting();
    const auto goOn = [self = shared_from_this()] {
        self->scope_.afterOpen(0, [self] { self->disconnectLocally(); });
    };
    if (!hasService() || cloudClient().whyNoKeys()) return goOn();
    // Success, failure, refusal and a request that was not sent all lead to goOn, so an
    // unreachable service cannot hold up the local part.
    const bool isSent = utilsCloud::disconnectDevice({scope_,
                                                      {.ok = [goOn](const Json&) { goOn(); },
                                                       .failed =
                                                           [goOn](const Json*) {
                                                               goOn();
                                                               return false;
                                                           },
                                                       .unauthorized = goOn}});
    if (!isSent) goOn();
}

void Disconnection::disconnectLocally() {
    Transaction transaction;
    cloudClient().stopCloud();
    setCloudDeviceState(cloudDeviceState_Disconnecting);
    setCloudDeviceRole(cloudDeviceRole_VOID);
    clearCloudStateFromDB();
    transaction.commit();
    // A bare `this` is enough, because the callback in rebuildReports() that calls it also holds
    // self.
    rebuildReports([this] { finish(); });
}

// If the app ends in between, this state makes its next start disconnect again.
void Disconnection::beginForgotten() {
    Transaction transaction;
    changeLog().stopSynchronization();
    setCloudDeviceState(cloudDeviceState_Disconnecting);
    setCloudDeviceRole(cloudDeviceRole_TBD);
    transaction.commit();
    rebuildReports([] { setCloudDeviceState(cloudDeviceState_Disconnected); });
}

void Disconnection::rebuildReports(std::function<void()> then) {
    const auto self = shared_from_this();
    // Rows from before the account may be left, if the first synchronisation was never confirmed.
    purgeAnalysisData();
    // The bar must exist before the rebuild starts, since each step reports its shots to
    // progress().
    cover_->count("recordsToUpdate", XLogicShot::countShotsWithScore());
    XLogicEvent::restoreAnalysisData(
        scope_, [self](int shots) { self->cover_->progress().incrementProgress(shots); },
        [self, then = std::move(then)] { then(); });
}

void Disconnection::finish() {
    setCloudDeviceState(cloudDeviceState_Disconnected);
    // The list is emptied first, so a callback that adds another caller does not change the vector
    // being looped over.
    for (const auto& done : std::exchange(done_, {})) done();
    // The empty callback does nothing but own the cover, which therefore stays for 500 ms even if
    // this object goes.
    appScope().after(coverStaysMs, [cover = cover_] {});
    if (showsMessage_) notices().transientWarning(tr("utilsCloud_disconnectedFromCloud"), 3000, true);
    const std::string why = hasLeftBefore_ ? tr("utilsCloud_noLongerInAccount") + "\n\n" : "";
    // Uses the scope of the app, because the question must outlast this object and its own scope.
    notices().ask(appScope(), tr("warning"), why + tr("overlayCloudAccount_restartRequired"), {tr("ok")},
                  [](int) { notices().doExitApp(); });
}

}  // namespace cloud
