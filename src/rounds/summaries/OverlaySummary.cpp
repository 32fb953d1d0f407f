/*
 * Turns the record in the route into a summary subject, then builds a header and a tabbed summary
 * from it. The subject decides the title and whose profile the header shows.
 */
#include "rounds/summaries/OverlaySummary.h"

#include "base/tr.h"
#include "display/panels/XDSceneHeader.h"
#include "rounds/summaries/TabbedSummary.h"

using rounds::SummarySubject;
using rounds::TabbedSummary;

void OverlaySummary::open(const Route& route) {
    // The route's variant has two kinds of record and the subject's has three, so the record is
    // unwrapped here and wrapped again. The subject prefers the shooter of the record's event to
    // the archer in the route, so the header asks the subject.
    const auto subject =
        std::visit([&](const auto& record) { return SummarySubject(record, route.archer); }, *route.of);
    panel
        ->appendItem<XDSceneHeader>({.maxWidth = width,
                                     .title = subject.isWholeRound() ? tr("sceneSummaryRoundSummary")
                                                                     : tr("xdEndSetSummarySliderPanel_title"),
                                     .backCallback = [this] { goBack(); },
                                     .profileCallback = XDProfileButton::DEFAULT})
        ->tellWhose(subject.archer());
    panel->appendItem(std::make_shared<TabbedSummary>(subject, ui::Size{width, height - contentTop}),
                      {.y = contentTop});
}
