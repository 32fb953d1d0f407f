/*
 * Builds a row of two-state buttons from a fixed table and reports each press to the owner as a
 * flag with its new value. The options stay with the owner, who calls show() to bring the buttons
 * in line with them.
 */
#include "rounds/choice/options/OptionToggles.h"

#include "base/tr.h"

namespace rounds {

using rounds::Flag;

namespace {

struct Side {
    const char *image, *helpKey, *captionKey;

    // Turns a table entry into a button state: "timer" becomes "btns/toggles/timer.png". The table
    // lists the help key before the caption key, while the state takes the caption first.
    XDToggleButton::State state(bool value) const {
        return {value, "btns/toggles/" + std::string(image) + ".png", tr(captionKey), tr(helpKey)};
    }
};
// The order of the table is the order of the buttons, whatever the order of the requested flags.
struct Toggle {
    Flag flag;
    Side on, off;
};
// clang-format off
constexpr Toggle toggles[] = {
    {Flag::InsideOut, {"insideOut", "useInsideOut",   "insideOut"}, {"insideOutNot", "useOutsideIn",      "outsideIn"}},
    {Flag::Numbered,  {"numbered",  "useNumbered",    "numbered"},  {"numberedNot",  "useNumberedNot",    "unnumbered"}},
    {Flag::Metrics,   {"metrics",   "useShotMetrics", "metricsOn"}, {"metricsNot",   "useShotMetricsNot", "metricsOff"}},
    {Flag::Timer,     {"timer",     "timerOn",        "timerOn"},   {"timerNot",     "timerOff",          "timerOff"}},
};
// clang-format on

}  // namespace

OptionToggles::OptionToggles(const Options& options) : XDLayoutHorizontal({.xItemGap = 10}) {
    for (const Toggle& toggle : toggles) {
        // A button needs both: the owner asks for the flag, and the offer allows it.
        if (!std::ranges::count(options.flags, toggle.flag) || !isOffered(options.offer, toggle.flag))
            continue;
        // Copies the handler and the flag, because the options passed to the constructor may be
        // gone when the button is pressed.
        const auto stepped = [pressed = options.pressed, flag = toggle.flag](
                                 const XDToggleButton::State& state) { pressed(flag, state.isOn()); };
        // All buttons start as off, so the owner has to call show() to display other values.
        const auto button =
            appendItem<XDToggleButton>({.states = {toggle.on.state(true), toggle.off.state(false)},
                                        .initialValue = false,
                                        .callback = stepped,
                                        .size = 50});
        button->name = toggle.on.image;
        toggles_[toggle.flag] = button;
    }
}

// Sets only the buttons whose value differs and leaves the others untouched. Flags without a
// button are skipped.
void OptionToggles::show(const RoundOptions& options) {
    for (const auto& [flag, toggle] : toggles_)
        if (const XDToggleButton::Value on = isOn(options, flag); toggle->value() != on) toggle->setValue(on);
}

}  // namespace rounds
