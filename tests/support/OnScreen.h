#pragma once

#include "XDCommon/XD.h"
#include "app/Navigation.h"
#include "app/look/frames.h"
#include "platform/screen.h"
#include "platform/shapes.h"
#include "program/start.h"
#include "support/Handset.h"

// For tests of screens and components: the whole app, with its database open, at a scene of bare paper.
// `page` begins at the top-left corner of the screen, and lasts until a restart.
class OnScreen : public Handset {
public:
    explicit OnScreen(StartOptions = {}, test::Server = {});

    template <class C>
    Ptr<C> show(typename C::Options options, Slot slot = {}) {
        const auto component = page->appendItem<C>(std::move(options), slot);
        nextFrame();
        return component;
    }
    void nextFrame() { advance(17); }

    const Ptr<XD> page = std::make_shared<XD>();
    int gotThrough = 0;  // touches and taps that reached the paper
};

// A plain object of a known size, for a layout to place.
inline ui::NodeRef block(double width, double height, ui::Paint fill = "GRAY") {
    return ui::box({.at = {0, 0, ui::TopLeft}, .size = {width, height}, .fill = fill});
}
inline double xOf(const ui::NodeRef& node) {
    return node->get(ui::Prop::X);
}
inline double yOf(const ui::NodeRef& node) {
    return node->get(ui::Prop::Y);
}
