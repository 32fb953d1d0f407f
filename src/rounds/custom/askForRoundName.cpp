/*
 * Opens a dialog for a name and description and checks what was entered when OK is pressed. An
 * empty name or one that another round type has is refused with a message; otherwise the caller's
 * callback gets the texts.
 */
#include "rounds/custom/askForRoundName.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/dialogs/text/XDisplayBlockingDialogNameAndDescription.h"
#include "model/builtInName.h"
#include "model/rounds/XLogicRoundType.h"

namespace rounds {

namespace {

// The present name passes without a search. Otherwise a namesake is allowed if it is the very type
// being renamed. With an empty roundType the comparison is false, so a namesake then blocks the
// name.
bool isFree(const std::string& name, const RoundNameQuestion& question) {
    if (name == question.now.name) return true;
    const auto namesake = XLogicRoundType::findRoundTypeGivenName(name);
    return !namesake || namesake->uuid == question.roundType;
}

// The result tells the dialog whether the name was taken; `accepted` runs before true is returned.
bool take(const RoundName& name, const RoundNameQuestion& question) {
    if (name.name.empty()) {
        warningAlert(tr("sceneCreateCustomRoundNameWarning"));
        return false;
    }
    if (!isFree(name.name, question)) {
        notices().infoMessage(tr("sceneOverlayEditNewRoundTypeNameNotUnique", name.name));
        return false;
    }
    question.accepted(name);
    return true;
}

}  // namespace

void askForRoundName(Scope& owner, const RoundNameQuestion& question) {
    using Dialog = XDisplayBlockingDialogNameAndDescription;
    // The question is copied into the callback, because OK is pressed after this function has
    // returned.
    nav().popup<Dialog>(owner, {.title = question.title,
                                .name = question.now.name,
                                .description = question.now.description,
                                .isNameProposed = question.isProposal || isProposedName(question.now.name),
                                .callOnOk = [question](const Dialog::Texts& texts) {
                                    return take({texts.name, texts.description}, question);
                                }});
}

}  // namespace rounds
