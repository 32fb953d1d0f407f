/*
 * Fits a label by measuring it and then setting its two scales and, for a broken text, its
 * wrapping width. It compares the scale possible in one line with that in two and takes the
 * larger; if even that is below the smallest letters, a name is cut and other text is narrowed
 * further. The helpers try texts in the label itself, so each must put the old one back, except
 * cut, whose result is meant to stay.
 */
#include "XDCommon/texts/squeeze.h"

#include <algorithm>

using toolkit::Leeway;

namespace {

using ui::Prop;

constexpr double overhang = .15;  // of a slanted last letter, in line heights; counts when lines are broken

double widthAs(ui::Text& label, const std::string& text) {
    label.text(text);
    return label.size().w;
}

// One letter makes the label one line high whatever its text was. That height, divided by the
// height of the same letter at size 1, is the font size.
double fontSizeOf(ui::Text& label) {
    const std::string text = label.text();
    label.text("x");
    const double size = label.size().h / ui::measure({.text = "x", .fontSize = 1}).h;
    label.text(text);
    return size;
}

// The width of the longer line, if the text is broken at the best blank.
double widthInTwoLines(ui::Text& label) {
    const std::string text = label.text();
    double least = label.size().w;
    // A text with its own line breaks keeps its width here. The caller adds the overhang, which
    // makes it wider than before, so it isn't broken again.
    if (text.find('\n') != text.npos) return least;
    for (auto blank = text.find(' '); blank != text.npos; blank = text.find(' ', blank + 1))
        least = std::min(
            least, std::max(widthAs(label, text.substr(0, blank)), widthAs(label, text.substr(blank + 1))));
    label.text(text);
    return least;
}

// How large the text can be, as a part of its own size.
double scaleWithin(ui::Size room, ui::Size text) {
    // The width may shrink to .85 before the size has to. A text 100 wide in a room of 90 gives 90
    // / 85, thus 1; one 120 wide in 80 gives 80 / 102, about .78.
    return std::min({1., room.w / (narrowestText * text.w), room.h / text.h});
}

// " (12)" for "Indoor arrows (12)"; empty without a count.
std::string countBehind(const std::string& name) {
    const auto start = name.rfind(" (");
    // Six characters leave space for three digits. The first character that is no digit must be
    // the closing bracket, so "(2nd)" is no count.
    const bool isCount = start != name.npos && name.ends_with(')') && name.size() - start <= 6 &&
                         name.find_first_not_of("0123456789", start + 2) == name.size() - 1;
    return isCount ? name.substr(start) : "";
}

// Shortens a name until it `fits`, but keeps a count at its end.
void cut(ui::Text& label, auto fits) {
    const std::string text = label.text(), count = countBehind(text);
    std::vector<std::size_t> letters;
    // Collects the bytes at which a UTF-8 character starts, so that no character is cut in two.
    for (std::size_t at = 0; at < text.size() - count.size(); ++at)
        if ((text[at] & 0xC0) != 0x80) letters.push_back(at);
    const auto endAt = [&](std::size_t at) {
        label.text(text.substr(0, at) + "…" + count);
        return fits();
    };
    // A binary search, which relies on longer beginnings being wider. The last trial may have been
    // another length, so the best one is written again. If none fits, "…" and the count remain.
    const auto tooMany = std::ranges::partition_point(letters, endAt);
    endAt(tooMany == letters.begin() ? 0 : *std::prev(tooMany));
}

void scaleTo(ui::Node& node, double scale, double width) {
    // The width may shrink more than the height: a text 100 wide in a room of 90 at scale 1 gets
    // .9 across and stays 1 high.
    node.set(Prop::XScale, std::min(scale, width / node.size().w));
    node.set(Prop::YScale, scale);
}

}  // namespace

void squeeze(ui::Text& label, double width, Leeway leeway) {
    // A wrapping width left by an earlier call would spoil the measurement.
    label.set(Prop::Width, 0);
    const ui::Size own = label.size();
    ui::Size room{std::max(width, 1.), leeway.height > 0 ? leeway.height : own.h};
    if (own.w == 0) return;
    const double inOneLine = scaleWithin(room, own);
    if (inOneLine == 1) return scaleTo(label, 1, room.w);

    // At size 12 this is 9 / 12 = .75. Letters of size 9 or less give 1 and don't get smaller.
    const double least = std::min(1., smallestFontSize / fontSizeOf(label));
    // Makes room for two lines of the smallest letters: 24 for a line of 16 at .75. Two lines can
    // thus not scale above `least`, and win only if one line would fall below it.
    if (leeway.height == 0 && !leeway.isName) room.h = std::max(room.h, 2 * own.h * least);
    const bool holdsTwoLines = 2 * own.h * least <= room.h;
    const double broken = holdsTwoLines ? widthInTwoLines(label) + overhang * own.h : own.w;
    const double inTwoLines = broken < own.w ? scaleWithin(room, {broken, 2 * own.h}) : 0;
    const double best = std::max(inOneLine, inTwoLines);
    if (best < least && leeway.isName) {
        // The width before scaling that just fills the room at the smallest scales: 85 / (.85 *
        // .75) is about 133.
        const double line = room.w / (narrowestText * least);
        if (holdsTwoLines) label.set(Prop::Width, line);
        // Two lines pass the height test and a third doesn't; .01 allows for rounding.
        const auto fits = [&] { return label.size().w < line + .01 && label.size().h < 2.5 * own.h; };
        if (!fits()) cut(label, fits);
    } else if (inTwoLines > inOneLine) {
        label.set(Prop::Width, broken);
    }
    scaleTo(label, std::max(best, least), room.w);
}

void squeeze(ui::Node& node, double width) {
    if (auto* const label = dynamic_cast<ui::Text*>(&node)) return squeeze(*label, width);
    const ui::Size own = node.size(), room{std::max(width, 1.), own.h};
    if (own.w > 0) scaleTo(node, scaleWithin(room, own), room.w);
}
