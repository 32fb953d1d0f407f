#include "display/cards/CardContent.h"

#include <algorithm>
#include <numeric>

#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "platform/shapes.h"

namespace {

constexpr double leftInset = 7, rightInset = 34;  // the handle of a tray stands on the right
constexpr double edge = 3, gap = 2;
constexpr double iconSize = 20, figureSize = 10, widestFigure = 90;

class Drawer {
public:
    explicit Drawer(ui::Size card) : card_(card), right_(card.w - rightInset), bottom_(card.h - edge - 1) {}

    void addFigures(const std::vector<std::string>& figures, const std::string& font) {
        for (auto figure = figures.rbegin(); figure != figures.rend(); ++figure) {
            bottom_ -= figureSize + gap;
            const auto text = group->add(ui::text({.text = *figure,
                                                   .at = {right_, bottom_ + figureSize / 2 + 1, ui::Right},
                                                   .font = font,
                                                   .fontSize = figureSize,
                                                   .color = "BLACK"}));
            squeeze(*text, widestFigure);
            taken_.push_back({right_ - text->extent().w, bottom_, text->extent().w, figureSize + gap});
        }
    }

    void addIcons(const std::vector<CardContent::Icon>& icons) {
        const double width = double(icons.size()) * (iconSize + gap) - gap, y = bottom_ - iconSize - 1;
        double x = right_ - width;
        taken_.push_back({x, y, width, iconSize});
        for (const CardContent::Icon& icon : icons) {
            const auto drawn =
                group->add<XDTapIcon>({.iconPath = icon.path, .size = iconSize, .tapString = icon.help});
            drawn->name = icon.path;
            drawn->moveTo(x, y);
            if (icon.count > 0)
                group->add(ui::text({.text = std::to_string(icon.count),
                                     .at = {x + iconSize / 2, y + iconSize / 2 - 1},
                                     .fontSize = 9,
                                     .color = "BLACK"}));
            x += iconSize + gap;
        }
    }

    void addLines(const std::vector<CardContent::Line>& lines) {
        const double needed = std::transform_reduce(lines.begin(), lines.end(), 0., std::plus(),
                                                    [](const auto& line) { return line.fontSize; });
        const double spacing = std::min(1., (card_.h - 2 * edge) / needed);
        double y = edge;
        for (const CardContent::Line& line : lines) {
            const double x = leftInset + line.inset, height = line.fontSize * spacing;
            const auto row = group->add(ui::group({.x = x, .y = y + height / 2}));
            const auto write = [&](const std::string& text, const std::string& font,
                                   const std::string& color) {
                row->add(ui::text({.text = oneLine(text),
                                   .at = {row->size().w, 0, ui::Left},
                                   .font = font,
                                   .fontSize = line.fontSize,
                                   .color = color}));
            };
            if (!line.lead.empty()) write(line.lead, BoldFontName, "BLACK");
            write(line.text, line.font, line.color);
            squeeze(*row, freeUpTo(y, height) - x);
            row->set(ui::Prop::YScale, spacing);
            y += height;
        }
    }

    const std::shared_ptr<ui::Group> group = ui::group();

private:
    double freeUpTo(double y, double height) const {
        double limit = right_;
        for (const ui::Rect& other : taken_)
            if (y + gap < other.y + other.h && other.y < y + height - gap)
                limit = std::min(limit, other.x - 2 * gap);
        return limit;
    }

    ui::Size card_;
    double right_, bottom_;
    std::vector<ui::Rect> taken_;
};

}  // namespace

std::shared_ptr<ui::Group> drawCardContent(const CardContent& content, ui::Size card) {
    Drawer drawer(card);
    drawer.addFigures(content.figures, content.figureFont);
    drawer.addIcons(content.icons);
    drawer.addLines(content.lines);
    return drawer.group;
}
