#include "display/overlays/OverlayScrollingView.h"

#include "display/panels/XDSceneHeader.h"
#include "platform/widgets.h"

void OverlayScrollingView::open(const Route& route) {
    constexpr double top = 50;
    route_ = route;
    addHeader();
    const auto area = panel->add(ui::scrollView({.at = {0, top, ui::TopLeft},
                                                 .size = {width, height - top},
                                                 .background = appColors::SCROLLVIEW_BACKGROUND,
                                                 .bar = appColors::SCROLLVIEW_SCROLLBAR}));
    area->content().add(route.content.value({.maxWidth = width,
                                             .okCallback = whileShown([this] { confirm(); }),
                                             .dismissCallback = whileShown([this] { goBack(); }),
                                             .recallSelfCallback = [route] { nav().go(route); }}));
    panel->add(ui::box({.at = {0, top, ui::Left}, .size = {width, 2}, .fill = "ORANGE"}));
}

void OverlayScrollingView::addHeader() {
    const auto header = panel->appendItem<XDSceneHeader>(
        {.maxWidth = width,
         .title = route_->title,
         .subTitleText = route_->subtitle,
         .titleImage = route_->titleImage,
         .backCallback = [this] { goBack(); },
         .submitCallback = route_->hideSubmit ? ReleaseAction() : [this] { confirm(); },
         .profileCallback = route_->archer ? std::optional(XDProfileButton::DEFAULT) : std::nullopt});
    header->setArcherUUID(route_->archer);
}

void OverlayScrollingView::confirm() {
    if (!hasEntered()) return;
    nav().hideOverlay();
    if (route_->confirmed) route_->confirmed();
}

void OverlayScrollingView::wentBack() {
    if (route_->dismissed) route_->dismissed();
}
