/*
 * Opens a blocking pop-up with the summary of a round and the archer's name as subtitle, and
 * refuses a round that has no archer.
 */
#include "matches/standings/showRoundOf.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "display/popups/XDBlockingPopup.h"
#include "matches/standings/standings.h"
#include "rounds/summaries/XDWidgetSummaryRound.h"

void matches::showRoundOf(Scope& owner, const Json& round) {
    const auto standing = Standing::of(round);
    if (!standing) return refuse();
    notices().playSound("click");
    // `round` is captured by reference, so it must live until the pop-up has built its content;
    // the archer's id is copied.
    const auto summary = [&round, archer = standing->archer](double width, double height) {
        return std::make_shared<XDWidgetSummaryRound>(archer, round, ui::Size{width, height});
    };
    nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                         .title = tr("sceneSummaryRoundSummary"),
                                         .subtitle = standing->name,
                                         .userUUID = standing->archer,
                                         .contentBuilder = summary});
}
