/*
 * Draws the outer rings of one target face, fetched by its fixed UUID, as concentric circles in a
 * single centred item.
 */
#include "menu/experiments/XDExWidgetTargetFace.h"

#include "data/constants/databaseConstants.h"
#include "model/targets/XLogicFace.h"
#include "platform/shapes.h"

XDExWidgetTargetFace::XDExWidgetTargetFace(const Options& options) : XDExWidget(options) {
    render(*XLogicFace::fetchFace(databaseConstants::faceFita40_UUID), 200);
}

void XDExWidgetTargetFace::render(const XLogicFace& face, double diameter) {
    // Any other face leaves the widget without an item.
    if (face.printname != "FITA Full 40cm") return;
    constexpr struct {
        double share;
        ui::Color fill, line;
    } circles[] = {
        {1, "WHITE", "BLACK"}, {.9, "WHITE", "BLACK"}, {.8, "BLACK", "BLACK"}, {.7, "BLACK", "WHITE"}};
    const auto drawn = std::make_shared<XD>();
    // Largest first, since each circle covers the middle of the one before: a diameter of 200
    // gives widths of 200, 180, 160 and 140.
    for (const auto& [share, fill, line] : circles) {
        const double width = share * diameter;
        drawn->add(ui::box({.at = {diameter / 2, diameter / 2},
                            .size = {width, width},
                            .corner = width / 2,
                            .fill = fill,
                            .line = line,
                            .lineWidth = 1}));
    }
    appendItem(drawn, {.xInset = (availableContentWidth() - diameter) / 2});
}
