/*
 * Shows one state out of a list and rebuilds its contents whenever the state changes. setValue()
 * finds a state by its value, while a tap goes through step() to the next one; both end in show(),
 * which replaces the button, lock and caption and remembers the index. Only step() shows the help
 * text and calls back, so code can set a value without triggering its own callback.
 */
#include "XDCommon/buttons/XDToggleButton.h"

#include <filesystem>

#include "XDCommon/buttons/XDButton.h"
#include "app/look/frames.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "platform/press.h"
#include "platform/widgets.h"

namespace {

// Texts get quotes, so that the error message tells the text "true" from the boolean true.
std::string textOf(const XDToggleButton::Value& value) {
    if (const auto* const text = std::get_if<std::string>(&value)) return '"' + *text + '"';
    return std::get<bool>(value) ? "true" : "false";
}

}  // namespace

// The base class is built first and copies the box, so moving the options afterwards loses
// nothing.
XDToggleButton::XDToggleButton(Options options) : XD(options.box), options_(std::move(options)) {
    setValue(options_.initialValue);
}

void XDToggleButton::setValue(const Value& value) {
    // Values are equal only if they hold the same type: the boolean true does not find a state
    // whose value is the text "true". Among equal values the first state wins.
    const auto state = std::ranges::find(options_.states, value, &State::value);
    if (state == options_.states.end()) throw Error("XDToggleButton has no state " + textOf(value));
    show(state - options_.states.begin());
}

// `index` must lie within the states. `button_` refers to a new node after each call, so do not
// hold on to the old one.
void XDToggleButton::show(std::size_t index) {
    shown_ = index;
    const State& state = options_.states[index];
    const double edge = options_.size;
    purgeContainedItems();
    button_ = appendItem(ui::button({.at = {edge / 2, edge / 2},
                                     .size = {edge, edge},
                                     .image = {state.imagePath},
                                     .onRelease = [this](ui::Node&) { step(); }}));
    // The name follows the state's picture: a path ending in "/play.png" gives "play".
    button_->name = std::filesystem::path(state.imagePath).stem().string();
    button_->hint = state.helpText.empty() ? state.caption : state.helpText;
    if (options_.isLocked) appendItem(lockMark({edge - 4, edge - 4, ui::BottomRight}));
    if (!state.caption.empty())
        ui::onRelease(*appendItem<XDText>(buttonCaption(state.caption, edge)), [this] { step(); },
                      {.keys = ui::Press::Nothing});
    // Stored for measure(), and taken only now that the new contents are in place, since a caption
    // can change the height.
    height_ = size().h;
}

// A locked toggle neither changes state nor calls back, though setValue() still works on it.
void XDToggleButton::step() {
    if (options_.isLocked) return refuse();
    // Wraps around: with 3 states, index 2 is followed by (2 + 1) % 3 = 0.
    show((shown_ + 1) % options_.states.size());
    // Has to follow show(), which has just replaced the button that is to be animated.
    onPressAnimation(scope_, *button_);
    // State and callback are both copied and the call comes last, so they stay valid even if the
    // callback lets go of this toggle.
    const State state = options_.states[shown_];
    if (!state.helpText.empty()) notices().transientWarning(state.helpText);
    if (const auto callback = *options_.callback) callback(state);
}

ui::NodeRef lockMark(ui::Place at) {
    const ui::NodeRef lock = ui::image({.file = {"icons/lock.png"}, .at = at, .size = ui::Size{20, 20}});
    lock->set(ui::Prop::Alpha, .7);
    lock->name = "LOCK";
    return lock;
}
