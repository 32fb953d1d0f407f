/*
 * Builds the row of a match in a tournament's list: name, description, round type, participation,
 * icons and a standings button. The row's height depends on how tall the texts turn out, so the
 * texts are placed from the top down and leave the result in bottom_, from which the box behind
 * them takes its size. A tap on that background and a press of the button lead to separate
 * callbacks.
 */
#include "matches/tournaments/XDisplayMatchOfTournament.h"

#include "XDCommon/buttons/XDButton.h"
#include "display/buttons/XDisplayTapIcon.h"
#include "matches/tournaments/tournamentIcons.h"
#include "model/matches/XLogicMatch.h"
#include "model/rounds/XLogicRoundType.h"
#include "platform/press.h"

namespace {

constexpr double rowInset = 7, statusIcon = 25, standingsButton = 32;

}  // namespace

XDisplayMatchOfTournament::XDisplayMatchOfTournament(const Options& options) : options_(options) {
    // The group is added first so that it lies behind the texts, but it gets its box only after
    // addTexts has set bottom_.
    const auto background = add(ui::group());
    addTexts();
    addIcons();
    update();
    background->add(
        ui::box({.at = {1, 0, ui::TopLeft},
                 .size = {options_.maxWidth - 2, bottom_},
                 .fill = options_.isShaded ? ui::Paint{"GRAY_MEDIUM", .25} : ui::Paint{"WHITE", .5},
                 .line = "GRAY",
                 .lineWidth = 3}));
    // Without a callback the background takes no taps at all.
    if (options_.tapCallback) ui::onRelease(*background, options_.tapCallback);
}

void XDisplayMatchOfTournament::addTexts() {
    const XLogicMatch& match = **options_.match;
    // Leaves room for two icons with their gaps. In a row of 400 this is 400 - 58 - 14 = 328, so
    // the name ends at 335 and the second icon starts at 339.
    const double besideIcons = options_.maxWidth - 2 * (statusIcon + 4) - 2 * rowInset;
    appendItem<XDText>({.text = match.name,
                        .x = rowInset,
                        .y = 6,
                        .font = BoldFontName,
                        .fontSize = 16,
                        .color = "VERY_DARK_ORANGE",
                        .scalingToWidthX = besideIcons,
                        .leeway = {.isName = true},
                        .embossed = true});
    const auto description = appendItem<XDText>({.text = match.getDescriptionString(),
                                                 .x = rowInset,
                                                 .y = 34,
                                                 .width = options_.maxWidth - 30,
                                                 .font = ItalicFontName});
    // The description starts at 34, so this leaves a gap of 4 below it: a description 20 high puts
    // the round at 58.
    double y = 38 + description->measure().h;
    const auto type = match.roundType();
    const auto round = appendItem<XDisplayDescriptorAndValue>(
        {.box = {.maxWidth = options_.maxWidth - 2 * rowInset},
         .keywordText = tr("round"),
         .valueText = type ? type->getDisplayString() : tr("xdCardMatch_noRound"),
         .fontSize = 12,
         .valueTextColor = type ? "VERY_DARK_ORANGE" : ui::Color("RED_MEDIUM")},
        {.x = rowInset, .y = y});
    y += round->measure().h + 3;
    // The text is a placeholder until `update` sets the real value, so `update` must not run
    // before this item exists.
    archerCountDescriptor_ = appendItem<XDisplayDescriptorAndValue>(
        {.keywordText = tr("participation"), .valueText = tr("fetching"), .fontSize = 12},
        {.x = rowInset, .y = y});
    // Allows 24 for the participation line. With y at 90 the row ends at 114, and the button,
    // placed 5 above that edge, starts at 77.
    bottom_ = y + 24;
    appendItem(XDButton::getButton("STANDINGS",
                                   [this] {
                                       if (options_.gotoMatchSummaryCallback)
                                           options_.gotoMatchSummaryCallback();
                                   }),
               {.x = options_.maxWidth - standingsButton - rowInset, .y = bottom_ - standingsButton - 5});
}

void XDisplayMatchOfTournament::addIcons() {
    // Icons are placed from right to left, so the first is outermost: in a row of 400 they start
    // at 368 and 339.
    double x = options_.maxWidth - rowInset;
    for (const auto& icon : matches::iconsOf(**options_.match)) {
        x -= statusIcon;
        appendItem<XDisplayTapIcon>({.iconPath = icon.path, .size = statusIcon, .tapString = icon.help},
                                    {.x = x, .y = 5});
        x -= 4;
    }
}

void XDisplayMatchOfTournament::update() {
    // Only the participation is read again. The other texts and the icons stay as they were built.
    archerCountDescriptor_->setValue(matches::participationIn(**options_.match));
}
