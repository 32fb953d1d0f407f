#include "rounds/summaries/OverlayRoundSummary.h"

#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "base/tr.h"
#include "display/panels/XDSceneHeader.h"
#include "model/rounds/XLogicRoundType.h"
#include "rounds/summaries/XDisplaySummaryRound.h"

void OverlayRoundSummary::open(const Route& route) {
    constexpr double top = contentTop + 40;
    const XLogicRound& round = **route.round;
    addHeader(route.archer);
    addLine(round.roundType->getDisplayString(), contentTop, BoldFontName, 16);
    addLine(round.getDateString(), contentTop + 20, ItalicFontName, 14);
    panel->appendItem<XDisplaySummaryRound>({.archer = route.archer,
                                             .round = route.round,
                                             .maxWidth = width,
                                             .maxHeight = height - top,
                                             .pixelDiameter = 280},
                                            {.y = top});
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
    squeeze(*line, width - 14);
}
