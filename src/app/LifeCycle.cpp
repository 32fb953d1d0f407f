#include "app/LifeCycle.h"

#include <utility>

#include "app/Navigation.h"
#include "app/UtilsSplashScreen.h"
#include "app/phone.h"
#include "app/routes/menu.h"
#include "base/Error.h"
#include "base/Loop.h"
#include "base/log.h"
#include "base/time/utilsTimer.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/signals.h"
#include "platform/events.h"
#include "platform/screen.h"
#include "platform/sys.h"
#include "platform/widgets.h"

namespace {

constexpr double busyAfterResumeMs = 200;

Hold share(std::weak_ptr<void>& token) {
    const Hold held = token.expired() ? std::make_shared<bool>() : token.lock();
    token = held;
    return held;
}

}  // namespace

void LifeCycle::listen() {
    // Not only this class opens the database: a restore does so while the app runs.
    databaseOpened.connect(scope_, [this] { isRunning_ = true; });
    databaseClosing.connect(scope_, [this] { isRunning_ = false; });
    gate([this] { return isRunning_; });
    ui::events().start = [this] { start(); };
    ui::events().suspend = [this] { suspend(); };
    ui::events().resume = [this] { resume(); };
    ui::events().exit = [this] { exit(); };
    ui::events().reshaped = [this] {
        const bool isOnBareMenu = nav().currentScene() == route::SceneMenu::name &&
                                  nav().currentOverlay().empty() && !nav().isPopupOpen();
        if (isRunning_ && isOnBareMenu)
            nav().go(route::SceneMenu{});  // otherwise the menu takes its new shape when it opens next
    };
}

// Mostly the database opens within this call, and the splash is gone before it was painted.
void LifeCycle::start() {
    splash_ = splash().showSplashScreen(tr("doNotInterrupt"));
    openDatabase();
}

void LifeCycle::suspend() {
    if (nav().currentScene() == route::SceneMenu::name && staysOnMenu_.expired()) return doExitApp();
    if (isRunning_) suspendActions_.run();  // they need the database
    if (usesSystemResource_.expired()) indicator_ = sys::busy();
    closeDatabase();
}

void LifeCycle::resume() {
    usesSystemResource_.reset();
    // Removes the message of an opening that a suspend has interrupted.
    if (splash_) splash().setTextMessage();
    splash_ = splash().showSplashScreen();
    ui::clearFocus();
    if (!awaitsAnswer_) openDatabase();
}

void LifeCycle::exit() {
    if (isRunning_) {
        suspendActions_.run();  // a window is closed without a suspend
        // A dialog that is removed takes back what it has stored provisionally.
        loop().attempt([] { ui::layer(ui::Layer::Popup).clear(); });
    }
    closeDatabase();
    indicator_.reset();
}

void LifeCycle::doExitApp() {
    if (gIsSimulator())
        logAlways("On a phone the app would end now");
    else
        ui::quit();
    closeDatabase();
}

void LifeCycle::openDatabase() {
    utilsTimer::timerStart("Open");
    db().setupDB([this](bool success, const std::string& reason) {
        utilsTimer::timerEnd("Open");
        if (success)
            opened();
        else
            offerToTryAgain(reason);
    });
}

void LifeCycle::opened() {
    splash_.reset();
    if (nav().currentScene().empty()) {  // this may also be a start that a suspend has interrupted
        indicator_.reset();
        try {
            nav().go(route::SceneMenu{});
        } catch (const Mishap& trouble) {  // without a menu the alert would stand over an empty window
            splash_ = splash().showSplashScreen();
            closeDatabase();
            offerToTryAgain(trouble.what());
        }
    } else {
        waits_.after(busyAfterResumeMs, [this] { indicator_.reset(); });
        resumeActions_.run();
    }
}

void LifeCycle::offerToTryAgain(const std::string& reason) {
    enum Button { Retry = 1, Quit };
    awaitsAnswer_ = true;
    indicator_.reset();
    splash().setTextMessage();
    sys::alert(scope_, tr("error"), reason, {tr("retry"), tr("main_quit")}, [this](int button) {
        awaitsAnswer_ = false;
        if (button == Retry)
            start();
        else
            doExitApp();
    });
}

void LifeCycle::closeDatabase() {
    waits_.clear();
    db().close();
}

void LifeCycle::assertSuspendAction(Scope& owner, const std::string& key, std::function<void()> action) {
    suspendActions_.add(owner, key, std::move(action));
}

void LifeCycle::assertResumeAction(Scope& owner, const std::string& key, std::function<void()> action) {
    resumeActions_.add(owner, key, std::move(action));
}

Hold LifeCycle::gDontExitOnMenuSuspend() {
    return share(staysOnMenu_);
}

Hold LifeCycle::gIsUsingSystemResource() {
    return share(usesSystemResource_);
}
