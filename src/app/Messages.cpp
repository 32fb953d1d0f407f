/*
 * Shows toasts and alerts, and takes over errors that reach the main loop. Such an error is logged
 * and put to the user as a question: "no" ends the app, while "yes" first covers the screen with
 * advice and then opens a mail with the details. Two flags keep a second warning or error alert
 * from opening over the first. As an error can come while services are absent, texts, sounds,
 * splash and build settings are used only if they exist.
 */
#include "app/Messages.h"

#include "app/UtilsSplashScreen.h"
#include "app/XLogicSound.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "app/phone.h"
#include "base/Loop.h"
#include "base/edition.h"
#include "base/log.h"
#include "base/storage/BuildSettings.h"
#include "base/text/UtilsTranslation.h"
#include "base/text/numbers.h"
#include "base/tr.h"
#include "platform/screen.h"
#include "platform/sys.h"
#include "platform/widgets.h"

using app::Toast;

namespace {

constexpr int yesButton = 1;
constexpr double recoveryMs = 120'000;

// With English words, in case the error is that the texts could not be loaded.
struct ReportText {
    std::string_view key, english;
    // Decided at each call, not once: the same constant gives English before the translations
    // exist and the translated text afterwards.
    std::string operator()() const { return UtilsTranslation::orNone() ? tr(key) : std::string(english); }
};
constexpr ReportText errorTitle{"error", "Error"}, yes{"yes", "Yes"}, no{"no", "No"};
constexpr ReportText infoTitle{"utilsCore_infoTitle", "System Information"}, okay{"ok", "OK"};
constexpr ReportText warningTitle{"utilsCore_warningTitle", "System Warning"};
constexpr ReportText warningQuestion{"utilsCore_warningQuestion",
                                     "Warning: “%1”.\n\nThis is not a desirable situation. Would you be so "
                                     "kind as to e-mail this to the developers?"};
constexpr ReportText errorQuestion{"utilsCore_popupMessage",
                                   "Sorry, something went wrong and the app has to close.\n\n"
                                   "Would you e-mail us the details, so that we can fix it?"};
constexpr ReportText mailSubject{"utilsCore_errorMessageSubject", "Error report"};
constexpr ReportText mailOpening{"utilsCore_errorMessageBody",
                                 "Thank you for your help! What were you doing when the error came up?"};
constexpr ReportText recoveryAdvice{"utilsCore_recovery",
                                    "Thank you for your help.\n\n"
                                    "Tap the screen to close the app, then start it again."};

std::string orNil(const std::string& name) {
    return name.empty() ? "nil" : name;
}

}  // namespace

Messages::Messages(Options options) : options_(std::move(options)) {
    notices(this);
    loop().error = [this](const std::string& message, const std::string& trace) {
        errorMessage("Error Message:\n" + message + " \n\nStackTrace:\n" + trace + "\n\n");
        return true;
    };
}

// The loop's handler captures `this`, so it has to go with this object. The toast and the cover
// are in a layer that does not belong to this object, and are removed by hand.
Messages::~Messages() {
    loop().error = nullptr;
    notices(nullptr);
    transientWarningCancel();
    if (recovery_) recovery_->remove();
}

void Messages::transientWarning(std::string text, int ms, bool isWarning) {
    // The old toast goes even during recovery, but no new one follows: it would be added to the
    // same layer as the cover, after it.
    transientWarningCancel();
    if (isRecovering()) return;
    toast_ = ui::layer(ui::Layer::Toast)
                 .add<Toast>({.message = std::move(text), .delay = ms, .isWarning = isWarning});
}

void Messages::transientWarningCancel() {
    // The pointer is weak because the layer owns the toast. If the toast is already gone, the lock
    // gives null and nothing is left to do.
    if (const auto toast = std::exchange(toast_, {}).lock()) toast->remove();
}

void Messages::infoMessage(std::string text) {
    sys::alert(scope_, infoTitle(), std::move(text), {okay()});
}

void Messages::ask(Scope& owner, std::string title, std::string text, std::vector<std::string> buttons,
                   std::function<void(int)> answer, int usual) {
    sys::alert(owner, std::move(title), std::move(text), std::move(buttons), std::move(answer), usual);
}

// The text is for the developers, and stays English.
void Messages::warningMessage(std::string text) {
    // The exchange sets the flag and returns its old value: the first warning reads false and goes
    // on, a second reads true and is dropped. Only an answer clears the flag.
    if (std::exchange(isWarningOpen_, true)) return;
    const std::string warning = "Warning: '" + text + "'";
    ask(scope_, warningTitle(), fillMarkers(warningQuestion(), {text}), {yes(), no()},
        [this, warning](int button) {
            isWarningOpen_ = false;
            if (button == yesButton)
                mailDevelopers("Warning Encountered by User using: " + std::string(gAppName()), warning);
        });
}

void Messages::errorMessage(const std::string& text) {
    // Logged before the flag is checked, so that an error dropped because of an open alert still
    // leaves a trace.
    logit("ErrorMessage: " + text);
    if (std::exchange(isErrorOpen_, true)) return;
    ask(scope_, errorTitle(), errorQuestion(), {yes(), no()}, [this, text](int button) {
        isErrorOpen_ = false;
        if (button != yesButton) return doExitApp();
        showRecovery();  // first, so that the app ends even if the mail fails
        mailError(text);
    });
}

void Messages::setTextMessage(std::string text, bool isWarning) {
    if (UtilsSplashScreen::orNone()) splash().setTextMessage(text, isWarning);
}

void Messages::playSound(SoundName name) {
    if (XLogicSound::orNone()) sounds().playSound(name);
}

void Messages::doExitApp() {
    options_.exit();
}

void Messages::mailDevelopers(std::string subject, std::string body) {
    const BuildSettings* build = BuildSettings::orNone();  // the error may be that they are missing
    sys::mail({.to = build ? build->gExceptionEmailAddress : "",
               .subject = std::move(subject),
               .body = std::move(body)});
}

// The scene names are fetched when the mail is written, which is after the user's answer, so they
// tell where the app is then and not where it was when the error came up.
void Messages::mailError(const std::string& text) {
    const SceneNames scenes = options_.sceneNames();
    mailDevelopers(mailSubject() + ": " + textOf(appVersion) + " :: " + gOSType(),
                   mailOpening() + "\n\n\n------------------------------\nError Details: '" + text +
                       "' \n\nCurrent Scene: " + orNil(scenes.current) + "\nPrevious Scene Name: " +
                       orNil(scenes.previous) + "\nOverlay name: " + orNil(scenes.overlay));
}

// Covers the app, which runs on for a while so that the archer can write the mail.
void Messages::showRecovery() {
    // A second error that is answered with "yes" still sends its mail, but gets no second cover or
    // timer.
    if (isRecovering()) return;
    ui::clearFocus();
    sys::dropBusy();
    // LifeCycle::suspend takes a new busy indicator unless a system resource is in use, so the
    // call above alone would not be enough.
    scope_.after(100, sys::dropBusy);  // the mail may suspend the app
    const ui::Area screen = ui::screen();
    const auto view = ui::layer(ui::Layer::Toast).add(ui::group());
    view->add(screenCover("BLACK"));
    // Leaves 10 units free on either side and starts at 35% of the height: on a screen of 320 by
    // 480 the text is 300 wide and begins 168 below the top.
    view->add(ui::text({.text = recoveryAdvice(),
                        .at = {screen.left + 10, screen.top + .35 * screen.height, ui::TopLeft},
                        .font = BoldFontName,
                        .fontSize = 18,
                        .width = screen.width - 20,
                        .color = "WHITE"}));
    view->onTouch([](const ui::Touch&) { return true; });
    view->onTap([this](const ui::Tap&) {
        doExitApp();
        return true;
    });
    // Ends the app after two minutes if nobody taps. The timer belongs to the scope of this
    // object.
    scope_.after(recoveryMs, [this] { doExitApp(); });
    // From here on `isRecovering()` is true, which stops new toasts and a second cover.
    recovery_ = view;
}
