/*
 * Slides a group of nodes in from the right edge and back, while a black rectangle behind it dims
 * the screen and catches touches. The state runs from Closed through Opening, Open and Closing to
 * Closed again; `open` and `close` start a slide, and its `done` callback ends it. The thumb, the
 * cross, the back key and a swipe to the right all end in these two methods, whose checks on the
 * state keep slides from overlapping. The latest direction is written to a setting.
 */
#include "display/panels/XDisplaySlidePanel.h"

#include <cmath>

#include "app/look/appValues.h"
#include "app/look/covers.h"
#include "app/look/frames.h"
#include "base/appConstants.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "platform/press.h"
#include "platform/screen.h"
#include "platform/transitions.h"
#include "platform/widgets.h"

namespace {

constexpr double closedX = -2, slideMs = 350;

bool isRightSwipe(const ui::Touch& touch) {
    // `dx` keeps its sign, while drift up and down count alike. A swipe of 100 to the right and 20
    // down has a ratio of 0.2.
    const double dx = touch.x - touch.xStart, dy = std::abs(touch.y - touch.yStart);
    return dx > appValues::swipeXDeltaMin && dy / dx < appValues::swipeYDeltaPercentMax;
}

}  // namespace

XDisplaySlidePanel::XDisplaySlidePanel(const Options& options)
    : XDisplayItem(options.box), options_(options) {
    // Added before `slideGroup_`, so that it lies behind the panel. It stays hidden until the
    // panel opens.
    fadeRect_ = add(ui::box({.at = {0, 0, ui::TopLeft}, .size = screenSize(), .fill = "BLACK"}));
    fadeRect_->set(ui::Prop::Alpha, 0);
    fadeRect_->visible(false);
    fadeRect_->onTouch([this](const ui::Touch& touch) { return swipeCloseListener(touch); });
    fadeRect_->onTap([](const ui::Tap&) { return true; });

    slideGroup_ = appendItem<Component>({}, {.x = closedX});
    if (!options.sliderThumbImage.empty()) changeThumbImage(options.sliderThumbImage);
    addPanel();
    // Not called directly: during this constructor `doOnOpening` would not reach the derived
    // class. The delay also gives the owner time to place the panel.
    if (options.isOneTime) scope_.after(100, [this] { open(); });
}

void XDisplaySlidePanel::addPanel() {
    const double width = options_.panelWidth;
    // The extra 5 hides the rounded right corners beyond the edge. With a width of 300, the open
    // panel begins at -302 and its box ends at 3.
    slideGroup_->add(ui::box({.at = {0, 0, ui::TopLeft},
                              .size = {width + 5, options_.panelHeight},
                              .corner = 5,
                              .fill = options_.fillColor,
                              .line = {"DARK_ORANGE", .8},
                              .lineWidth = 2}));
    const auto cross = slideGroup_->add(
        ui::button({.at = {width - 34, 4, ui::TopLeft},
                    .size = {34, 34},
                    .image = {"icons/close.png"},
                    .onPress = [this](ui::Node& pressed) { onPressAnimation(scope_, pressed); },
                    .onRelease = [this](ui::Node&) { close(); }}));
    cross->set(ui::Prop::Alpha, .8);
    cross->name = "CLOSE";
    cross->hint = tr("button_close");
}

void XDisplaySlidePanel::changeThumbImage(const std::string& path) {
    if (thumb_) thumb_->remove();
    // As a child of the group, the thumb slides along with the panel. A new node has no listener
    // yet, so the release is connected anew each time.
    thumb_ = slideGroup_->add(ui::image({.file = {path},
                                         .at = {-8, options_.thumbY.value_or(options_.panelHeight - 64)},
                                         .size = ui::Size{18, appConstants::slidePanelTabHeight}}));
    thumb_->set(ui::Prop::Alpha, .9);
    thumb_->name = "THUMB";
    thumb_->hint = options_.thumbHint;
    // During a slide `isOpen()` is false, so a press leads to `open`, which ignores it.
    ui::onRelease(*thumb_, [this] { isOpen() ? close() : open(); }, {ui::Press::Sideways});
}

void XDisplaySlidePanel::open() {
    if (state_ != State::Closed) return;
    state_ = State::Opening;
    noteState("open");
    toFront();
    // `state_` becomes Open only after the slide, so `isOpen()` is still false when `doOnOpening`
    // runs below.
    ui::to(scope_, *slideGroup_,
           {.x = closedX - options_.panelWidth, .ms = slideMs, .done = [this] { state_ = State::Open; }});

    // The rectangle is placed in the panel's own coordinates, so the screen's corner is converted
    // at each opening, wherever the panel stands by then.
    const ui::Point corner = fromStage({ui::screen().left, ui::screen().top});
    fadeRect_->set(ui::Prop::X, corner.x);
    fadeRect_->set(ui::Prop::Y, corner.y);
    fadeRect_->visible(true);
    ui::to(scope_, *fadeRect_, {.alpha = .4, .ms = slideMs});
    doOnOpening();
}

void XDisplaySlidePanel::close() {
    if (!isOpen()) return;
    state_ = State::Closing;
    noteState("closed");
    const auto closed = [this] {
        state_ = State::Closed;
        fadeRect_->visible(false);
        // `remove` stays last, as it may release the panel that this callback belongs to.
        if (options_.isOneTime) remove();
    };
    ui::to(scope_, *fadeRect_, {.alpha = 0, .ms = slideMs});
    ui::to(scope_, *slideGroup_, {.x = closedX, .ms = slideMs, .done = closed});
    doOnClosing();
}

bool XDisplaySlidePanel::handleBackKeyReleased() {
    if (!isOpen()) return false;
    close();
    return true;
}

void XDisplaySlidePanel::show() {
    set(ui::Prop::Alpha, 0);
    showDisplayItem(500);
}

bool XDisplaySlidePanel::swipeCloseListener(const ui::Touch& touch) {
    // Judged only when the finger lifts. The touch is consumed either way, so it does not reach
    // what lies beneath.
    if (touch.phase == ui::Phase::Ended && isRightSwipe(touch)) close();
    return true;
}

void XDisplaySlidePanel::noteState(const char* state) const {
    // Written as a slide starts, so the setting tells where the panel is heading.
    Setting<std::string>{*options_.name}.set(state);
}
