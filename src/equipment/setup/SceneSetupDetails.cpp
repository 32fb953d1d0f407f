#include "equipment/setup/SceneSetupDetails.h"

#include "display/quickTabs/XDQuickTabHolder.h"
#include "equipment/setup/detailsForm.h"

void SceneSetupDetails::open(const Route& route) {
    header->setTitleText(route.title);
    content_ = page->appendItem(equipment::detailsForm(route, width), {.y = contentTop + 4});
}

void SceneSetupDetails::didShow() {
    scope_.keep(gQuickTabs().hide());
}

void SceneSetupDetails::willHide() {
    if (content_) std::exchange(content_, nullptr)->remove();
}
