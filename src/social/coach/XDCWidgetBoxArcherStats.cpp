/*
 * Fills the box with an archer's shot counts, as a short column of text lines. The base class
 * decides when to call fetchData, and passes the stored answer to buildRendering whether it is new
 * or from an earlier session. Fields can be missing from an answer, so each line has its own
 * fallback.
 */
#include "social/coach/XDCWidgetBoxArcherStats.h"

#include <nlohmann/json.hpp>

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "XDCommon/texts/XDText.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"

namespace {

// Entries that are not numbers are skipped: [12, 0, "x", 30] lists 12, 0 and 30. A day with 0
// shots still counts as data.
std::string pastWeek(const Json& data) {
    std::string counts;
    for (const Json& day : member<Json>(data, "shotsPast7Days").value_or(Json::array()))
        if (day.is_number()) counts += (counts.empty() ? "" : ", ") + shownCount(day.get<std::int64_t>());
    return counts.empty() ? tr("cwidget_noPastWeek") : tr("cwidget_pastWeek", counts);
}

// The name is both the key in the answer and the key of the translated text, so a new period needs
// both. With scored = 40 and no unscored, the text gets 40, 0 and 40.
std::string month(const Json& data, const char* name) {  // empty: the cloud service did not say
    const auto shots = member<Json>(data, name);
    if (!shots || !shots->is_object()) return {};
    const auto scored = member<std::int64_t>(*shots, "scored").value_or(0);
    const auto unscored = member<std::int64_t>(*shots, "unscored").value_or(0);
    return tr(name, shownCount(scored), shownCount(unscored), shownCount(scored + unscored));
}

}  // namespace

XDCWidgetBoxArcherStats::XDCWidgetBoxArcherStats(const Uuid& archer, ui::Size room, std::int64_t listOpened)
    : XDCWidgetBox({.maxWidth = room.w,
                    .maxHeight = room.h,
                    .cwidgetName = "archerStats",
                    .recordUUID = archer,
                    .autoRefreshSeconds = 3600,
                    .since = listOpened}),
      archerUUID_(archer) {
    // Has to be done here and not in the base constructor, because it calls fetchData and
    // buildRendering, which are pure virtual there, and needs archerUUID_.
    setIsEnabled(true);
}

// Uses the scope of the app and not that of the box, so that the request can outlive the box and
// its answer can still be stored.
bool XDCWidgetBoxArcherStats::fetchData(utilsCloudReport::Handlers handlers) {
    return utilsCloudReport::fetchReportArcherData(appScope(), archerUUID_, "archerStatsForCard",
                                                   std::move(handlers));
}

Ptr<Component> XDCWidgetBoxArcherStats::buildRendering(const Json& data) {
    // The base class puts the rendering at x = 4, so 8 less leaves a margin of 4 on both sides.
    const double width = maxWidth() - 8;
    // The column starts at y = 2 and so ends at height - 13 at most, where the base class puts the
    // line with the age. In a box of height 80 that is 67.
    const auto column = std::make_shared<XDLayoutVertical>(XDLayoutVertical::Options{
        .box = {.maxHeight = measure().h - 15, .squeeze = true}, .maxWidth = width});
    const auto add = [&](const std::string& text, double room, const char* font, ui::Color color) {
        if (text.empty()) return;
        column->appendItem<XDText>(
            {.text = text, .font = font, .fontSize = 10, .color = color, .scalingToWidthX = room});
    };
    // An unknown total is shown as question marks, since 0 would say that the archer has not shot.
    const auto all = member<std::int64_t>(data, "shotsAllTime");
    add(tr("cwidget_allShots", all ? shownCount(*all) : "???"), width, BoldFontName, "BLACK");
    add(pastWeek(data), width, NormalFontName, "RED_DARK");
    for (const char* name : {"shotsThisMonth", "shotsLastMonth"})
        add(month(data, name), width, NormalFontName, "RED_DARK");
    return column;
}
