/*
 * Builds a framed table of a shot's measurements, names at the left and values at the right. The
 * texts go into a group of their own first, because the height of the box is known only after the
 * last row. The box is then added before that group, so that it lies behind the texts.
 */
#include "scoring/metrics/XDisplayShotMetrics.h"

#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/tr.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/scoring/shots/XLogicShotMetric.h"
#include "platform/shapes.h"

XDisplayShotMetrics::XDisplayShotMetrics(const XLogicShot& shot, double maxWidth) {
    constexpr double inset = 5, lineHeight = 14;
    const auto lines = ui::group();
    double y = inset, pitch = lineHeight + 2;  // more under the heading
    const auto addText = [&](const ui::TextOptions& text, double room) {
        squeeze(*lines->add(ui::text(text)), room, {.height = lineHeight});
    };
    addText({.text = tr("xdShotMetrics_title"),
             .at = {inset, y, ui::TopLeft},
             .font = BoldFontName,
             .fontSize = 12,
             .color = "BLACK"},
            maxWidth - 2 * inset);
    for (const auto& metric : shot.shotMetrics()) {
        // The first row stands 16 below the heading, later ones 14 below each other.
        y += std::exchange(pitch, lineHeight);
        const double valueX = .66 * maxWidth;
        addText({.text = tr("labelAndValue", metric->getHeadingString(), ""),
                 .at = {2 * inset, y, ui::TopLeft},
                 .font = ItalicFontName,
                 .fontSize = 10,
                 .color = "BLACK"},
                valueX - 3 * inset);
        addText({.text = metric->getValueString(),
                 .at = {valueX, y, ui::TopLeft},
                 .fontSize = 10,
                 .color = "BLACK"},
                maxWidth - valueX - inset);
    }
    // With two rows y ends at 5 + 16 + 14 = 35, and the box is 54 high.
    size_ = {maxWidth, y + lineHeight + inset};
    add(ui::box({.at = {0, 0, ui::TopLeft},
                 .size = size_,
                 .corner = 3,
                 .fill = "WHITE",
                 .line = "BLACK",
                 .lineWidth = 2}));
    add(lines);
}
