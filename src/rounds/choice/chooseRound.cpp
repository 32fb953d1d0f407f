/*
 * Checks the category, completes the question with guarded callbacks and opens the pop-up with the
 * chooser for that category. The chooser can call askAgain to open the list anew with a card
 * selected, which runs through chooseRound() once more.
 */
#include "rounds/choice/chooseRound.h"

#include "app/Navigation.h"
#include "base/Error.h"
#include "base/tr.h"
#include "display/popups/XDBlockingPopup.h"
#include "rounds/choice/types/XDBlockingSelectRoundTypeField.h"
#include "rounds/choice/types/XDBlockingSelectRoundTypeTarget.h"
#include "rounds/course/XDBlockingSelectRoundType3D.h"

using rounds::RoundQuestion;

bool canChooseRound(XEnumCategoryType category) {
    return category != XEnumCategoryType::TEAM_TARGET;
}

Ptr<XDBlockingPopup> chooseRound(Scope& owner, XEnumCategoryType category, RoundQuestion question) {
    // Refuses before anything is opened, so callers should ask canChooseRound() first.
    if (!canChooseRound(category)) throw Error("unsupported category encountered");
    // The lambda copies the question before its callback is wrapped below. Each new round of
    // asking therefore wraps the plain callback once, instead of adding a guard to a guarded one.
    // It is mutable because it stores the selection in its own copy.
    question.askAgain = owner.guard([&owner, category, question](const Uuid& selected) mutable {
        question.selected = selected;
        chooseRound(owner, category, question);
    });
    question.callback = owner.guard(*question.callback);

    // Captures by value, so this must come after askAgain and callback are set; later changes to
    // the question would not reach the chooser.
    const auto chooser = [=](double width, double height) -> Ptr<Component> {
        const ui::Size room{width, height};
        if (category == XEnumCategoryType::THREE_D)
            return std::make_shared<XDBlockingSelectRoundType3D>(question, room);
        if (category == XEnumCategoryType::FIELD)
            return std::make_shared<XDBlockingSelectRoundTypeField>(question, room);
        // Takes every category that passed the check and is neither 3D nor field.
        return std::make_shared<XDBlockingSelectRoundTypeTarget>(question, room);
    };
    return nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                                .title = tr("overlaySelectRoundType_title"),
                                                .userUUID = *question.archerUUID,
                                                .contentBuilder = chooser});
}

Ptr<XDBlockingPopup> chooseRoundOfMatch(Scope& owner, XEnumCategoryType category, const Uuid& archer,
                                        RoundQuestion::Callback callback) {
    return chooseRound(owner, category,
                       {.archerUUID = archer,
                        .callback = std::move(callback),
                        .allowPractice = false,
                        .allowCloning = false,
                        .allowCustom = false,
                        .allowElimination = false,
                        .roundOptionLimits = limitsOfMatches});
}
