/*
 * Brings the app up in a fixed order: pictures, message handling, build settings, a check of the
 * folder, default settings, services, modules, and last the events. All that has to live on sits
 * in one `App` object, which the caller holds. If the folder cannot be used, the start stops
 * before the services are made, and the app shows a sentence and quits.
 */
#include "program/start.h"

#include "FaceLogic/art/facePictures.h"
#include "analysis/install.h"
#include "app/LifeCycle.h"
#include "app/Messages.h"
#include "app/Navigation.h"
#include "app/RatePrompt.h"
#include "app/UtilsSplashScreen.h"
#include "app/XLogicSound.h"
#include "app/backKey.h"
#include "app/language.h"
#include "app/look/appPictures.h"
#include "base/Loop.h"
#include "base/Run.h"
#include "base/storage/BuildSettings.h"
#include "base/text/UtilsTranslation.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "cloud/install.h"
#include "data/XLogicDatabase.h"
#include "data/settings/sharedSettings.h"
#include "display/overlays/OverlayEditableChoice.h"
#include "display/overlays/OverlayScrollingView.h"
#include "equipment/install.h"
#include "events/install.h"
#include "journal/install.h"
#include "matches/install.h"
#include "menu/install.h"
#include "model/installModel.h"
#include "platform/events.h"
#include "platform/sys.h"
#include "rounds/install.h"
#include "scoring/install.h"
#include "sharing/backup/UtilsDropbox.h"
#include "sharing/install.h"
#include "social/install.h"

namespace {

// Fills in values that are still missing; a choice already made stays. It runs before the services
// are made, so they find these settings present.
void storeMissingDefaults() {
    sharedSettings::setupComplete.setIfUnset();
    sharedSettings::effectMode.setIfUnset();
    sharedSettings::effectsVolume.setIfUnset();
}

// Each may use those above it.
struct Services {
    UtilsTranslation translator{languageOfChoice()};
    XLogicSound sounds;
    XLogicDatabase database;  // closed until the start event
    RatePrompt ratePrompt;
    UtilsSplashScreen splash;
    LifeCycle lifeCycle;
    UtilsCloud cloud;
    UtilsDropbox dropbox;
    Navigation navigation;  // the screens end first
};

// Needs the build settings and the services, which `nav()` and `dropbox()` reach into.
void installModules() {
    installModel();
    installBackKey();
    nav().provide<OverlayEditableChoice>();
    nav().provide<OverlayScrollingView>();
    cloud::install();
    dropbox().init(buildSettings().fileHostingKey, buildSettings().fileHostingSecret);
    sharing::install();
    journal::install();
    equipment::install();
    scoring::install();
    social::install();
    rounds::install();
    events::install();
    matches::install();
    analysis::install();
    menu::install();
}

// The fatal report has to do without the services: the error may be that they could not be made.
void endApp() {
    if (LifeCycle::orNone())
        lifeCycle().doExitApp();
    else
        ui::quit();
}

Messages::SceneNames sceneNames() {
    // A report can come before there is a navigation or after it has ended; the names are then
    // empty.
    if (!Navigation::orNone()) return {};
    return {std::string(nav().currentScene()), std::string(nav().previousScene()),
            std::string(nav().currentOverlay())};
}

// Shows one sentence and ends the app.
void tellOf(const FolderTrouble& trouble) {
    // Looks unused, but `tr` needs a translator, and the one in `Services` has not been made yet.
    const UtilsTranslation translator(languageOfChoice());
    const std::string sentence = trouble.kind == FolderTrouble::InUse
                                     ? tr("main_alreadyOpen")
                                     : tr("main_folderUnwritable", trouble.folder);
    sys::alert(appScope(), "", sentence, {tr("ok")}, [](int) { ui::quit(); });
}

// The same rule of order holds here: `messages` comes first and ends last, so it can still report
// what goes wrong while the others are made or destroyed.
struct App {
    Messages messages{{.exit = endApp, .sceneNames = sceneNames}};
    std::optional<BuildSettings> buildSettings;  // apart: a report of errors in the services needs it
    std::optional<Services> services;
};

}  // namespace

std::shared_ptr<void> startArcher(const StartOptions& options) {
    appPictures::install();
    facePictures::install();
    const auto app = std::make_shared<App>();
    loop().attempt([&] {
        app->buildSettings.emplace(options.services);
        // Leaves `services` empty, so `endApp` would quit directly instead of going through the
        // life cycle.
        if (const auto trouble = folderTrouble()) return tellOf(*trouble);
        storeMissingDefaults();
        app->services.emplace();
        installModules();
        // Comes last, so that the start event, until which the database is closed, finds the
        // modules installed.
        lifeCycle().listen();
    });
    // A `shared_ptr<void>` made from this one still destroys a whole `App`.
    return app;
}
