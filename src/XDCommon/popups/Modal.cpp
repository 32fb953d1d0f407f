#include "XDCommon/popups/Modal.h"

#include "XDCommon/buttons/MenuButton.h"
#include "app/look/covers.h"
#include "platform/transitions.h"
#include "platform/widgets.h"

namespace {

MenuButton* okButtonIn(const ui::Group& group) {
    for (const ui::NodeRef& child : group.children()) {
        if (!child->visible()) continue;
        if (auto* const button = dynamic_cast<MenuButton*>(child.get()); button && button->isOk())
            return button;
        const auto* const inner = dynamic_cast<const ui::Group*>(child.get());
        if (MenuButton* const found = inner ? okButtonIn(*inner) : nullptr) return found;
    }
    return nullptr;
}

}  // namespace

Modal::Modal(Box box, ui::Paint scrim) : XD(std::move(box)) {
    ui::clearFocus();
    scrim_ = add(screenCover(scrim));
    scrim_->onTouch([this](const ui::Touch& touch) {
        if (touch.phase == ui::Phase::Ended && touch.beganHere) backgroundTouchEnded();
        return true;
    });
    scrim_->onTap([this](const ui::Tap&) {
        backgroundTapped();
        return true;
    });
}

bool Modal::handleReturnKey() {
    MenuButton* const button = okButtonIn(*this);
    if (button) button->press();
    return button;
}

void Modal::slideUp(double units) {
    constexpr double ms = 200;
    ui::to(scope_, *this, {.y = -units, .ms = ms});
    ui::to(scope_, *scrim_, {.y = screenCentre().y + units, .ms = ms});
}
