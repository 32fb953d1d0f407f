/*
 * Looks through a tree of nodes for a form with unsaved answers, then for unsaved text, and turns
 * the find into a question. Without one, leaving goes back at once.
 */
#include "app/Form.h"

#include "base/Notices.h"
#include "base/tr.h"
#include "platform/widgets.h"

namespace app {

namespace {

std::optional<std::string> unsavedIn(const ui::Node& node) {
    if (const auto* const form = dynamic_cast<const Form*>(&node))
        if (auto what = form->unsaved()) return what;
    // A form with nothing unsaved is searched further, as its children may be forms too.
    if (const auto* const group = dynamic_cast<const ui::Group*>(&node))
        for (const ui::NodeRef& child : group->children())
            if (auto what = unsavedIn(*child)) return what;
    return {};
}

}  // namespace

std::string questionBeforeLeaving(const ui::Group& window) {
    if (const auto what = unsavedIn(window)) return tr("dropForm", *what);
    return ui::hasUnsavedText(window) ? tr("dropNote") : "";
}

void leave(ui::Group& window, std::function<void()> goBack) {
    const std::string question = questionBeforeLeaving(window);
    if (question.empty()) return goBack();
    // Only a weak pointer waits for the answer: by then the window may have been removed, and must
    // not go back again.
    confirm(appScope(), question, [weak = window.weak_from_this(), goBack = std::move(goBack)] {
        if (const auto shown = weak.lock(); shown && shown->parent()) goBack();
    });
}

}  // namespace app
