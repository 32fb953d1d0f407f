/*
 * Shows where the archer is among the ends and offers the ways to go on. The constructor creates
 * every button once and hides the whole item; show then derives the counter, the forward button
 * and the check mark from the end it is given. The taps go straight to the callbacks in the
 * options, so show must be called again after the end has changed.
 */
#include "scoring/panel/EndControls.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/tr.h"
#include "model/scoring/XLogicEnd.h"
#include "platform/press.h"

namespace scoring {

namespace {

constexpr double dimmed = .3;

}  // namespace

EndControls::EndControls(const Options& options) : counterRoom_(options.places->counterRoom) {
    using enum EndButtons::Forward;
    // Asks for the match layout in any case, so that places[2] exists. Without matchPoints nothing
    // is put there.
    const auto places = options.places->buttons(options.width, true);
    endString_ = add(ui::text({.at = {options.width - options.places->counterFromRight, ControlPlaces::lineY},
                               .font = BoldFontName,
                               .fontSize = 16,
                               .color = "DARK_ORANGE"}));
    lastEndButton_ = addButton("ARROW_LEFT", "end_previous", places[0], *options.lastEnd);
    // Three buttons share one place, and show makes just the one visible that fits the end.
    forwardButtons_ = {{Next, addButton("ARROW_RIGHT", "nextTimerCycle", places[1], *options.nextEnd)},
                       {Plus, addButton("PLUS", "end_another", places[1], *options.plusEnd)},
                       {CheckMark, addButton("SUBMIT", "end_finish", places[1], *options.checkMarkButton)}};
    if (options.matchPoints) addButton("SCALES", "button_matchPoints", places[2], options.matchPoints);
    addCheckMark(options.width - options.places->checkMarkFromRight, options.checkMarkTap);
    visible(false);
}

ui::NodeRef EndControls::addButton(std::string_view name, const char* hintKey, const ui::Rect& place,
                                   ReleaseAction action) {
    const auto button =
        add(XDButton::getButton(name, std::move(action), {.size = place.w, .caption = tr(hintKey)}));
    button->moveTo(place.x, place.y);
    return button;
}

void EndControls::addCheckMark(double x, std::function<void()> tapped) {
    const auto mark = add(ui::group({.x = x, .y = ControlPlaces::lineY}));
    constexpr double side = ControlPlaces::checkMarkSide;
    const auto addImage = [&](const char* name, ui::Paint tint) {
        const auto image = mark->add(ui::image({.file = {std::string("icons/") + name + ".png"},
                                                .size = ui::Size{side, side},
                                                .tint = std::move(tint)}));
        image->name = name;
        return image;
    };
    checkOff_ = addImage("checkmarkEmpty", {"WHITE", .5});
    checkOn_ = addImage("checkmarkFilled", "WHITE");
    checkMark_ = mark;
    // The tap belongs to the group, so it works with either image.
    ui::onRelease(*mark, tapped);
}

void EndControls::show(const XLogicEnd& end) {
    const EndButtons buttons = endButtonsOf(end);
    visible(true);
    endString_->text(buttons.counter);
    // Comes after the new text, because its width decides how far it must be squeezed.
    squeeze(*endString_, counterRoom_);
    // Here only the alpha changes; the button keeps its action.
    lastEndButton_->set(ui::Prop::Alpha, buttons.canGoBack ? 1 : dimmed);
    for (const auto& [forward, button] : forwardButtons_) {
        button->visible(forward == buttons.forward);
        button->set(ui::Prop::Alpha, buttons.canGoForward ? 1 : dimmed);
    }
    checkMark_->hint = tr(end.isComplete ? "end_reopen" : "end_finish");
    checkOn_->visible(end.isComplete);
    checkOff_->visible(!end.isComplete);
}

}  // namespace scoring
