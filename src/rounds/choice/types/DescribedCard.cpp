/*
 * Lays out a card whose height follows its text: the name, and under it the description while the
 * card is expanded. describe takes both strings from a round type, setExpanded flips the state,
 * and both end in updateValues, which measures the texts anew and reports a changed height.
 */
#include "rounds/choice/types/DescribedCard.h"

#include "display/cards/trayGeometry.h"
#include "model/rounds/XLogicRoundType.h"
#include "rounds/choice/nameWithin.h"

namespace rounds {

namespace {

constexpr double margin = 5;

}  // namespace

// The height given in the options becomes the collapsed height and is kept apart, because
// maxHeight changes as the card grows. A tray takes its handle's inset from the text width in
// place of the right margin.
DescribedCard::DescribedCard(const Uuid& id, const XLogicRoundType& type, Options options,
                             double leastExpandedHeight, bool hasTray)
    : XDPickerItem(options),
      uuid(id),
      collapsedHeight_(options.maxHeight),
      leastExpandedHeight_(leastExpandedHeight),
      textWidth_(maxWidth() - margin - (hasTray ? display::handleInset : margin)) {
    describe(type);
}

void DescribedCard::describe(const XLogicRoundType& type) {
    name_ = type.getDisplayString();
    description_ = type.getDescriptionString();
    updateValues();
}

void DescribedCard::setExpanded(bool isExpanded) {
    // Expanding an expanded card changes nothing, so the texts are not built again.
    if (std::exchange(isExpanded_, isExpanded) != isExpanded) updateValues();
}

// Also needed while the card is out of view, since the list must know its height.
void DescribedCard::updateValues() {
    std::vector texts{nameWithin(
        textWidth_, {.text = name_, .font = BoldFontName, .fontSize = 13, .color = "VERY_DARK_ORANGE"})};
    if (isExpanded_)
        texts.push_back(std::make_shared<XDText>(XDText::Options{.text = description_,
                                                                 .width = textWidth_,
                                                                 .font = ItalicFontName,
                                                                 .fontSize = 11,
                                                                 .color = "VERY_DARK_ORANGE"}));
    // An undrawn card has its texts measured but not appended.
    const bool isDrawn = state() == State::Rendered;
    if (isDrawn) renderGroup().purgeContainedItems();
    double bottom = margin;
    for (const auto& text : texts) {
        if (isDrawn) renderGroup().appendItem(text, {.x = margin, .y = bottom});
        bottom += text->measure().h;
    }
    // With texts 16 and 14 high, bottom ends at 35, so the text needs 40; a least expanded height
    // of 50 then wins.
    const double height =
        std::max({bottom + margin, collapsedHeight_, isExpanded_ ? leastExpandedHeight_ : 0});
    if (height != maxHeight()) _onSizeChange({maxWidth(), height});
}

}  // namespace rounds
