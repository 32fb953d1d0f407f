/*
 * Builds square icon buttons from catalogue rows and animates them as they are pressed.
 * getButton() looks up the row, lets the caller's overrides win field by field and hands the
 * result to the constructor, which adds the plate and the icon, chooses between a caption and a
 * hint, and registers the release action. Press feedback and beckon() both go through scale() and
 * keep their running transition in `bounce_`, so that a new movement can cancel the one before it.
 */
#include "XDCommon/buttons/XDButton.h"

#include "base/Error.h"
#include "base/tr.h"
#include "platform/press.h"
#include "platform/transitions.h"

using toolkit::buttonCatalogue;
using toolkit::CatalogueButton;

namespace {

// In the order of `ButtonShape`.
constexpr const char* plates[] = {
    "btns2/baseHexigon.png",
    "btns2/baseRoundedRect.png",
    "btns2/baseRoundedRectMetric.png",
    "btns2/baseRoundedRectChoice.png",
    "btns2/baseRoundedRectMetricChoice.png",
};

// The reference points into the static table, so callers may keep it. The match is exact, case
// included, and an unknown name throws instead of giving an empty button.
const CatalogueButton& entryNamed(std::string_view name) {
    const auto entry = std::ranges::find(buttonCatalogue(), name, &CatalogueButton::name);
    if (entry == buttonCatalogue().end())
        throw Error("We cannot find a button for the name: " + std::string(name));
    return *entry;
}

// The text is translated when the button is made; a row without a key skips tr() and gives an
// empty text.
std::string nameOf(const CatalogueButton& entry) {
    return entry.nameKey.empty() ? "" : tr(entry.nameKey);
}

}  // namespace

// With default overrides nothing replaces the row's values, and as `showCaption` is false there,
// the row's text becomes the hint.
Ptr<XDButton> XDButton::getButton(std::string_view name, ReleaseAction action) {
    return getButton(name, std::move(action), {});
}

Ptr<XDButton> XDButton::getButton(std::string_view name, ReleaseAction action, const Overrides& overrides) {
    const CatalogueButton& entry = entryNamed(name);
    // True if the text comes from the catalogue. Such a text is drawn only if the row is captioned
    // as well, whereas a caption from the overrides needs `showCaption` alone.
    const bool hasOwnName = overrides.caption.empty();
    const auto button = std::make_shared<XDButton>(
        Options{.onReleaseCallback = std::move(action),
                .size = overrides.size.value_or(entry.size),
                .color = overrides.color ? overrides.color : entry.color,
                .shape = overrides.shape.value_or(entry.shape),
                .imagePath = entry.imagePath(),
                .caption = hasOwnName ? nameOf(entry) : overrides.caption,
                .showCaption = overrides.showCaption && (entry.isCaptioned || !hasOwnName),
                .keys = overrides.keys});
    button->name = name;
    // The constructor has put an undrawn caption into the hint, so this can only be cleared
    // afterwards.
    if (overrides.hasLabel) button->hint.clear();
    return button;
}

XDButton::XDButton(Options options) : XD(std::move(options.box)) {
    // An empty action is refused here, at construction, and not at the first tap.
    const ReleaseAction action = *options.onReleaseCallback;
    if (!action) throw Error("onRelease is a required option to XDButton");

    // Plate and icon share this corner and size, so they cover each other exactly; only the plate
    // takes the tint.
    const ui::Place corner{0, 0, ui::TopLeft};
    const ui::Size size{options.size, options.size};
    add(ui::image({.file = {plates[int(options.shape)]}, .at = corner, .size = size, .tint = options.color}));
    if (!options.imagePath.empty()) add(ui::image({.file = {options.imagePath}, .at = corner, .size = size}));
    // The text goes to one place only: drawn under the button, or kept as the hint.
    if (options.showCaption && !options.caption.empty())
        caption = appendItem<XDText>(buttonCaption(options.caption, options.size));
    else
        hint = options.caption;

    // Held shrinks the button to .9, and a state other than Held or Counted puts it back to 1. A
    // counted tap jumps to 1.1 and settles to 1 within 300 ms; scale() comes first because it
    // cancels whatever `bounce_` still refers to.
    const auto show = [this](ui::Press::State state) {
        if (state != ui::Press::Counted) return scale(state == ui::Press::Held ? .9 : 1);
        scale(1.1);
        bounce_ = ui::to(scope_, *this, {.xScale = 1, .yScale = 1, .ms = 300});
    };
    ui::onRelease(*this, action, {.show = show, .keys = options.keys});
}

// Each beat waits 500 ms, grows for 200 ms and shrinks for 300 ms, then starts the next with one
// beat fewer, so the default of 4 takes about 4 seconds. The count ends at exactly 0, so `beats`
// must not be negative.
void XDButton::beckon(int beats) {
    if (beats == 0) return;
    const auto shrink = [this, beats] {
        bounce_ = ui::to(scope_, *this,
                         {.xScale = 1, .yScale = 1, .ms = 300, .done = [this, beats] { beckon(beats - 1); }});
    };
    // Cancels a beat that is still running, so a second call starts over from normal size.
    scale(1);
    bounce_ = ui::to(scope_, *this, {.xScale = 1.2, .yScale = 1.2, .ms = 200, .delay = 500, .done = shrink});
}

// The transition is cancelled before the scale is set, or it would go on and overwrite the new
// value.
void XDButton::scale(double scale) {
    scope_.cancel(bounce_);
    set(ui::Prop::XScale, scale);
    set(ui::Prop::YScale, scale);
}

// The text is centred under the plate and limited to its width: an edge of 32 gives x 16, y 34 and
// a width of 32.
XDText::Options buttonCaption(const std::string& text, double edge) {
    return {.text = text,
            .x = edge / 2,
            .y = edge + 2,
            .font = ItalicFontName,
            .fontSize = 9,
            .align = ui::Align::Centre,
            .scalingToWidthX = edge,
            .leeway = {.height = 21}};
}
