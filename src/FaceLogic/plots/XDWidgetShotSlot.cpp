/*
 * Draws a numbered slot, and shows its state by two rings and its opacity. It does not change
 * state by itself: a tap or key press only runs `onTap`, and the owner answers with `setState`.
 */
#include "FaceLogic/plots/XDWidgetShotSlot.h"

#include <cmath>

#include "app/look/fonts.h"
#include "platform/press.h"
#include "platform/shapes.h"
#include "platform/transitions.h"

namespace {
constexpr double dim = .35, fadeMs = 500;
}

XDWidgetShotSlot::XDWidgetShotSlot(Options options)
    : XD({.maxWidth = options.size, .maxHeight = options.size}) {
    const ui::Color color = options.color;
    const auto addRing = [&](double radius) {
        const ui::NodeRef ring = add(ui::box({.size = {2 * radius, 2 * radius},
                                              .corner = radius,
                                              .fill = "TRANSPARENT",
                                              .line = color,
                                              .lineWidth = 2}));
        ring->visible(false);
        return ring;
    };
    add(ui::image({.file = {"facePlotting/quiverSlot.png"},
                   .size = ui::Size{options.size, options.size},
                   .tint = {color, .3}}));
    // At the default size of 34 the radii are 13 and 9, so both rings can be seen at once.
    shotCircle_ = addRing(options.size / 2 - 4);
    clusterCircle_ = addRing(options.size / 2 - 8);
    add(ui::text({.text = std::to_string(options.slotNumber), .font = BoldFontName, .color = "BLACK"}));
    ui::to(scope_, *this, {.alpha = dim, .ms = fadeMs});

    name = "slot" + std::to_string(options.slotNumber);
    if (!options.onTap) return;
    // Has to come before the tap handler, which moves `onTap` out of the options.
    ui::onPressKey(*this, options.onTap);
    onTap([this, radius = options.size / 2, action = std::move(options.onTap)](const ui::Tap& tap) {
        const ui::Point at = fromStage({tap.x, tap.y});
        if (std::hypot(at.x, at.y) > radius) return false;  // its corners lie on the next row's slots
        action();
        return true;
    });
}

void XDWidgetShotSlot::setState(State state) {
    // The same state again returns here, so that its fade does not start anew.
    if (std::exchange(state_, state) == state) return;
    shotCircle_->visible(state == State::SHOW_SHOT || state == State::SHOW_SHOT_AND_CLUSTER);
    clusterCircle_->visible(state == State::SHOW_SHOT_AND_CLUSTER || state == State::SHOW_CLUSTER);
    // The cluster states need no fade when they follow SHOW_SHOT, which has already raised the
    // alpha to 1. Reached straight from NONE, they would leave the slot dim.
    if (state == State::NONE || state == State::SHOW_SHOT)
        ui::to(scope_, *this, {.alpha = state == State::NONE ? dim : 1, .ms = fadeMs});
}
