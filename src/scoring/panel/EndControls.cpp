#include "scoring/panel/EndControls.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/storage/BuildSettings.h"
#include "platform/press.h"

namespace scoring {

namespace {

constexpr double buttonSize = 35, margin = 2, dimmed = .3;
constexpr double lineY = 18;  // the middle of the header's buttons

struct Corner {  // of the header, at the right
    double badge, counter;
};
Corner corner() {  // the cloud's badge lies over every screen, if there is a service
    return buildSettings().cloudURL.empty() ? Corner{0, 88} : Corner{44, 58};
}

}  // namespace

double EndControls::checkMarkFromRight() {
    constexpr double gap = 7;
    return corner().badge + 2 * margin + corner().counter + gap + checkMarkSide / 2;
}

EndControls::EndControls(const Options& options) {
    using enum EndButtons::Forward;
    const auto places = buttonPlaces(options.width, true);
    endString_ =
        add(ui::text({.at = {options.width - corner().badge - 2 * margin - corner().counter / 2, lineY},
                      .font = BoldFontName,
                      .fontSize = 16,
                      .color = "DARK_ORANGE"}));
    lastEndButton_ = addButton("ARROW_LEFT", places[0], *options.lastEnd);
    forwardButtons_ = {{Next, addButton("ARROW_RIGHT", places[1], *options.nextEnd)},
                       {Plus, addButton("PLUS", places[1], *options.plusEnd)},
                       {CheckMark, addButton("SUBMIT", places[1], *options.checkMarkButton)}};
    if (options.matchPoints) addButton("SCALES", places[2], options.matchPoints);
    addCheckMark(options.width - checkMarkFromRight(), options.checkMarkTap);
    visible(false);
}

std::vector<ui::Rect> EndControls::buttonPlaces(double width, bool isMatch) {
    const double right = width - buttonSize - margin;
    std::vector<ui::Rect> places{{margin, buttonOffsetY, buttonSize, buttonSize},
                                 {right, buttonOffsetY, buttonSize, buttonSize}};
    if (isMatch)  // just clear of the face
        places.push_back({right, buttonOffsetY + 41, buttonSize, buttonSize});
    return places;
}

ui::NodeRef EndControls::addButton(std::string_view name, const ui::Rect& place, ReleaseAction action) {
    const auto button = add(XDButton::getButton(name, std::move(action), {.size = buttonSize}));
    button->moveTo(place.x, place.y);
    return button;
}

void EndControls::addCheckMark(double x, std::function<void()> tapped) {
    const auto mark = add(ui::group({.x = x, .y = lineY}));
    const auto addImage = [&](const char* name, ui::Paint tint) {
        const auto image = mark->add(ui::image({.file = {std::string("icons/") + name + ".png"},
                                                .size = ui::Size{checkMarkSide, checkMarkSide},
                                                .tint = std::move(tint)}));
        image->name = name;
        return image;
    };
    checkOff_ = addImage("checkmarkEmpty", {"WHITE", .5});
    checkOn_ = addImage("checkmarkFilled", "WHITE");
    ui::onRelease(*mark, tapped);
}

void EndControls::show(const XLogicEnd& end) {
    const EndButtons buttons = endButtonsOf(end);
    visible(true);
    endString_->text(buttons.counter);
    squeeze(*endString_, corner().counter);
    lastEndButton_->set(ui::Prop::Alpha, buttons.canGoBack ? 1 : dimmed);
    for (const auto& [forward, button] : forwardButtons_) {
        button->visible(forward == buttons.forward);
        button->set(ui::Prop::Alpha, buttons.canGoForward ? 1 : dimmed);
    }
    checkOn_->visible(end.isComplete);
    checkOff_->visible(!end.isComplete);
}

}  // namespace scoring
