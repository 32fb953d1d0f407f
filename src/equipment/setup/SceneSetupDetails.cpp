/*
 * Builds the form for the route when opened and removes it before hiding, so each opening begins
 * with a new form.
 */
#include "equipment/setup/SceneSetupDetails.h"

#include "display/quickTabs/XDQuickTabHolder.h"
#include "equipment/setup/detailsForm.h"

void SceneSetupDetails::open(const Route& route) {
    header->setTitleText(route.title);
    constexpr double top = contentTop + 4;
    content_ = page->appendItem(equipment::detailsForm(route, {width, height - top}), {.y = top});
}

void SceneSetupDetails::didShow() {
    // The scope holds what hide returns; willHide has no matching call.
    scope_.keep(gQuickTabs().hide());
}

void SceneSetupDetails::willHide() {
    if (content_) std::exchange(content_, nullptr)->remove();
}
