/*
 * Builds the box of an alert: a dark veil over the whole screen, a cream panel in its middle, and
 * in it the texts above the buttons. Heights are settled before anything is placed: the buttons
 * are measured against the room that the texts leave, then the texts get the rest, and whichever
 * is too high scrolls. A press reports the button's number to `chosen`; removing the box is left
 * to the caller.
 */
#include "platform/inside/sys/alertBox.h"

#include <algorithm>

#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace sys {
namespace {

namespace parts = ui::parts;

// `inner` is 272 - 2 * 8 = 256, the width for texts and buttons.
constexpr double boxWidth = 272, edge = 8, inner = boxWidth - 2 * edge, screenEdge = 8;
constexpr double beforeButtons = 16, betweenTexts = 8;
constexpr double buttonWidth = 85, buttonHeight = 40, air = 6, labelEdge = 16;
constexpr double leastSqueeze = .8;  // labels that need more of it stand one below the other

constexpr ui::Rgba black{0, 0, 0}, scrim{0, 0, 0, .8}, frame{.41, .31, .21};
constexpr ui::Linear cream{{1, .87, .61}, {1, .93, .79}};
constexpr ui::Rgba plate{.86, .84, .76}, plateEdge{.45, .42, .35};  // grey at half strength over cream

ui::TextOptions label(const std::string& text) {
    return {.text = text, .font = "bold", .fontSize = 20, .color = black, .embossed = true};
}

std::shared_ptr<ui::Group> button(const std::string& text, ui::Point centre, double width, double squeeze) {
    const auto button = ui::group({.x = centre.x, .y = centre.y});
    // The clear box has the full size, so the gap of 3 around the plate belongs to the button as
    // well.
    button->add(ui::box({.size = {width, buttonHeight}, .fill = parts::clear}));
    const ui::Size size{width - air, buttonHeight - air};
    button->add(ui::parts::plate({-size.w / 2, -size.h / 2, size.w, size.h}, {plate, plateEdge, plateEdge}));
    const auto written = button->add(ui::text(label(text)));
    written->set(ui::Prop::Y, -1);
    parts::scale(*written, squeeze);
    return button;
}

// Content that is too high can be scrolled; the bar stands beside it, in the edge of the box.
std::shared_ptr<ui::Group> fitted(const std::shared_ptr<ui::Group>& block, double height) {
    if (block->size().h <= height) return block;
    const auto view = ui::scrollView(
        {.at = {0, 0, ui::TopLeft}, .size = {inner + edge, height}, .room = 0, .barStays = true});
    view->content().add(block);
    return view;
}

// Side by side when up to three labels allow it, else one below the other.
std::shared_ptr<ui::Group> buttonBlock(const std::vector<std::string>& labels, double height,
                                       const std::function<void(int)>& chosen) {
    const int count = int(labels.size());
    // Starts at 1 because the squeeze divides by it, and a label may be empty.
    double widest = 1;
    for (const std::string& text : labels) widest = std::max(widest, ui::measure(label(text)).w);
    // Two buttons have cells of 128, so a row allows labels up to 140 wide: 140 * .8 + 16 = 128.
    // For a label of 130 the width is 128 and the squeeze 112 / 130, about .86. Three is the limit
    // also for `clamp`: a third of 256 is just over `buttonWidth`, a quarter would be below it.
    const bool isRow = count <= 3 && widest * leastSqueeze + labelEdge <= inner / count;
    const double cell = isRow ? inner / count : inner;
    const double width = isRow ? std::clamp(widest + labelEdge, buttonWidth, cell) : inner;
    // All labels shrink by the same factor, that of the widest. In a column this has no lower
    // limit.
    const double squeeze = std::min(1., (width - labelEdge) / widest);

    const auto block = ui::group();
    for (int i = 0; i < count; ++i) {
        const int column = isRow ? i : 0, row = isRow ? 0 : i;
        const ui::Point centre{(column + .5) * cell, (row + .5) * buttonHeight};
        const auto added = block->add(button(labels[i], centre, width, squeeze));
        // Buttons count from 1, as `refusal` and `usual` of the alert do.
        ui::onRelease(
            *added, [chosen, i] { chosen(i + 1); }, parts::shrinking(*added));
    }
    return fitted(block, height);
}

std::shared_ptr<ui::Group> textBlock(const std::string& title, const std::string& text) {
    const auto block = ui::group();
    const auto write = [&block](const std::string& words, const std::string& font, double size) {
        if (words.empty()) return;
        // The block grows with each text, so its height tells where the next one starts. Without a
        // title the text moves to the top.
        const double above = block->size().h;
        block->add(ui::text({.text = words,
                             .at = {0, above > 0 ? above + betweenTexts : 0, ui::TopLeft},
                             .font = font,
                             .fontSize = size,
                             .width = inner,
                             .align = ui::Align::Centre,
                             .color = black}));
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
    // Touches and taps end here, so nothing beneath the veil reacts to them.
    veil->onTouch([](const ui::Touch&) { return true; });
    veil->onTap([](const ui::Tap&) { return true; });
    return veil;
}

std::shared_ptr<ui::Group> alertBox(const Outside::Alert& alert, std::function<void(int)> chosen) {
    const ui::Area screen = ui::screen();
    // On a screen 480 high the room is 480 - 16 - 16 - 16 = 432.
    const double room = screen.height - 2 * screenEdge - 2 * edge - beforeButtons;
    const auto allText = textBlock(alert.title, alert.text);
    // The texts claim at most a third here, so the buttons may have at least two thirds. With a
    // room of 432, ten stacked buttons (400) scroll within 288 beside a long text, which gets 144.
    // A single row takes 40 and leaves 392 to the text.
    const auto buttons = buttonBlock(alert.buttons, room - std::min(allText->size().h, room / 3), chosen);
    const auto texts = fitted(allText, room - buttons->size().h);
    const double buttonTop = edge + texts->size().h + beforeButtons;
    const ui::Size size{boxWidth, buttonTop + buttons->size().h + edge};

    const auto all = veil(scrim);
    const auto box = all->add(ui::group(
        {.x = screen.left + (screen.width - size.w) / 2, .y = screen.top + (screen.height - size.h) / 2}));
    box->add(ui::box({.at = {0, 0, ui::TopLeft},
                      .size = size,
                      .corner = 4,
                      .fill = cream,
                      .line = frame,
                      .lineWidth = .5}));
    // A scrolled block is wider than `inner` by `edge`, so from here it reaches the right side of
    // the box.
    box->add(ui::group({.x = edge, .y = edge}))->add(texts);
    box->add(ui::group({.x = edge, .y = buttonTop}))->add(buttons);
    return all;
}

}  // namespace sys
