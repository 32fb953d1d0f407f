/*
 * Lays out a card and draws it, making the card taller until everything fits. The constructor of
 * `CardDrawer` places the contents of the right edge first and records their rectangles; the lines
 * then read these to find their free width. Texts are created during this pass, while buttons,
 * pictures and icons are only planned. `finish` creates those, and is called just for the pass
 * whose height is accepted.
 */
#include "display/cards/CardContent.h"

#include <algorithm>
#include <cmath>

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "display/cards/trayGeometry.h"

using display::DrawnCard;

namespace {

using Line = CardContent::Line;
using Part = CardContent::Part;

constexpr double textInset = 7, topInset = 3, bottomInset = 4;
constexpr double partGap = 2, columnGap = 5;
constexpr double iconSize = 20, widestFigure = 110, dateSize = 9;
constexpr std::size_t iconsInRow = 5;
constexpr double lineIconSize = 14, lineIconPitch = 16;
constexpr double smallestPart = .8;  // of its own size: a line that would have to be smaller is wrapped

// Draws what stands at the edges first. The lines take the room that is left.
class CardDrawer {
public:
    CardDrawer(const CardContent& content, ui::Size card)
        : card_(card), right_(card.w - (content.hasTray ? display::handleInset : textInset)) {
        const double top = addTopRight(content);
        const double bottom = addBottomRight(content);
        double y = topInset;
        for (const Line& line : content.heading) y += addLine(line, {textInset, y});
        // Comes after the heading, which thus begins at the left edge, and before the other lines,
        // which begin to the right of these parts.
        const ui::Point side = planSide(content.side, content.heading.empty() ? y + 1 : y);
        for (const Line& line : content.lines) y += addLine(line, {side.x, y});
        // The blocks at the right must fit above each other: with lines ending at 55, parts at 50,
        // a top of 40 and a bottom of 30, the card needs 70 + 4 = 74.
        needed_ = std::ceil(std::max({y, side.y, top + bottom}) + bottomInset);
        // Watermarks are centred on the card and claim no room, so lines may run across them.
        for (const Part& mark : content.watermarks)
            watermarks_.push_back({&mark, {right_ - mark.room.w, (card.h - mark.room.h) / 2}});
    }

    double neededHeight() const { return needed_; }

    // Buttons and pictures are made only once the height is known.
    std::shared_ptr<ui::Group> finish() {
        // Index 0 puts them before the texts that the constructor has already added.
        for (const auto& [part, at] : watermarks_) group_->insert(made(*part, at), 0);
        for (const auto& [part, at] : parts_) group_->insert(made(*part, at));
        for (const auto& [icon, at, size] : icons_) addIcon(*icon, at, size);
        return group_;
    }

private:
    // Centres a node in its room wherever its own bounds begin. A node 30 wide that starts at -15,
    // in a room of 40, is moved by 5 + 15 = 20 and covers 5 to 35.
    static ui::NodeRef made(const Part& part, ui::Point at) {
        const ui::NodeRef node = part.make();
        const ui::Rect own = node->stageBounds();
        const auto holder = ui::group(
            {.x = at.x + (part.room.w - own.w) / 2 - own.x, .y = at.y + (part.room.h - own.h) / 2 - own.y});
        holder->add(node);
        holder->set(ui::Prop::Alpha, part.alpha);
        return holder;
    }

    // Claims a rectangle against the right edge. Whatever is drawn there without this call would
    // be overlapped by lines.
    ui::Rect takeOnRight(double y, ui::Size size) {
        return taken_.emplace_back(right_ - size.w, y, size.w, size.h);
    }

    double addTopRight(const CardContent& content) {  // gives the y at which it ends
        double y = topInset;
        if (!content.date.empty()) {
            const auto date = group_->add(ui::text({.text = content.date,
                                                    .at = {right_, y + 1, ui::TopRight},
                                                    .font = ItalicFontName,
                                                    .fontSize = dateSize,
                                                    .color = content.dateColor}));
            // The gap is part of the claimed height, so it also keeps lines away from the date's
            // foot.
            y += takeOnRight(y, {date->size().w, date->size().h + partGap}).h;
        }
        if (content.picture) {
            const ui::Rect room = takeOnRight(y, content.picture->room);
            parts_.push_back({&*content.picture, {room.x, room.y}});
            y += room.h;
        }
        return y;
    }

    double addBottomRight(const CardContent& content) {  // gives its height
        const double bottom = card_.h - bottomInset;
        double y = bottom;
        // Stacked from the bottom upwards, hence backwards: the last figure stands lowest.
        for (auto figure = content.figures.rbegin(); figure != content.figures.rend(); ++figure) {
            const auto text = group_->add(ui::text({.text = *figure,
                                                    .at = {right_, y, ui::BottomRight},
                                                    .font = content.figureFont,
                                                    .fontSize = content.figureSize,
                                                    .color = "BLACK"}));
            // Squeezed before its extent is read, so that the claimed rectangle has the final
            // size.
            squeeze(*text, widestFigure, {.height = text->size().h});
            y = takeOnRight(y - text->extent().h, text->extent()).y;
        }
        // Rows are filled from the end, so an incomplete row is the top one. Of 7 icons, 2 to 6
        // stand below and 0 and 1 above them. Five icons take 5 * 22 - 2 = 108.
        for (std::size_t left = content.icons.size(); left > 0;) {
            const std::size_t count = std::min(left, iconsInRow);
            const double pitch = iconSize + partGap;
            const ui::Rect row = takeOnRight(y - iconSize - 1, {double(count) * pitch - partGap, iconSize});
            left -= count;
            for (std::size_t i = 0; i < count; ++i)
                icons_.push_back({&content.icons[left + i], {row.x + double(i) * pitch, row.y}, iconSize});
            y = row.y;
        }
        return bottom - y;
    }

    void addIcon(const CardContent::Icon& icon, ui::Point at, double size) {
        group_->add<XDTapIcon>({.iconPath = icon.path, .size = size, .tapString = icon.help}, at)->name =
            icon.path;
        if (icon.count <= 0) return;
        const auto count = ui::text({.text = std::to_string(icon.count),
                                     .at = {at.x + size / 2, at.y + size / 2 - 1},
                                     .fontSize = smallestFontSize,
                                     .color = "BLACK"});
        group_->add(count)->overlapsOnPurpose = true;
    }

    // Gives where the lines begin, and where the parts end.
    ui::Point planSide(const std::vector<Part>& parts, double top) {
        // The widest part sets the column's width and the others are centred in it. With widths of
        // 30 and 20, the second is moved in by 5 and the lines begin at 5 + 30 + 5 = 40.
        if (parts.empty()) return {textInset, top};
        constexpr double left = textInset - 2;
        const double width = std::ranges::max(parts, {}, [](const Part& part) { return part.room.w; }).room.w;
        double y = top;
        for (const Part& part : parts) {
            parts_.push_back({&part, {left + (width - part.room.w) / 2, y}});
            y += part.room.h + partGap;
        }
        return {left + width + columnGap, y - partGap};
    }

    double addLine(const Line& line, ui::Point at) {  // gives its height
        // An empty line takes no height at all, so the next one moves up.
        if (line.text.empty()) return 0;
        ui::TextOptions text{.text = line.isParagraph ? line.text : oneLine(line.text),
                             .at = {at.x, at.y, ui::TopLeft},
                             .font = line.font,
                             .fontSize = line.fontSize,
                             .color = line.color};
        const ui::Size own = ui::measure(text);
        const double down = line.isParagraph ? belowSlivers(at.y) - at.y : 0;
        at.y += down;
        // Makes room for icons taller than the text: a text 10 high gets 2 above and 2 below, 14
        // in total.
        const double air = line.icons.empty() ? 0 : std::max(0., (lineIconSize - own.h) / 2);
        text.at.y = at.y += air;
        // The lead is drawn at once, since its real width decides where the text begins.
        if (!line.lead.empty()) {
            ui::TextOptions lead = text;
            lead.text = line.lead;
            lead.font = BoldFontName;
            lead.color = "BLACK";
            text.at.x += group_->add(ui::text(lead))->size().w;
        }
        const double iconsWidth =
            line.icons.empty() ? 0 : columnGap + lineIconPitch * double(line.icons.size());
        const auto addIcons = [&](double x) {
            for (x += columnGap; const CardContent::Icon& icon : line.icons) {
                icons_.push_back({&icon, {x, at.y + (own.h - lineIconSize) / 2}, lineIconSize});
                x += lineIconPitch;
            }
        };
        if (!line.isParagraph) {
            const double room = freeUpTo(at.y, own.h) - text.at.x - iconsWidth;
            // The factor lies between .8 and 1. It is 1 if the font is no larger than
            // `smallestFontSize`, which rules out any reduction.
            const double smallest = std::clamp(smallestFontSize / line.fontSize, smallestPart, 1.);
            // Stays on one line if narrowing and shrinking together could make it fit.
            if (own.w * narrowestText * smallest <= room) {
                const auto label = group_->add(ui::text(text));
                squeeze(*label, room, {.height = own.h});
                // A text that shrank from 20 to 15 high is set 4 lower.
                label->set(ui::Prop::Y, at.y + (own.h - label->extent().h) * .8);  // on the same baseline
                addIcons(text.at.x + label->extent().w);
                return own.h + 2 * air;
            }
            text.fontSize *= smallest;
        }
        double height = 0;
        // Width and height depend on each other: a taller text may reach down beside another
        // rectangle and become narrower, thus taller again. The loop ends when the text fits the
        // height for which its width was computed.
        for (double wrapped = text.fontSize; wrapped > height; wrapped = ui::measure(text).h) {
            height = wrapped;
            // Two font sizes are the least width, even where no room is left.
            text.width = std::max(freeUpTo(at.y, height) - text.at.x - iconsWidth, 2 * text.fontSize);
        }
        addIcons(text.at.x + text.width);
        // A wrapped line counts at least its original height, although its font may be smaller
        // now.
        return down + std::max(group_->add(ui::text(text))->size().h, line.isParagraph ? 0 : own.h) + 2 * air;
    }

    // A paragraph begins a little lower rather than wrap beside the foot of a date.
    double belowSlivers(double y) const {
        // At y 20, a rectangle that ends at 23 moves the paragraph to 23; one that ends at 26
        // leaves it, and the text wraps beside it.
        constexpr double sliver = 4;
        for (const ui::Rect& other : taken_)
            if (const double foot = other.y + other.h; y < foot && foot <= y + sliver && other.y < y)
                y = foot;
        return y;
    }

    // The nearest rectangle within this band of heights sets the limit, less the gap. One that
    // merely touches the band does not count.
    double freeUpTo(double y, double height) const {
        double limit = right_;
        for (const ui::Rect& other : taken_)
            if (y < other.y + other.h && other.y < y + height) limit = std::min(limit, other.x - columnGap);
        return limit;
    }

    const std::shared_ptr<ui::Group> group_ = ui::group();
    ui::Size card_;
    double right_, needed_ = 0;
    std::vector<ui::Rect> taken_;
    // These point into the `CardContent`, which must therefore live until `finish` has run.
    std::vector<std::pair<const Part*, ui::Point>> parts_, watermarks_;
    struct PlacedIcon {
        const CardContent::Icon* icon;
        ui::Point at;
        double size;
    };
    std::vector<PlacedIcon> icons_;
};

}  // namespace

// The room includes 13 for the caption if there is an invitation. The closure copies its arguments
// because it runs only when the card is finished.
Part CardContent::button(const std::string& name, ReleaseAction action, const std::string& invitation,
                         double edge) {
    const bool invites = !invitation.empty();
    const double captionHeight = invites ? 13 : 0;
    return {name + invitation, {edge, edge + captionHeight}, [=] {
                const auto button = XDButton::getButton(
                    name, action, {.size = edge, .caption = invitation, .showCaption = invites});
                if (invites) button->beckon();
                return button;
            }};
}

Part CardContent::image(const std::string& path, ui::Size size, double alpha) {
    return {path, size, [=] { return ui::image({.file = {path}, .size = size}); }, alpha};
}

// The figures stand at the bottom. So if the card grows, other lines lie beside them.
DrawnCard display::drawCardContent(const CardContent& content, ui::Size card) {
    // Such content has the same place at any height, so the first layout can be kept. Figures,
    // icons and watermarks depend on the height and need another pass.
    const bool hangsFromTheTop =
        content.figures.empty() && content.icons.empty() && content.watermarks.empty();
    // A card of 60 that needs 74 is laid out again at 74, and so on until it needs no more. It
    // never becomes lower than the caller asked.
    for (;;) {
        CardDrawer drawer(content, card);
        const double height = std::max(card.h, drawer.neededHeight());
        if (height == card.h || hangsFromTheTop) return {drawer.finish(), height};
        card.h = height;
    }
}
