#include "rounds/summaries/XDWidgetSummaryRound.h"

#include "base/Notices.h"
#include "base/tr.h"
#include "rounds/summaries/XDisplaySummaryRound.h"

XDWidgetSummaryRound::XDWidgetSummaryRound(const Uuid& archer, const Json& serverRecord, ui::Size room) {
    if (const auto round = XLogicRound::populateFauxRound(serverRecord))
        appendItem<XDisplaySummaryRound>({.archer = archer,
                                          .round = round,
                                          .maxWidth = room.w,
                                          .maxHeight = room.h,
                                          .pixelDiameter = room.w - 20});
    else
        notices().transientWarning(tr("summary_noRound"));
}
