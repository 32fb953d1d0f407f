/*
 * Lays out pages of text, and builds the blue words that stand in them or alone. A page is a
 * vertical layout in which each item brings its own inset from the left, while text keeps to the
 * page's width less a margin on both sides.
 */
#include "menu/Prose.h"

#include "platform/press.h"
#include "platform/shapes.h"

namespace menu {

constexpr double headingX = 5, textX = 10, linkHeight = 32;

Ptr<XD> link(const LinkOptions& options, std::function<void()> action) {
    const auto words = std::make_shared<XDText>(XDText::Options{.text = options.text,
                                                                .font = options.font,
                                                                .fontSize = options.fontSize,
                                                                .color = "BLUE_URL",
                                                                .scalingToWidthX = options.maxWidth,
                                                                .leeway = {.height = linkHeight}});
    const ui::Size size = words->measure();
    const auto area = std::make_shared<XD>();
    // The invisible box gives the area its full height of 32 however small the words are. Words 20
    // high are moved down by (32 - 20) / 2 = 6.
    area->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {size.w, linkHeight}, .fill = "TRANSPARENT"}));
    area->add(words)->moveTo(0, (linkHeight - size.h) / 2);
    // An empty function gets no handler, as calling it would throw std::bad_function_call.
    if (action) ui::onRelease(*area, std::move(action));
    return area;
}

// A page 300 wide leaves 300 - 2 * 10 = 280 for text.
Prose::Prose(double width)
    : XDLayoutVertical({.maxWidth = width, .yItemGap = 4, .alignmentHorizontally = justifyLeft}),
      textWidth(width - 2 * textX) {}

void Prose::heading(const std::string& text) {
    constexpr double air = 12;
    const auto line = std::make_shared<XD>();
    // Makes the space above the words part of the line's own extent, which sets a heading apart
    // from the item before it.
    line->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {1, air}, .fill = "TRANSPARENT"}));
    line->add<XDText>({.text = text,
                       .font = BoldFontName,
                       .fontSize = 20,
                       .color = "VERY_DARK_ORANGE",
                       .scalingToWidthX = textWidth,
                       .embossed = true},
                      {0, air});
    appendItem(line, {.xInset = headingX});
}

void Prose::paragraph(const std::string& text, double fontSize) {
    appendItem<XDText>({.text = text, .width = textWidth, .fontSize = fontSize}, {.xInset = textX});
}

void Prose::link(const std::string& text, std::function<void()> action) {
    centre(menu::link({.text = text, .maxWidth = textWidth}, std::move(action)));
}

void Prose::centre(const ui::NodeRef& item) {
    // The constructor has set the maximum width, so it can be read unchecked. On a page 300 wide
    // an item of 100 gets an inset of 100; one wider than the page gets a negative inset and
    // sticks out on both sides.
    appendItem(item, {.xInset = (*box().maxWidth - item->extent().w) / 2});
}

}  // namespace menu
