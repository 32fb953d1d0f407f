/*
 * Starts and stops the work with the cloud service and decides what this device does there. The
 * opened database or the secrets start the availability listener; whenever the service becomes
 * available, the device is validated, its role and state are stored, and they lead to a first
 * synchronisation, to the exchange of changes or to a question. The timers and requests of these
 * steps belong to `untilStopped_`, so `stopCloud` ends them together. What may disturb the archer
 * goes through `whenArcherIsFree`, which holds one step at a time.
 */
#include "cloud/UtilsCloud.h"

#include <nlohmann/json.hpp>

#include "app/Navigation.h"
#include "app/routes/matches.h"
#include "app/routes/scoring.h"
#include "base/Machine.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/log.h"
#include "base/tr.h"
#include "cloud/XDisplayCloudStatus.h"
#include "cloud/inside/Disconnection.h"
#include "cloud/inside/ServerLink.h"
#include "cloud/operations.h"
#include "data/XLogicSyslog.h"
#include "data/signals.h"
#include "data/sync/XLogicChangeLog.h"
#include "data/sync/utilsCloudState.h"

using namespace utilsCloudState;
using cloud::Disconnection;

namespace {

constexpr double startMs = 500, validateAgainMs = 10'000, isFreeAgainMs = 1000;

bool isArcherFree() {
    const std::string_view scene = nav().currentScene();
    return scene != route::SceneEditEnd::name && scene != route::SceneScoreArchers::name &&
           !nav().hasUnsavedWork();
}

}  // namespace

UtilsCloud::UtilsCloud() : link_(cloud::serverLink()) {
    setPullCheckFrequencyDefault();
    server(link_.get());
    // The timer belongs to `untilStopped_`, so a database that closes within this half second
    // cancels the start.
    databaseOpened.connect(scope_, [this] { untilStopped_.after(startMs, [this] { startCloud(); }); });
    secretsRead.connect(scope_, [this] {
        if (!db().isOpen()) return;
        moveCloudCredentialsToStore();
        startCloud();
    });
    databaseClosing.connect(scope_, [this] {
        // The next start of the app continues the disconnection.
        if (!disconnection_.expired()) setCloudDeviceState(cloudDeviceState_Disconnecting);
        stopCloud();
    });
}

UtilsCloud::~UtilsCloud() {
    // The link dies with the members of this object, after this body; nobody must find it through
    // `server()` then.
    server(nullptr);
}

void UtilsCloud::startCloud() {
    // `Version::NO` lasts as long as this object, so a database opened later does not start the
    // client again.
    if (!hasService() || version_ == Version::NO) return;
    if (machine().secretStore() == SecretStore::Asked) return;  // the archer's answer starts the client
    // Must come before the listener, since `availabilityChanged` uses the badge unchecked.
    if (!badge_) showBadge();
    availability_.startAvailabilityListener([this](bool isAvailable) { availabilityChanged(isAvailable); });
}

void UtilsCloud::stopCloud() {
    untilStopped_.clear();
    failuresInARow_.clear();
    // Waiting callbacks of `pushAll` are dropped here without a call; the loss of the service, in
    // contrast, runs them.
    pushedAll_.clear();
    changeLog().stopSynchronization();
    availability_.stopAvailabilityListener();
    if (badge_) badge_->stop();
}

void UtilsCloud::showBadge() {
    badge_ = std::make_unique<XDisplayCloudStatus>();
    badge_->setDoubleTapAction([this] { exchangeNow(); });
}

void UtilsCloud::availabilityChanged(bool isAvailable) {
    if (isAvailable) {
        badge_->showNetworkAvailable();
        startSyncOperations();
        checkVersion();
    } else {
        badge_->showNetworkUnavailable();
        whileAvailable_.clear();
        changeLog().stopSynchronization();
        untilStopped_.cancel(pushToCloudTimer_);
        // No push will come to answer them, so the callers of `pushAll` get the count of unsent
        // changes now.
        finishPushAll();
    }
    badge_->setDisconnectedVisibility(isAvailable && isDeviceDisconnected());
}

const char* UtilsCloud::whyNoStore() {
    switch (machine().secretStore()) {
        case SecretStore::Asked:
            return "keyRingAsks";
        case SecretStore::Locked:
            return "cloud_keyRingLocked";
        case SecretStore::None:
            return "cloud_noKeyService";
        case SecretStore::Open:
            break;
    }
    return nullptr;
}

const char* UtilsCloud::whyNoKeys() const {
    if (!fetchIsDeviceConnected() || !getCloudAccessKey().empty()) return nullptr;
    const char* why = whyNoStore();
    return why ? why : "cloud_credentialsGone";
}

void UtilsCloud::whenArcherIsFree(std::function<void()> step) {
    untilStopped_.cancel(whenFreeTimer_);
    if (isArcherFree()) return step();
    // Looks again every second. The step lives in the timer, so a stop or a newer step discards
    // it.
    whenFreeTimer_ =
        untilStopped_.after(isFreeAgainMs, [this, step = std::move(step)] { whenArcherIsFree(step); });
}

void UtilsCloud::reportMissingKeys(const char* why) {
    badge_->showTrouble(why);
    // The badge shows the trouble each time, but the message appears once in the life of this
    // object.
    if (!std::exchange(hasReportedKeys_, true)) notices().transientWarning(tr(why), 5000, true);
}

void UtilsCloud::checkVersion() {
    utilsCloud::fetchCloudVersion({untilStopped_, {.ok = [this](const Json& reply) {
                                       const auto version = member<double>(reply, "cloudVersion");
                                       if (!version) return;
                                       version_ = *version == gCloudVersion ? Version::YES : Version::NO;
                                       if (version_ == Version::NO) endForThisRun();
                                   }}});
}

// An archer without an account is not told, and misses nothing.
void UtilsCloud::endForThisRun() {
    // This comes first, because it clears `untilStopped_`, where `whenArcherIsFree` puts its timer
    // below.
    stopCloud();
    if (isDeviceDisconnected()) return badge_->setDisconnectedVisibility(true);
    badge_->showTrouble("utilsCloud_upgradeRequired");
    whenArcherIsFree(
        [this] { notices().ask(scope_, tr("warning"), tr("utilsCloud_upgradeRequired"), {tr("ok")}, {}); });
}

void UtilsCloud::startSyncOperations(std::function<void()> finished) {
    // Retries call this without a callback and must not lose the one given earlier.
    if (finished) finished_ = std::move(finished);
    if (isDeviceDisconnecting()) return whenArcherIsFree([this] { disconnect(); });
    if (const char* why = whyNoKeys()) return reportMissingKeys(why);
    if (fetchIsDeviceConnected()) validateDeviceRole();
}

void UtilsCloud::validateDeviceRole() {
    untilStopped_.cancel(validateDeviceRole_tryagain_);
    // The callbacks below share `underWay`, so `validation_` expires only when the request and the
    // question after it have let go of it. Until then a second call does nothing.
    if (!validation_.expired()) return;
    const Hold underWay = std::make_shared<int>();
    validation_ = underWay;
    const auto refused = [this, underWay] {
        whenArcherIsFree([this, underWay] {
            notices().ask(untilStopped_, tr("warning"), tr("authorizationDeniedDisconnecting"), {tr("ok")},
                          [this, underWay](int) { disconnect({}, true); });
        });
    };
    const auto failed = [this, underWay](const Json*) {
        // This lambda must not hold `underWay`, or the retry would take itself for a validation
        // still under way and return.
        validateDeviceRole_tryagain_ = untilStopped_.after(validateAgainMs, [this] { validateDeviceRole(); });
        return false;
    };
    utilsCloud::fetchDevice({untilStopped_,
                             {.ok =
                                  [this, failed](const Json& reply) {
                                      if (!takeDevice(reply)) failed(nullptr);
                                  },
                              .failed = failed,
                              .unauthorized = refused}});
}

bool UtilsCloud::takeDevice(const Json& reply) {
    const auto device = member<Json>(reply, "obj");
    const auto role = device ? member<std::string>(*device, "role") : std::nullopt;
    const auto state = device ? member<std::string>(*device, "state") : std::nullopt;
    if (!device || state == cloudDeviceState_Disconnected) {
        whenArcherIsFree([this] {
            notices().transientWarning(tr("utilsCloud_notLocateDevice"), 3000, true);
            const auto disconnection = std::make_shared<Disconnection>();
            disconnection_ = disconnection;
            disconnection->beginForgotten();
        });
        // The reply was clear, so true keeps `validateDeviceRole` from trying again.
        return true;
    }
    if (!role || !state) {
        XLogicSyslog::error("The service gives this device no role or no state");
        return false;
    }
    // The service has reset this device, but still has the archer and the matches of the account.
    if (standing() == Standing::InStep && *role == cloudDeviceRole_TBD) setReturningToAccount(true);
    keepCloudDeviceUUID();
    setCloudDeviceRole(*role);
    setCloudDeviceState(*state);
    changeLog().restartCommunications();
    // A device in step goes on at once. For others the next step may be a question, so it waits.
    standing() == Standing::InStep ? actOnRole() : whenArcherIsFree([this] { actOnRole(); });
    return true;
}

// A device whose role is still TBD starts its first synchronisation. A master exchanges changes if
// it is authoring, and the archer is asked to continue if it is still synchronizing. For other
// roles nothing is done.
void UtilsCloud::actOnRole() {
    const std::string role = getCloudDeviceRole(), state = getCloudDeviceState();
    if (role == cloudDeviceRole_TBD) {
        firstSync_.startDeviceSync(
            [this] {
                startExchange();
                // Emptied before the call, so that it runs once and may itself set a new one.
                if (const auto finished = std::exchange(finished_, nullptr)) finished();
            },
            [this](bool isBusy) { startSyncLater(isBusy); });
    } else if (role != cloudDeviceRole_Master) {
        return;
    } else if (state == cloudDeviceState_Authoring) {
        startExchange();
    } else if (state == cloudDeviceState_Synchronizing) {
        askToContinue();
    } else {
        XLogicSyslog::error("Device Mastering state not supported: " + state);
        notices().transientWarning(tr("utilsCloud_notProperState"), 3000, true);
    }
}

void UtilsCloud::askToContinue() {
    // Each validation comes here again while the state is Synchronizing; `question_` lives as long
    // as the open question, so it is not asked twice.
    if (firstSync_.isRunning() || !question_.expired()) return;
    const Hold isOpen = std::make_shared<int>();
    question_ = isOpen;
    suggest(
        untilStopped_, tr("utilsCloud_continueSync"),
        [this, isOpen] {
            firstSync_.startSyncMasterWithCloud([this] { startExchange(); },
                                                [this](bool isBusy) { startSyncLater(isBusy); });
        },
        [this] { disconnect(); });
}

void UtilsCloud::deviceRefused() {
    if (!isDeviceDisconnected()) whenArcherIsFree([this] { disconnect(); });
}

void UtilsCloud::disconnect(std::function<void()> done, bool showMessage) {
    const auto running = disconnection_.lock();
    // `lock` keeps a running disconnection alive while the caller joins it. A new one gets its
    // caller before `begin`, so even an immediate end finds it.
    const auto disconnection = running ? running : std::make_shared<Disconnection>();
    disconnection_ = disconnection;
    disconnection->addCaller(std::move(done), showMessage);
    if (!running) disconnection->begin();
}
