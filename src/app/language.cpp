/*
 * Finds the language to speak from the stored choice and the phone's facts, and handles a change
 * of that choice. `changeLanguage` stores first and only then calls `languageOfChoice`, which
 * reads the setting back, so the new language is what the restart message is spoken in.
 */
#include "app/language.h"

#include <algorithm>

#include "base/Machine.h"
#include "base/Notices.h"
#include "base/log.h"
#include "base/text/UtilsTranslation.h"
#include "base/tr.h"
#include "data/settings/appLocalPersistence.h"

namespace {

bool isSpoken(const std::string& language) {
    return std::ranges::count(UtilsTranslation::languages, language) > 0;
}

}  // namespace

std::string languageOfChoice() {
    const DeviceFacts& phone = machine().device();
    const XEnumLanguageType choice = appLocalPersistence::getLanguageType();
    // `DEFAULT` takes the language of the phone's interface. If the app does not speak the result,
    // the language of its locale gets a try, and after that English.
    std::string language(choice == XEnumLanguageType::DEFAULT ? phone.uiLanguage : stored(choice));
    if (!isSpoken(language)) language = phone.localeLanguage;
    logit("Language of choice: " + language);
    if (isSpoken(language)) return language;
    logAlways("Unsupported default language '" + (language.empty() ? "nil" : language) +
              "' setting language = 'en'");
    return "en";
}

void changeLanguage(XEnumLanguageType choice) {
    const XEnumLanguageType before = appLocalPersistence::getLanguageType();
    // Choosing the same language again must not end the app.
    if (choice == before) return;
    if (!appLocalPersistence::setLanguageType(choice)) {  // a restart would not know of it
        // The old choice is put back, so that the running app does not go on with one that was not
        // saved.
        appLocalPersistence::setLanguageType(before);
        return refuse(tr("settings_notSaved"), 4000);
    }
    // The translation must be switched before `tr` fetches the texts of the question below. The
    // only button ends the app.
    UtilsTranslation::get().speak(languageOfChoice());  // the archer may not be able to read the old one
    notices().ask(appScope(), tr("warning"), tr("languageChangedRestart", getDisplayString(choice)),
                  {tr("ok")}, [](int) { notices().doExitApp(); });
}
