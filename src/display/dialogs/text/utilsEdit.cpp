/*
 * Opens a dialog for one line of text and checks the answer before it is stored. On OK, `accept`
 * asks `objection` for a message: if there is one, it is shown and the text is refused, otherwise
 * the text goes to the field's callback. `editName` wraps the callback and the check of its field
 * and then takes the same path.
 */
#include "display/dialogs/text/utilsEdit.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/dialogs/text/XDisplayBlockingDialogTextField.h"
#include "model/builtInName.h"

namespace utilsEdit {

namespace {

std::optional<std::string> objection(const Field& field, const std::string& text) {
    // The test for an empty text comes first, so `validate` sees one only if `emptyOk` is set.
    if (text.empty() && !field.emptyOk) return tr(field.emptyKey);
    return field.validate ? field.validate(text) : std::nullopt;
}

bool accept(const Field& field, const std::string& text) {
    if (const auto message = objection(field, text)) {
        refuse();
        warningAlert(*message);
        return false;
    }
    field.callback(text);
    return true;
}

}  // namespace

void editField(Scope& owner, Field field) {
    nav().popup<XDisplayBlockingDialogTextField>(
        owner, {.title = field.title,
                .textValue = field.value,
                .isProposal = field.isProposal,
                .maxLength = field.maxLength,
                .inputType = field.inputType,
                .callOnOk = [field](const std::string& text) { return accept(field, text); }});
}

void editName(Scope& owner, Field field) {
    field.isProposal |= isProposedName(field.value);
    // The old callback is copied into the new one before it is replaced, so the new one does not
    // call itself.
    field.callback = [shown = field.value, store = *field.callback](const std::string& name) {
        if (name != shown) store(name);
    };
    field.validate = [shown = field.value, check = field.validate](const std::string& name) {
        // `check` may be unset, and calling an empty `std::function` throws.
        return check && name != shown ? check(name) : std::nullopt;
    };
    editField(owner, std::move(field));
}

std::optional<std::string> objectionToEmail(const std::string& text) {
    if (validate::isEmailAddress(text)) return {};
    return tr("xdSetupArcher_EmailInvalid", text);
}

}  // namespace utilsEdit
