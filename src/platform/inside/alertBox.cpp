/*
 * Builds an alert from the stage's own shapes: a veil over the whole screen, and on it a box with
 * title, text and buttons. The text and the buttons are laid out first, each as a block that
 * starts at its own origin, because the height of the box follows from theirs. Then the box is
 * centred and the blocks are moved into it. A button reports its number, counted from 1, through
 * `chosen`; closing the alert is left to whoever passed that in.
 */
#include "platform/inside/alertBox.h"

#include <algorithm>
#include <cmath>

namespace sys {
namespace {

constexpr double boxWidth = 272, edge = 8, inner = boxWidth - 2 * edge;
constexpr double buttonWidth = 85, buttonHeight = 40, plateHeight = 34, labelEdge = 8;
constexpr double leastSqueeze = .8;  // a label that needs more of it wants a line of its own

constexpr ui::Rgba ink{0, 0, 0}, scrim{0, 0, 0, .8}, frame{.41, .31, .21};
constexpr ui::Linear cream{{1, .87, .61}, {1, .93, .79}};
constexpr ui::Rgba plate{.86, .84, .76}, plateEdge{.45, .42, .35};

ui::TextOptions label(const std::string& text) {
    return {.text = text, .font = "bold", .fontSize = 20, .color = ink, .embossed = true};
}

std::shared_ptr<ui::Group> button(const std::string& text, ui::Point centre, double width,
                                  std::function<void()> chosen) {
    const auto button = ui::group({.x = centre.x, .y = centre.y});
    const ui::Size size{width - 2, plateHeight};
    // Unseen, it gives the button its full height of 40, though the plate that shows is only 34
    // high.
    button->add(ui::box({.size = {width, buttonHeight}, .fill = ui::Rgba{0, 0, 0, 0}}));
    button->add(ui::box({.size = size, .corner = 6, .fill = plateEdge, .line = plateEdge, .lineWidth = 1}));
    // Two less in height and one further up than the piece beneath, whose lower rim therefore
    // shows as an edge.
    button->add(ui::box({.at = {0, -1}, .size = {size.w, size.h - 2}, .corner = 6, .fill = plate}));
    const auto written = button->add(ui::text(label(text)));
    written->set(ui::Prop::Y, -1);
    // Both directions shrink alike, so the letters keep their form; a short label is not enlarged.
    // At width 85, a label of 96 gets 77 / 96 = .8. The inner `max` keeps an empty label from
    // dividing by 0.
    const double squeeze = std::min(1., (width - labelEdge) / std::max(1., written->size().w));
    written->set(ui::Prop::XScale, squeeze);
    written->set(ui::Prop::YScale, squeeze);

    button->onTouch([chosen = std::move(chosen)](const ui::Touch& touch) {
        // The button is smaller while it is held. A cancelled touch gives it its size back but
        // chooses nothing, and so does one that ends more than 25 units from its start in either
        // direction.
        const bool isOver = touch.phase == ui::Phase::Ended || touch.phase == ui::Phase::Cancelled;
        const double scale = isOver ? 1 : .9;
        touch.target->set(ui::Prop::XScale, scale);
        touch.target->set(ui::Prop::YScale, scale);
        if (touch.phase == ui::Phase::Began) touch.target->takeFocus();
        if (touch.phase == ui::Phase::Ended && std::abs(touch.x - touch.xStart) <= 25 &&
            std::abs(touch.y - touch.yStart) <= 25)
            chosen();
        return true;
    });
    return button;
}

// Side by side when up to three labels allow it, else one below the other.
std::shared_ptr<ui::Group> buttonBlock(const std::vector<std::string>& labels,
                                       const std::function<void(int)>& chosen) {
    const int count = int(labels.size());
    double widest = 0;
    for (const std::string& text : labels) widest = std::max(widest, ui::measure(label(text)).w);
    const double cell = inner / count;
    // The widest label decides for all. Three buttons have cells of 256 / 3 = 85.3, so labels up
    // to (85.3 - 8) / .8 = 96 still fit in a row. The limit of three also keeps the cell above
    // `buttonWidth`, as `clamp` needs its bounds in order.
    const bool isRow = count <= 3 && widest * leastSqueeze + labelEdge <= cell;
    const double width = isRow ? std::clamp(widest + labelEdge, buttonWidth, cell) : inner;

    const auto block = ui::group();
    for (int i = 0; i < count; ++i) {
        // Two in a row have their centres at 64 and 192; in a column they are at heights 20, 60,
        // 100 and so on.
        const ui::Point centre = isRow ? ui::Point{(i + .5) * cell, buttonHeight / 2}
                                       : ui::Point{inner / 2, (i + .5) * buttonHeight};
        block->add(button(labels[i], centre, width, [chosen, i] { chosen(i + 1); }));
    }
    return block;
}

std::shared_ptr<ui::Group> textBlock(const std::string& title, const std::string& text) {
    const auto block = ui::group();
    double y = 0;
    // Writes a paragraph below the last one and moves `y` on by its height once wrapped. Empty
    // words take no room, and the gap of 8 comes only below something, so a text without a title
    // starts at the top.
    const auto write = [&](const std::string& words, const std::string& font, double size) {
        if (words.empty()) return;
        if (y > 0) y += 8;
        y += block
                 ->add(ui::text({.text = words,
                                 .at = {0, y, ui::TopLeft},
                                 .font = font,
                                 .fontSize = size,
                                 .width = inner,
                                 .align = ui::Align::Centre,
                                 .color = ink}))
                 ->size()
                 .h;
    };
    write(title, "bold", 18);
    write(text, "", 14);
    return block;
}

}  // namespace

std::shared_ptr<ui::Group> veil(ui::Paint paint) {
    const ui::Area screen = ui::screen();
    const auto veil = ui::group();
    veil->add(ui::box({.at = {screen.left, screen.top, ui::TopLeft},
                       .size = {screen.width, screen.height},
                       .fill = std::move(paint)}));
    // Taking every touch, tap and turn of the wheel keeps them from what lies beneath.
    veil->onTouch([](const ui::Touch&) { return true; });
    veil->onTap([](const ui::Tap&) { return true; });
    veil->onWheel([](double) { return true; });
    return veil;
}

std::shared_ptr<ui::Group> alertBox(const Outside::Alert& alert, std::function<void(int)> chosen) {
    const auto texts = textBlock(alert.title, alert.text);
    const auto buttons = buttonBlock(alert.buttons, chosen);
    // With a text 60 high and one row of buttons, these start at 8 + 60 + 16 = 84, and the box is
    // 84 + 40 + 8 = 132 high.
    const double textHeight = texts->size().h, buttonTop = edge + textHeight + 16;
    const ui::Size size{boxWidth, buttonTop + buttons->size().h + edge};

    const ui::Area screen = ui::screen();
    const auto all = veil(scrim);
    const auto box = all->add(ui::group(
        {.x = screen.left + (screen.width - size.w) / 2, .y = screen.top + (screen.height - size.h) / 2}));
    box->add(ui::box({.at = {0, 0, ui::TopLeft},
                      .size = size,
                      .corner = 4,
                      .fill = cream,
                      .line = frame,
                      .lineWidth = .5}));
    const auto place = [&](const std::shared_ptr<ui::Group>& block, double y) {
        block->set(ui::Prop::X, edge);
        block->set(ui::Prop::Y, y);
        box->add(block);
    };
    place(texts, edge);
    place(buttons, buttonTop);
    return all;
}

}  // namespace sys
