#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/basics.h"
#include "base/text/validate.h"
#include "platform/widgets.h"

namespace utilsEdit {

struct Field {
    std::string value{}, title{};
    bool isProposal = false;  // the value gives way to what is typed
    std::size_t maxLength = ::validate::maxLengthName;
    ui::Keyboard inputType = ui::Keyboard::Default;
    Required<std::function<void(const std::string&)>> callback;  // with the accepted text, trimmed
    // Says what is wrong with the text, if anything.
    std::function<std::optional<std::string>(const std::string&)> validate{};
    bool emptyOk = false;
    const char* emptyKey = "sceneEventConfigNameNotEmpty";  // the alert for an empty text
};

// Opens a dialog for one line of text. If it refuses the text, an alert says why, and the dialog stays open.
void editField(Scope& owner, Field);

// The same for a name. If it is left as it is, it is neither checked nor stored, because what is stored may
// be empty or in English while the screen shows a translation. A name that the app has proposed gives way to
// what is typed.
void editName(Scope& owner, Field);

std::optional<std::string> objectionToEmail(const std::string&);  // a `validate` for an address

}  // namespace utilsEdit
