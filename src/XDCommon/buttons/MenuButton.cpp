/*
 * Builds a button from a plate, marks and texts in one group, `face_`, which is scaled while a
 * finger holds it. The marks must come before the texts, because an icon narrows the room that the
 * title is then fitted into. A release goes through `released`, which drops quick repeats and
 * calls the action after a short pop; the return key calls it directly.
 */
#include "XDCommon/buttons/MenuButton.h"

#include "XDCommon/texts/squeeze.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "platform/press.h"
#include "platform/transitions.h"

namespace {

constexpr double popMs = 50, airOverText = 9;

// A `wrapWidth` of 0 keeps the title of that size from wrapping, even if the options enable it.
struct Kind {
    const char* plate;
    double iconEdge, wrapWidth;
};
// In the order of `MenuButton::Size`.
// clang-format off
constexpr Kind kinds[] = {
    {"buttonBlankShort.png",   33, 0},
    {"buttonBlankShort.png",   33, 0},
    {"buttonBlank.png",        33, 0},
    {"buttonBlankFatMini.png", 40, 0},
    {"buttonBlankFat.png",     40, 0},
    {"buttonBlankFat.png",     40, 150},
    {"buttonBlankFat.png",     40, 220},
};
// clang-format on

double airBeside(MenuButton::Size size) {  // the text, at either side
    return size == MenuButton::isMini ? 11 : 6;
}

// Widens only a mini button without an icon or a set text width, and never makes it narrower than
// its plate. A word of 70 asks for 70 + 2 * 11 = 92; one of 110 asks for 132 and gets 120, unless
// the box sets another maximum.
ui::Size grownForTitle(ui::Size plate, const MenuButton::Options& options) {
    if (options.size != MenuButton::isMini || !options.icon.empty() || options.maxTextWidth) return plate;
    const double word =
        ui::measure({.text = options.buttonTitle, .font = options.font, .fontSize = options.fontSize}).w;
    plate.w =
        std::max(plate.w, std::min(word + 2 * airBeside(options.size), options.box.maxWidth.value_or(120)));
    return plate;
}

}  // namespace

// The contents are laid out around the centre of `face_`, wherever the button has its origin. For
// a size of 100 by 40, an origin of (0, 0) puts that centre at (50, 20), and one of (.5, .5)
// leaves it at (0, 0).
MenuButton::MenuButton(const Options& options, const Plan& plan)
    : XD(options.box),
      size_(grownForTitle(plan.size, options)),
      releaseAction_(options.releaseAction),
      burstMs_(plan.burstMs),
      face_(add(ui::group({.x = (.5 - plan.origin.x) * size_.w, .y = (.5 - plan.origin.y) * size_.h}))),
      textRight_(size_.w / 2 - airBeside(options.size)),
      textLeft_(-textRight_),
      alignLeft_(options.alignLeft),
      wraps_(options.wrapEnabled && kinds[options.size].wrapWidth > 0) {
    addPlate(options);
    addMarks(options, plan);
    addTexts(options, plan);
    if (!options.textImage.empty())
        face_->add(ui::image({.file = {"buttonOverlays/" + options.textImage + ".png"}, .size = size_}));
    set(ui::Prop::XScale, options.targetScale);
    set(ui::Prop::YScale, options.targetScale);

    // Scales `face_` and not the button, whose own scale holds `targetScale`.
    const auto show = [this](ui::Press::State state) { scale(state == ui::Press::Held ? .9 : 1); };
    ui::onRelease(*this, [this](const ui::Touch& touch) { released(touch); }, {ui::Press::OnIt, show});
}

double MenuButton::iconEdge(const Options& options) {
    return options.size == isFatHalf ? options.iconSize : kinds[options.size].iconEdge;
}

void MenuButton::updateText(const std::string& text) {
    title_->text(text);
    // The room ends at the icon, if there is one, or at the limit of the plan, whichever is
    // narrower.
    const ui::Size room{std::min(titleLimit_, textRight_ - textLeft_), size_.h - airOverText};
    if (wraps_) {
        // A wrapped title shrinks evenly and never grows. One of 200 by 60 in a room of 150 by 40
        // gets the smaller of .75 and .67.
        const double scale = std::min({1., room.w / title_->size().w, room.h / title_->size().h});
        for (const ui::Prop side : {ui::Prop::XScale, ui::Prop::YScale}) title_->set(side, scale);
    } else {
        squeeze(*title_, room.w, {.height = subtext_->text().empty() ? room.h : 0});
    }
    // Measured after the fitting, since the place depends on the final width.
    const double half = title_->extent().w / 2;
    // The title is placed by its centre. With a room from -44 to 20 and a half width of 30, a
    // wished 0 becomes -10, so that the right edge ends at 20. If both edges cannot be kept, the
    // left one wins.
    title_->set(ui::Prop::X,
                std::max(textLeft_ + half, alignLeft_ ? textLeft_ : std::min(titleX_, textRight_ - half)));
}

void MenuButton::setSubtext(const std::string& text) {
    subtext_->text(text);
    // The subtext is centred on 0, so twice the distance to the right limit keeps it clear of the
    // icon, too.
    squeeze(*subtext_, 2 * textRight_);
}

void MenuButton::addPlate(const Options& options) {
    const auto plate = face_->add(ui::group());
    background_ = plate->add(
        ui::image({.file = {kinds[options.size].plate}, .size = size_, .tint = options.backgroundColor}));
    plate->add(ui::image({.file = {"buttonGlaze.png"}, .size = size_}));
    // Fades plate and glaze together, while texts and icon keep their own alpha.
    plate->set(ui::Prop::Alpha, options.backgroundAlpha);
}

void MenuButton::addMarks(const Options& options, const Plan& plan) {
    if (!options.icon.empty()) {
        const double x = plan.iconX + options.iconXOffset, edge = iconEdge(options);
        face_->add(ui::image(
            {.file = {options.icon + ".png"}, .at = {x, options.iconYOffset}, .size = ui::Size{edge, edge}}));
        // The text ends where the icon begins: an icon of 33 at x = 30 leaves room up to 13.5.
        textRight_ = std::min(textRight_, x - edge / 2);
    }
    if (options.showCloud)
        face_->add(ui::image({.file = {"qelIcons/cloud.png"}, .at = {43, -3}, .size = ui::Size{30, 30}}));
}

void MenuButton::addTexts(const Options& options, const Plan& plan) {
    subtext_ = face_->add(ui::text({.at = {0, plan.subtextBottom, ui::Bottom},
                                    .font = ItalicFontName,
                                    .fontSize = 10,
                                    .color = "MENU_BUTTON_SUBTEXT"}));
    title_ = face_->add(ui::text({.at = {0, plan.title.y + options.yTextOffset},
                                  .font = options.font,
                                  .fontSize = options.fontSize,
                                  .width = options.wrapEnabled ? kinds[options.size].wrapWidth : 0,
                                  .align = ui::Align::Centre,
                                  .color = options.fontColor,
                                  .embossed = true}));
    title_->set(ui::Prop::Alpha, plan.titleAlpha);
    titleX_ = plan.title.x + options.xTextOffset;
    // A plate that was widened for its title passes the gain on: from 60 to 92, the limit grows by
    // 32.
    titleLimit_ = plan.titleLimit + size_.w - plan.size.w;
    // The subtext must be set first, because `updateText` limits the title's height only when
    // there is none.
    setSubtext(options.subtext);
    updateText(options.buttonTitle);
}

bool MenuButton::isOk() const {
    // Compares the text now shown, so `updateText` can change whether the button answers the
    // return key.
    return title_->text() == tr("ok");
}

bool MenuButton::handleReturnKey() {
    if (!isOk()) return false;
    // The action expects a touch, so one that has just ended on this button is made up for it.
    releaseAction_({.phase = ui::Phase::Ended, .ms = Clock::ms(), .target = this});
    return true;
}

void MenuButton::released(const ui::Touch& touch) {
    const bool isSecond = secondTap_.isExpected(burstMs_);
    // Asked first and renewed afterwards, even for a tap that is dropped.
    secondTap_.expect();
    if (isSecond) return;
    scale(1.1);
    ui::to(scope_, *face_, {.xScale = 1, .yScale = 1, .ms = popMs});
    // Waits until the pop is over. The touch is copied, as the reference is not good for that
    // long, and the timer is in `scope_`, so a button removed meanwhile does not act.
    scope_.after(popMs, [this, touch] { releaseAction_(touch); });
}

void MenuButton::scale(double scale) {
    face_->set(ui::Prop::XScale, scale);
    face_->set(ui::Prop::YScale, scale);
}
