/*
 * Carries a chain of requests and their replies, with the splash screen and progress bar that
 * belong to it. ask() sends, attempt() runs the step that takes the reply, and whatever goes wrong
 * there leads to failed() and so to end(). All waiting hangs on scope_, so clearing it in end()
 * stops the chain.
 */
#include "cloud/sync/inside/Exchange.h"

#include "app/UtilsSplashScreen.h"
#include "app/look/covers.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicSyslog.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"
#include "display/sliders/XDisplayProgress.h"
#include "platform/screen.h"

namespace cloud {

namespace {

constexpr double progressAboveCentre = 95;  // where the picture behind it is plain

}  // namespace

Exchange::Exchange() {
    // Both signals end the exchange directly and not through failed(), so no failure is reported.
    databaseClosing.connect(scope_, [this] { end(); });
    deviceStateSet.connect(scope_, [this](const std::string&) {
        if (utilsCloudState::isDeviceDisconnected() || utilsCloudState::isDeviceDisconnecting()) end();
    });
}

Exchange::~Exchange() {
    end();
}

bool Exchange::ask(const Request& request, const Sent& sent, std::function<void(const Json&)> take) {
    // Reports true although nothing is sent: false would make the caller act as after a failed
    // request, but the exchange has already ended.
    if (isOver_) return true;
    return send(request, sent,
                {scope_,
                 {.ok = [this, take = std::move(take)](const Json& reply) { attempt([&] { take(reply); }); },
                  .failed =
                      [this](const Json* refusal) {
                          // Keeps the object alive until failed() returns, as a callback in it may
                          // release the last owner.
                          const auto self = shared_from_this();
                          failed(refusal);
                          return false;
                      }}});
}

void Exchange::attempt(const std::function<void()>& step) {
    const auto self = shared_from_this();
    try {
        step();
    } catch (const Senseless& fault) {
        // The exchange ends first, which takes away its cover, and then the archer is warned.
        failed(nullptr);
        notices().transientWarning(tr("cloudSync_senseless"), 3000, true);
        XLogicSyslog::error(fault.text);
    } catch (...) {
        // Any other exception ends the exchange, too, but then goes on to the caller.
        failed(nullptr);
        throw;
    }
}

void Exchange::failed(const Json*) {
    end();
}

void Exchange::cover(const std::string& text, const std::string& progressKey) {
    splash_ = splash().showSplashScreen(text, true);
    progress_ = std::make_shared<XDisplayProgress>(XDisplayProgress::Options{.langKey = progressKey});
    progress_->moveTo(0, screenCentre().y - progressAboveCentre);
    ui::layer(ui::Layer::Splash).add(progress_);
}

void Exchange::say(const std::string& text) {
    // Stores the new text and compares it with the old one, so a repeated text does not touch the
    // splash screen.
    if (std::exchange(said_, text) != text) splash().setTextMessage(text, true);
}

bool Exchange::tellOfRefusals() const {
    if (refusals_ > 0) notices().transientWarning(tr("cloudSync_incomplete"), 3000, true);
    return refusals_ > 0;
}

void Exchange::end() {
    // May run more than once, for example after a failure and again in the destructor. The second
    // run finds nothing left to remove.
    isOver_ = true;
    scope_.clear();
    splash_.reset();
    if (const auto progress = std::exchange(progress_, nullptr)) progress->remove();
}

}  // namespace cloud
