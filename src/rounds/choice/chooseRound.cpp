#include "rounds/choice/chooseRound.h"

#include "app/Navigation.h"
#include "base/Error.h"
#include "base/tr.h"
#include "display/popups/XDBlockingPopup.h"
#include "rounds/choice/types/XDBlockingSelectRoundTypeField.h"
#include "rounds/choice/types/XDBlockingSelectRoundTypeTarget.h"

using rounds::RoundQuestion;

bool canChooseRound(XEnumCategoryType category) {
    return category == XEnumCategoryType::TARGET || category == XEnumCategoryType::FIELD;
}

Ptr<XDBlockingPopup> chooseRound(Scope& owner, XEnumCategoryType category, RoundQuestion question) {
    if (!canChooseRound(category)) throw Error("unsupported category encountered");
    question.callback = owner.guard(*question.callback);

    const auto chooser = [=](double width, double height) -> Ptr<Component> {
        if (category == XEnumCategoryType::FIELD)
            return std::make_shared<XDBlockingSelectRoundTypeField>(question, ui::Size{width, height});
        return std::make_shared<XDBlockingSelectRoundTypeTarget>(question, ui::Size{width, height});
    };
    return nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                                .title = tr("overlaySelectRoundType_title"),
                                                .userUUID = *question.archerUUID,
                                                .contentBuilder = chooser});
}
