/*
 * Puts content that the route builds into a scrolling area under a header. Header and content
 * share two ways out: confirm, and the goBack of the base class, which calls wentBack. Both hide
 * the overlay before they tell the route.
 */
#include "display/overlays/OverlayScrollingView.h"

#include "XDCommon/tabs/scrollingArea.h"
#include "display/panels/XDSceneHeader.h"

void OverlayScrollingView::open(const Route& route) {
    route_ = route;
    addHeader();
    const auto area = panel->add(scrollingArea({0, contentTop, width, height - contentTop}));
    // The scope_ of this overlay ends when it is hidden, so the callback that shows it again is
    // guarded by the owner instead and keeps its own copy of the route.
    Scope& owner = nav().overlayOwner();
    area->content().add((*route.content)(
        {.maxWidth = width,
         .okCallback = scope_.guard([this] { confirm(); }),
         .dismissCallback = scope_.guard([this] { goBack(); }),
         .recallSelfCallback = owner.guard([&owner, route] { nav().overlay(owner, route); })}));
    panel->add(ui::box({.at = {0, contentTop, ui::Left}, .size = {width, 2}, .fill = "ORANGE"}));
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
    // A confirm before the overlay has entered is ignored, as goBack does too.
    if (!hasEntered()) return;
    nav().hideOverlay();
    if (route_->confirmed) route_->confirmed();
}

void OverlayScrollingView::wentBack() {
    if (route_->dismissed) route_->dismissed();
}
