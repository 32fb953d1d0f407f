/*
 * Builds one settings row inside `group`, which the header creates before this constructor's body
 * runs. The heading comes first because its height sets the `y` of the button, and whether there
 * is a button then sets where the value lines start and how wide they may be. Pointers to the
 * texts and the lock are kept, so that the setters can change them later. A press on the button,
 * or on the row where that is enabled, ends in `releaseAction_`, while a toggle runs its own
 * action.
 */
#include "XDCommon/rows/XDLaunchPoint.h"

#include "XDCommon/texts/oneLine.h"
#include "base/Error.h"
#include "base/time/Clock.h"
#include "platform/press.h"
#include "platform/screen.h"
#include "platform/widgets.h"

namespace {

constexpr double buttonX = 10, rightMargin = 24;

// Room at the left for the mark before the heading: 24 for a number, 16 for the dot. Without a
// description there is no mark, so it is 0 and `headingLimit` loses only the right margin.
double dotEdge(const XDLaunchPoint::Options& options) {
    return !options.description ? 0 : options.number ? 24 : 16;
}

template <class Part>
Part& existing(const Ptr<Part>& part, const std::string& name) {
    // The parts are optional, so a setter may meet a null pointer. This turns it into an error
    // that names the part, in place of a null dereference.
    if (!part) throw Error("This launch point was made without " + name);
    return *part;
}

}  // namespace

XDLaunchPoint::XDLaunchPoint(const Options& options)
    : XDLaunchPoint(options,
                    {.dotIndent = 0, .headingIndent = 0, .textIndent = 18, .isTextClickable = false}) {}

XDLaunchPoint::XDLaunchPoint(const Options& options, Habits habits)
    : XDLayoutVertical({.box = options.box,
                        .maxWidth = options.maxWidth.value_or(ui::screen().width),
                        .frameStyle = styles::transparent,
                        .yItemGap = 2,
                        .alignmentHorizontally = options.alignmentHorizontally}),
      releaseAction_(options.releaseAction) {
    // The heading's height plus 1 keeps the button just below it. Without a description all starts
    // at 0.
    const double y = options.description ? addHeading(options, habits) + 1 : 0;
    const bool hasButton = addButton(options, y);
    // With the default button of 40 and an indent of 18 the words start at 58, and without a
    // button at 25.
    const double x = hasButton ? options.buttonSize + habits.textIndent : 25;
    // The stricter of two limits wins. With a width of 320, a dot and a button, the heading allows
    // 320 - 16 - 24 = 280, less 30 is 250, and the room right of `x` is 320 - 58 = 262, so the
    // lines get 250. Without a description the first becomes 266, and 262 wins.
    const double limit = std::min(headingLimit(options) - (hasButton ? 30 : 0), *box().maxWidth - x);

    // An empty string still makes the text, since only the presence of the option is tested. That
    // is what lets `setData1Text` fill it later.
    if (options.data1Text)
        data1_ = group->appendItem<XDText>({.text = oneLine(*options.data1Text),
                                            .font = BoldFontName,
                                            .fontSize = 13,
                                            .scalingToWidthX = limit,
                                            .leeway = {.isName = true}},
                                           {.x = x, .y = options.description ? y + 2 : 0});
    if (options.data2Text)
        data2_ = group->appendItem<XDText>({.text = *options.data2Text,
                                            .width = limit,
                                            .font = options.text2FontName,
                                            .fontSize = options.data2FontSize,
                                            .color = options.data2Color},
                                           {.x = x, .y = data1_ ? y + 20 : y});
    // A named or picture button already runs the release action, so the row then asks for no keys
    // of its own. A toggle runs a different action, so beside it, or with no button at all, the
    // row itself takes `Button`.
    const bool hasTwin = hasButton && options.toggleStates.empty();
    if (options.textClickable.value_or(habits.isTextClickable) && releaseAction_)
        ui::onRelease(*this, releaseAction_, {.keys = hasTwin ? ui::Press::Nothing : ui::Press::Button});
}

double XDLaunchPoint::headingLimit(const Options& options) const {
    return *box().maxWidth - dotEdge(options) - rightMargin;
}

double XDLaunchPoint::addHeading(const Options& options, Habits habits) {
    const double dot = dotEdge(options);
    // The mark and the heading share this middle. A dot with an edge of 16 has it at 8 down, a
    // number at 10.
    const ui::Place middle =
        options.number ? ui::Place{12, 10} : ui::Place{dot / 2 + habits.dotIndent, dot / 2};
    const double edge = options.number ? 17 : dot;
    const std::string picture = options.number ? "numbers/number" + std::to_string(*options.number) + ".png"
                                               : "icons/smallCircle.png";
    group->add(ui::image({.file = {picture}, .at = middle, .size = ui::Size{edge, edge}}));

    description_ = group->appendItem<XDText>({.text = oneLine(*options.description),
                                              .font = BoldFontName,
                                              .fontSize = options.descriptionFontSize,
                                              .color = "VERY_DARK_ORANGE",
                                              .scalingToWidthX = headingLimit(options),
                                              .leeway = {.isName = true},
                                              .embossed = true});
    const double height = description_->measure().h;
    // Centres the heading on the mark: a height of 12 beside a dot gives 8 - 6 = 2. A heading
    // taller than twice the middle would get a negative `y`, so it is held at 0 and grows
    // downwards only.
    description_->moveTo(dot + habits.headingIndent, std::max(middle.y - height / 2, 0.));
    // A number needs at least 2 * 10 = 20, even if the heading is lower, or the button would move
    // up into the picture.
    return options.number ? std::max(height, 2 * middle.y) : height;
}

// The first that is given wins: a catalogue button, then a picture, then a toggle. The toggle
// draws its own lock and returns early, so `lock_` stays null and `setLockVisibility` throws for
// such a row.
bool XDLaunchPoint::addButton(const Options& options, double y) {
    const Slot slot{.x = buttonX, .y = y};
    const double edge = options.buttonSize;
    if (!options.buttonName.empty()) {
        group->appendItem(
            XDButton::getButton(
                options.buttonName, [this](const ui::Touch& touch) { releaseAction_(touch); },
                {.size = edge, .color = options.buttonColor, .shape = options.buttonShape, .hasLabel = true}),
            slot);
    } else if (!options.buttonImage.empty()) {
        group->appendItem(ui::button({.at = {0, 0, ui::TopLeft},
                                      .size = {edge, edge},
                                      .image = {options.buttonImage},
                                      .onRelease = [this](ui::Node&) { doReleaseAction(); }}),
                          slot);
    } else {
        if (options.toggleStates.empty()) return false;
        group->appendItem<XDToggleButton>({.states = options.toggleStates,
                                           .initialValue = options.initialState,
                                           .callback = options.toggleAction,
                                           .size = edge,
                                           .isLocked = options.showLock},
                                          slot);
        return true;
    }
    lock_ = group->add(lockMark({38, y + 24}));
    // The mark is made even when it starts hidden, so that `setLockVisibility` has something to
    // show later.
    lock_->visible(options.showLock);
    return true;
}

void XDLaunchPoint::setDescriptionText(const std::string& text) {
    existing(description_, "a description").setText(oneLine(text));
}

void XDLaunchPoint::setDescriptionColor(ui::Paint color) {
    existing(description_, "a description").setColor(color);
}

void XDLaunchPoint::setData1Text(const std::string& text) {
    existing(data1_, "a first line").setText(oneLine(text));
}

void XDLaunchPoint::setData1Color(ui::Paint color) {
    existing(data1_, "a first line").setColor(color);
}

// The text goes in without `oneLine`, unlike the heading and the first line, because this one
// wraps within its width.
void XDLaunchPoint::setData2Text(const std::string& text) {
    existing(data2_, "a second line").setText(text);
}

void XDLaunchPoint::setLockVisibility(bool isVisible) {
    existing(lock_, "a button").visible(isVisible);
}

void XDLaunchPoint::doReleaseAction() {
    // There is no real touch here, so one is made up at the row's own origin, in stage
    // coordinates, with the phase of a finished press.
    const auto [x, y] = toStage({});
    releaseAction_({ui::Phase::Ended, x, y, x, y, Clock::ms(), this, true});
}
