/*
 * Lays out text once at a fixed size of 100 pixels and scales the result to the font size asked
 * for. `TextBlock::of` looks for a block with the same text, font, alignment and relative width,
 * and runs the constructor only when there is none; `size`, `ink` and `draw` then work on the
 * finished layout. Fonts and blocks share one table, which is built at its first use and loads the
 * font files together.
 */
#include "platform/inside/painting/TextBlock.h"

#include <QFontDatabase>
#include <QFontMetricsF>
#include <QGlyphRun>
#include <QPainter>
#include <QRawFont>
#include <algorithm>
#include <unordered_map>

#include "base/log.h"
#include "platform/inside/Matrix.h"
#include "platform/inside/measures.h"
#include "platform/inside/painting/brush.h"

namespace ui {

namespace {

constexpr double layoutSize = 100;        // pixels
constexpr double longest = 1e5;           // the longest line, in font sizes
constexpr std::size_t blocksKept = 5000;  // beside those that stand in the tree

struct FontFile {
    std::string_view name, file;
    bool bold, italic;
};
// The first column is the name that a text asks for; the empty name is the default and must stay,
// as `fontNamed` falls back on it.
constexpr FontFile fontFiles[] = {
    {"", "LiberationSans-Regular.ttf", false, false},
    {"bold", "LiberationSans-Bold.ttf", true, false},
    {"italic", "LiberationSans-Italic.ttf", false, true},
    {"icons", "materialdesignicons-webfont.ttf", false, false},
};

QFont load(const FontFile& entry) {
    const std::string path = utilsFile::path({"fonts/" + std::string(entry.file)});
    const int id = QFontDatabase::addApplicationFont(QString::fromStdString(path));
    const QString family = QFontDatabase::applicationFontFamilies(id).value(0);
    if (family.isEmpty()) logAlways("font missing or damaged: " + path);
    // After a failed load the family is empty, and a font is asked for by name instead, so the
    // caller gets a usable QFont in either case.
    QFont font(family.isEmpty() ? "Liberation Sans" : family);
    font.setPixelSize(layoutSize);
    font.setBold(entry.bold);
    font.setItalic(entry.italic);
    // Hinting would fit the letters to the pixel grid at 100 pixels, and the measured widths would
    // not hold at other scales.
    font.setHintingPreference(QFont::PreferNoHinting);
    return font;
}

// All together, as Qt clears its cache of fonts whenever a file is added.
std::unordered_map<std::string, QFont> allFonts() {
    std::unordered_map<std::string, QFont> fonts;
    for (const FontFile& entry : fontFiles) fonts.emplace(entry.name, load(entry));
    return fonts;
}

struct Kept {
    std::unordered_map<std::string, QFont> fonts = allFonts();
    std::unordered_map<std::string, std::shared_ptr<const TextBlock>> blocks;
    std::size_t fullAt = blocksKept;
};
Kept& kept() {
    static Kept& kept = *new Kept;  // never destroyed: Qt's fonts end before it
    return kept;
}

}  // namespace

void readFonts() {
    QFontDatabase::families();  // those of the desktop, too
    kept();
}

QFont fontNamed(const std::string& name) {
    auto& fonts = kept().fonts;
    if (const auto known = fonts.find(name); known != fonts.end()) return known->second;
    logAlways("unknown font: " + name);
    // Storing the default under the unknown name means that the message is logged once for each
    // name. References into an unordered_map survive the insertion.
    return fonts[name] = fonts.at("");
}

std::shared_ptr<const TextBlock> TextBlock::of(const TextOptions& options) {
    auto& blocks = kept().blocks;
    std::string key = options.text + '\0' + options.font;
    // The width counts in font sizes, so 200 at size 20 and 100 at size 10 both give 10 and share
    // a block. The font size itself is not in the key.
    if (options.width > 0) key += '\0' + std::to_string(options.width / options.fontSize);
    key += char('0' + int(options.align));
    if (const auto known = blocks.find(key); known != blocks.end()) return known->second;
    if (blocks.size() >= kept().fullAt) {
        // A count of 1 means that the table alone holds the block. If 3000 blocks survive, the
        // next search comes at 2 * 3000 + 5000 = 11000.
        std::erase_if(blocks, [](const auto& block) { return block.second.use_count() == 1; });
        kept().fullAt = 2 * blocks.size() + blocksKept;  // so that the search through all of them stays rare
    }
    return blocks.emplace(std::move(key), std::make_shared<TextBlock>(options)).first->second;
}

TextBlock::TextBlock(const TextOptions& options) {
    QString text = QString::fromStdString(options.text);
    // QTextLayout breaks lines at the separator, not at '\n'. The pair "\r\n" goes first, or its
    // '\r' would stay in the text.
    text.replace("\r\n", "\n").replace('\n', QChar::LineSeparator);
    const QFont font = fontNamed(options.font);
    layout_.setText(text);
    layout_.setFont(font);
    layout_.setCacheEnabled(true);

    // A width of 0 means that none was named: then the text is one line, as long as it needs.
    const double room = std::clamp(finiteOr(options.width / options.fontSize, 0), 0., longest) * layoutSize;
    QTextOption option;
    option.setWrapMode(room > 0 ? QTextOption::WrapAtWordBoundaryOrAnywhere : QTextOption::NoWrap);
    layout_.setTextOption(option);

    const QFontMetricsF metrics(font);
    const double lineHeight = metrics.ascent() + metrics.descent();
    layout_.beginLayout();
    for (QTextLine line = layout_.createLine(); line.isValid(); line = layout_.createLine())
        line.setLineWidth(room > 0 ? room + .5 : longest * layoutSize);  // a measured text must not wrap
    layout_.endLayout();

    const int lines = std::max(layout_.lineCount(), 1);
    const auto widthOf = [&](int i) {
        const QTextLine line = layout_.lineAt(i);
        return room > 0 ? line.naturalTextWidth() : line.horizontalAdvance();
    };
    // A named width is kept even if the lines are shorter; otherwise the widest line decides.
    // Lines can be placed only now, as the alignment needs this width: in 1000, a line of 600
    // starts at 200 when centred and at 400 when set to the right.
    double width = room;
    if (room == 0)
        for (int i = 0; i < layout_.lineCount(); ++i) width = std::max(width, widthOf(i));
    const double part = options.align == Align::Left ? 0 : options.align == Align::Centre ? .5 : 1;
    for (int i = 0; i < layout_.lineCount(); ++i)
        layout_.lineAt(i).setPosition({(width - widthOf(i)) * part, i * lineHeight});
    size_ = {width, lines * lineHeight};
}

Size TextBlock::size(double fontSize) const {
    const double scale = std::max(finiteOr(fontSize, 0), 0.) / layoutSize;
    return {size_.w * scale, size_.h * scale};
}

std::vector<Rect> TextBlock::ink(double fontSize) const {
    // A quarter of the font size. A letter 10 layout pixels after the last one widens its
    // rectangle, one 30 pixels after it begins a new one.
    constexpr double blank = layoutSize / 4;
    std::vector<QRectF> words;
    for (int line = 0; line < layout_.lineCount(); ++line)
        for (const QGlyphRun& run : layout_.lineAt(line).glyphRuns()) {
            const QRawFont font = run.rawFont();
            const auto glyphs = run.glyphIndexes();
            const auto places = run.positions();
            // Letters join only within their own run, so a rectangle does not reach across lines.
            const std::size_t before = words.size();
            for (qsizetype i = 0; i < glyphs.size(); ++i) {
                const QRectF letter = font.boundingRect(glyphs[i]).translated(places[i]);
                // Glyphs without ink, such as spaces, must not bridge the gap between two words.
                if (letter.isEmpty()) continue;
                if (words.size() > before && letter.left() - words.back().right() < blank)
                    words.back() |= letter;
                else
                    words.push_back(letter);
            }
        }
    const Matrix scaled{.a = fontSize / layoutSize, .d = fontSize / layoutSize};
    std::vector<Rect> ink;
    for (const QRectF& word : words)
        ink.push_back(scaled.around({word.x(), word.y(), word.width(), word.height()}));
    return ink;
}

void TextBlock::draw(QPainter& painter, Point corner, double fontSize, const Paint& paint) const {
    painter.save();
    painter.translate(corner.x, corner.y);
    painter.scale(fontSize / layoutSize, fontSize / layoutSize);
    // The painter is already scaled, so the brush gets the block's size in layout pixels; a
    // gradient then spans the whole block, not each line.
    painter.setPen(QPen(brush(paint, {0, 0, size_.w, size_.h}), 1));
    layout_.draw(&painter, {0, 0});
    painter.restore();
}

}  // namespace ui
