/*
 * Shows one round under a header and two lines for its name and date. For a report that is not
 * local, a button fetches the round's details again through the report's manager. Both the first
 * display and a successful fetch go through showRound(), which replaces the body; a failed fetch
 * gives a warning and leaves the body as it was.
 */
#include "rounds/summaries/OverlayRoundSummary.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/tr.h"
#include "display/panels/XDSceneHeader.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "reports/ReportManager.h"
#include "rounds/summaries/XDisplaySummaryRound.h"

namespace {

// Used for the button's size and for the room that addLine() leaves beside the text, so the two
// stay in step.
constexpr double buttonEdge = 36;

}  // namespace

void OverlayRoundSummary::open(const Route& route) {
    const XLogicRound& round = **route.round;
    addHeader(route.archer);
    addLine(round.roundType->getDisplayString(), contentTop, BoldFontName, 16);
    addLine(round.getDateString(), contentTop + 20, ItalicFontName, 14);
    if (!route.manager->isLocal()) addRefreshButton(route);
    showRound(route.archer, route.round);
}

void OverlayRoundSummary::showRound(const Uuid& archer, const Ptr<XLogicRound>& round) {
    constexpr double top = contentTop + 40;
    // Without this, a round fetched again would be drawn on top of the earlier body.
    if (body_) body_->remove();
    // The body gets the height that is left below the two lines, which take 40 under the header.
    body_ = panel->appendItem<XDisplaySummaryRound>(
        {.archer = archer, .round = round, .maxWidth = width, .maxHeight = height - top}, {.y = top});
}

void OverlayRoundSummary::addRefreshButton(const Route& route) {
    // The archer is copied, since the route is a reference and the reply can come after open() has
    // returned.
    const auto show = [this, archer = *route.archer](const Ptr<XLogicRound>& round) {
        showRound(archer, round);
    };
    const auto tell = [] { notices().transientWarning(tr("newAnalysis_roundNotFound")); };
    // `show` and `tell` are captured by value for the same reason: they are locals of this method,
    // and the button outlives it.
    const auto fetchAgain = [=, this, uuid = (*route.round)->uuid, manager = *route.manager] {
        manager->fetchRoundDetails(uuid, {scope_, {.ok = show, .failed = tell}});
    };
    panel->appendItem(XDButton::getButton("CLOUDRESYNC", fetchAgain, {.size = buttonEdge}),
                      {.x = width - buttonEdge - 4, .y = contentTop});
}

void OverlayRoundSummary::addHeader(const Uuid& archer) {
    panel
        ->appendItem<XDSceneHeader>({.maxWidth = width,
                                     .title = tr("sceneRoundSummary_title"),
                                     .backCallback = [this] { goBack(); },
                                     .homeCallback = goHome,
                                     .profileCallback = XDProfileButton::DEFAULT})
        ->setArcherUUID(archer);
}

void OverlayRoundSummary::addLine(const std::string& text, double y, const char* font, double fontSize) {
    const auto line = panel->add(ui::text({.text = oneLine(text),
                                           .at = {7, y, ui::TopLeft},
                                           .font = font,
                                           .fontSize = fontSize,
                                           .color = "VERY_DARK_ORANGE"}));
    // Keeps the text clear of the refresh button. With a width of 320, the text may take 320 - 14
    // - 36 = 270 and ends at 277, while the button starts at 320 - 36 - 4 = 280. The room is left
    // even if there is no button.
    squeeze(*line, width - 14 - buttonEdge);
}
