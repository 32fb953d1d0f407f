/*
 * Builds a modal panel from the top down: a match result or an end message, a row for each action
 * on offer, a cancel button, and finally the plate behind them. `height_` is the running lower
 * edge of what has been built, so the order of the calls is the order on the screen, and the plate
 * must come last. Rows, cancel, the back action and a tap on the background all lead to `close`,
 * where the first call wins and later ones are refused.
 */
#include "scoring/XDisplayEndOfEndSetOptions.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/appColors.h"
#include "app/look/covers.h"
#include "base/Notices.h"
#include "base/Random.h"
#include "base/tr.h"
#include "data/settings/sharedSettings.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/scoreLine.h"
#include "platform/press.h"
#include "platform/transitions.h"

namespace {

// A button of 40 in a pitch of 50 leaves 10 between rows. The caption starts at 60, which is 10 to
// the right of the icon.
constexpr double margin = 10, buttonSize = 40, rowPitch = 50, captionLeft = margin + rowPitch;

ui::Color colorOf(std::string_view button) {  // green starts something, orange shows results
    return button == "ARROW_RIGHT" ? "QEL_GREEN" : button == "BACK" ? "GRAY" : ui::Color("QEL_ORANGE");
}

}  // namespace

XDisplayEndOfEndSetOptions::XDisplayEndOfEndSetOptions(const Options& options)
    : Modal({}, {"BLACK", .5}), width_(options.pixelDiameter) {
    panel_ = add(ui::group({.x = screenCentre().x, .y = screenCentre().y}));
    content_ = panel_->add(ui::group());

    // The set is dereferenced here without a test, so the pointer in the options must not be null.
    const XLogicSet& set = **options.endSet;
    const auto next = set.round()->getNextUnshotEndSet(set);
    matchRule(set.round()->roundType->matchTypeEnum) ? addResult(set) : addEndMessage(set, !next);

    // Wraps an action so that it runs while the panel is still shrinking, and only if this call
    // began the closing. A second tap during the 300 ms finds `close` returning false and runs
    // nothing.
    const auto atOnce = [this](const Action& action) {
        return [this, action] {
            if (close()) action();
        };
    };
    if (next && options.onNextEndSet)
        addChoice("ARROW_RIGHT", tr("sceneEditEndMoveToNextEndSet"), next->getDisplayString(),
                  atOnce(options.onNextEndSet));
    if (options.onSummary) addChoice("SUMMARY", tr("sceneEditEndReview"), {}, atOnce(options.onSummary));
    if (options.onAnalysis) addChoice("ANALYSIS", tr("sceneEditEndAnalyze"), {}, atOnce(options.onAnalysis));
    // This action is handed to `close` and not wrapped like the others, so it runs after the panel
    // has been removed.
    if (const Action leave = options.onReturnToRoundList)
        addChoice("BACK", tr("sceneEditEndReturn"), {}, [this, leave] { close(leave); });
    addCancel();
    addPlate();

    // The panel is already at its full size, and the animation starts from a hundredth of it. It
    // has to follow the building of the content.
    ui::from(scope_, *panel_, {.xScale = .01, .yScale = .01, .ms = 500, .ease = ui::Ease::OutQuad});
}

void XDisplayEndOfEndSetOptions::addResult(const XLogicSet& set) {
    // The height is reserved before the verdict is looked at, so the rows start at 98 even if the
    // match is undecided and nothing is written above them.
    height_ = 98;
    const Verdict verdict = set.fetchMatchSummary();
    if (!verdict.isDecided()) return;

    const auto write = [this](const std::string& text, double y, double fontSize, ui::Color color) {
        squeeze(*content_->add(ui::text({.text = text,
                                         .at = {width_ / 2, y, ui::Top},
                                         .font = BoldFontName,
                                         .fontSize = fontSize,
                                         .color = color})),
                width_ - 30);
    };
    const bool hasWon = verdict.state == XEnumMatchStatus::WIN;
    const auto& phrases = hasWon ? trList("db_eliminationWinPhrases") : trList("db_eliminationLossPhrases");
    write(hasWon ? tr("shootOff_youWin") : tr("shootOff_youLose"), 15, 24, "VERY_DARK_ORANGE");
    // The highest index is the size less one, so the list of phrases must have at least one entry.
    write(phrases[Random::whole(0, int(phrases.size()) - 1)], 45, 20, "DARK_ORANGE");
    write(tr("labelAndValue", tr("score"),
             std::to_string(verdict.forUs) + " : " + std::to_string(verdict.against)),
          72, 16, "VERY_DARK_ORANGE");
}

// After the last end-set of a round, the round's score is shown, too.
void XDisplayEndOfEndSetOptions::addEndMessage(const XLogicSet& set, bool isLast) {
    const auto text = content_->add(ui::text({.text = tr("sceneEditEndEndOfEndSet"),
                                              .at = {margin + 2, margin + 4, ui::TopLeft},
                                              .font = ItalicFontName,
                                              .fontSize = 14,
                                              .width = width_ - 55,
                                              .color = "VERY_DARK_ORANGE",
                                              .embossed = true}));
    // The text starts at 14, so this leaves 16 below it. A text 20 high ends at 34 and makes the
    // height 50; the score of a last end-set then starts at 40.
    height_ = text->size().h + 3 * margin;
    if (!isLast) return;
    const auto score = content_->add(
        ui::text({.text = scoreLine(set.round()->fetchScore(), sharedSettings::doShowHits.get()),
                  .at = {margin + 2, height_ - margin, ui::TopLeft},
                  .font = BoldFontName,
                  .fontSize = 16,
                  .color = "DARK_ORANGE"}));
    squeeze(*score, width_ - 2 * margin - 4);
    // A score 18 high that starts at 40 ends at 58, and the height grows from 50 to 70, so 12 are
    // left before the first row.
    height_ += score->size().h + 2;
}

// Icon and words get the same action, and nothing here closes the panel: the action that is passed
// in has to do so itself.
void XDisplayEndOfEndSetOptions::addChoice(std::string_view button, const std::string& caption,
                                           const std::string& detail, Action action) {
    const auto icon = content_->add(XDButton::getButton(
        button, action, {.size = buttonSize, .color = colorOf(button), .hasLabel = true}));
    icon->moveTo(margin, height_);

    const double width = width_ - captionLeft - margin;
    // The group's origin is the middle of the button's height. A caption alone is centred on it;
    // with a detail, the caption stands on that line and the detail hangs below it.
    const auto words = content_->add(ui::group({.x = captionLeft, .y = height_ + buttonSize / 2}));
    // Fills the group to the full width and the button's height, so that the area to touch does
    // not depend on how long the caption is.
    words->add(ui::box({.at = {0, 0, ui::Left}, .size = {width, buttonSize}, .fill = "TRANSPARENT"}));
    squeeze(*words->add(ui::text({.text = caption,
                                  .at = {0, 0, detail.empty() ? ui::Left : ui::BottomLeft},
                                  .font = BoldFontName,
                                  .fontSize = 16,
                                  .color = "VERY_DARK_ORANGE"})),
            width);
    if (!detail.empty())
        squeeze(*words->add(
                    ui::text({.text = detail, .at = {0, 0, ui::TopLeft}, .fontSize = 12, .color = "BLACK"})),
                width);
    ui::onRelease(*words, action);
    height_ += rowPitch;
}

// The height is raised here as well, although no row follows, because the plate must reach below
// this button.
void XDisplayEndOfEndSetOptions::addCancel() {
    content_
        ->add(std::make_shared<XDisplayMenuButton>(
            MenuButton::Options{.buttonTitle = tr("cancel"),
                                .releaseAction = [this] { close(); },
                                .size = MenuButton::isMini,
                                .backgroundColor = "BUTTON_BGCOLOR_RED"}))
        ->moveTo(width_ / 2, height_ + buttonSize / 2);
    height_ += rowPitch;
}

// Both shifts use half the final size, which brings the middle of the content to the panel's
// origin. A row added after this would lie outside the plate and off centre.
void XDisplayEndOfEndSetOptions::addPlate() {
    const auto plate = panel_->add(
        ui::box({.size = {width_, height_}, .corner = 4, .fill = appColors::orangeGradientDarker}));
    // The plate is added after the content and would cover it if it stayed in front.
    plate->toBack();
    consumeTouches(*plate);
    content_->set(ui::Prop::X, -width_ / 2);
    content_->set(ui::Prop::Y, -height_ / 2);
}

bool XDisplayEndOfEndSetOptions::close(Action afterwards) {
    // The exchange sets the flag and reads its former value in one step. A refused call also drops
    // its `afterwards`, so two choices cannot both run.
    if (std::exchange(isClosing_, true)) {
        refuse();
        return false;
    }
    ui::to(scope_, *panel_, {.xScale = .01, .yScale = .01, .ms = 300, .ease = ui::Ease::OutQuad});
    // The delay equals the length of the shrinking above; change the two together, or the panel
    // vanishes early or lingers.
    scope_.afterOpen(300, [this, afterwards] {
        const Action next = afterwards;  // `remove` destroys this function and what it has captured
        remove();
        if (next) next();
    });
    return true;
}
