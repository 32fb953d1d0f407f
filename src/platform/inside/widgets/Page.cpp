/*
 * Shows an HTML file as a scrolling table of bands, each of which paints its own slice of one
 * shared QTextDocument. The constructor reads the file; show() prepares the document, lets read()
 * choose between HTML and plain text, fixes the width and cuts the height into rows. The table
 * then calls draw() for a band, whose painting, taps and texts all add the band's top to get from
 * its own coordinates to those of the document.
 */
#include <QAbstractTextDocumentLayout>
#include <QBuffer>
#include <QFileInfo>
#include <QImageReader>
#include <QPainter>
#include <QRegularExpression>
#include <QTextBlock>
#include <QTextDocument>
#include <QTextFrame>
#include <QUrl>
#include <algorithm>
#include <map>
#include <set>

#include "base/log.h"
#include "base/text/letters.h"
#include "platform/inside/painting/Painted.h"
#include "platform/inside/painting/TextBlock.h"
#include "platform/inside/widgets/parts.h"
#include "platform/sys.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr double bandHeight = 160;  // only the bands in view are painted
constexpr int fontSize = 14;
constexpr double barRoom = 6;  // no letter lies under the scroll bar

// A page may come from a server, so it can load only the regular files in its own folder.
class FencedDocument final : public QTextDocument {
protected:
    QVariant loadResource(int type, const QUrl& address) override {
        const QByteArray bytes = bytesOf(address);
        const QVariant resource =
            type == ImageResource ? QVariant(pictureOf(bytes)) : QString::fromUtf8(bytes);
        // Kept in the document, so that Qt finds it there the next time and need not load it
        // again.
        addResource(type, address, resource);
        return resource;
    }

private:
    QByteArray bytesOf(const QUrl& address) const {
        // For "data:image/png;base64,AAAA" the path is "image/png;base64,AAAA", and the part after
        // the mark is decoded. An address without the mark gives no bytes.
        if (address.scheme() == "data")
            return QByteArray::fromBase64(address.path().section(";base64,", 1).toLatin1());
        // Both paths are canonical, so links and ".." are resolved before they are compared. The
        // slash at the end matters: without it, "/a/page2/x" would pass as part of "/a/page".
        // Subfolders are included. A file that does not exist has an empty canonical path and
        // fails the comparison.
        const QString folder = QFileInfo(baseUrl().toLocalFile()).canonicalPath() + '/';
        const QFileInfo named(address.toLocalFile());
        QFile file(named.canonicalFilePath());
        const bool isOwn = named.isFile() && file.fileName().startsWith(folder);
        return isOwn && file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }

    // Never null, or Qt would open the file itself. SVG drawings are refused, as they could name further
    // files.
    static QImage pictureOf(QByteArray bytes) {
        QBuffer buffer(&bytes);
        QImageReader reader(&buffer);
        QImage picture;
        if (!reader.format().startsWith("svg") && reader.read(&picture)) return picture;
        picture = QImage(1, 1, QImage::Format_ARGB32);
        picture.fill(Qt::transparent);
        return picture;
    }
};

// Qt needs quadratic time for nested elements and long words, and lays out a table twice for each one around
// it. Our pages stay far below these limits; a page beyond them is shown as plain text.
constexpr std::size_t longestPage = 1'000'000;
constexpr int deepestElement = 250;
constexpr double mostLayout = 2'000'000;  // letters, which take about a second

// Estimates the depth from the tags alone, before Qt parses anything. Each name has its own count
// of open elements: "<b><i></b>" goes to 1, 2 and back to 1, though the order is wrong. Comments
// and the like have no name after the bracket and are skipped.
bool nestsDeeply(std::string_view html) {
    // HTML lets these go without an end tag. If they counted, a flat list of 300 "<li>" would look
    // 300 deep.
    static const std::set<std::string, std::less<>> endByThemselves{
        "p", "li", "tr", "td", "th", "dt", "dd", "br", "hr", "img", "meta", "link", "input", "col"};
    std::map<std::string, int, std::less<>> open;
    int depth = 0;
    for (auto at = html.find('<'); at != html.npos; at = html.find('<', at + 1)) {
        const bool isEnd = html.substr(at + 1, 1) == "/";
        std::string name;
        for (auto i = at + 1 + isEnd; i < html.size() && letters::isLetterOrDigit(html[i]); ++i)
            name += letters::lower(html[i]);
        if (name.empty() || endByThemselves.contains(name)) continue;
        int& count = open[name];
        // An end tag without a beginning must not lower the depth, or stray ones could hide real
        // nesting.
        if (isEnd && count == 0) continue;
        count += isEnd ? -1 : 1;
        depth += isEnd ? -1 : 1;
        if (depth > deepestElement) return true;
    }
    return false;
}

// Estimates the work in letters, with a fixed charge for each frame. The length of a frame
// includes its inner frames, so one share of it is taken off again and they count exactly twice. A
// frame of 1000 letters around one of 300 gives 1100 + 2 * 400 - 300 = 1600. The doubling repeats
// at each level.
double layoutOf(const QTextFrame& frame) {
    constexpr double ofFrame = 100;
    const auto length = [](const QTextFrame& of) { return of.lastPosition() - of.firstPosition(); };
    double letters = ofFrame + length(frame);
    for (const QTextFrame* inner : frame.childFrames()) letters += 2 * layoutOf(*inner) - length(*inner);
    return letters;
}

// An HTML text, as long as it likes, in a window that scrolls.
class Page final : public TableView {
public:
    explicit Page(const PageOptions& options)
        : TableView({.view = {.at = options.at, .size = options.size, .room = 10},
                     .onDraw = [this](Group& group, int band) { draw(group, band * bandHeight); }}),
          width_(options.size.w) {
        const std::optional<std::string> html = utilsFile::readFile(options.file);
        if (html)
            show(*html, utilsFile::path(options.file));
        else
            logAlways("page not found: " + options.file.path);
        // Left to the scope, as the caller does not hold the page yet while the constructor runs.
        // The callback is copied because `options` may be gone by then.
        if (options.onLoad) scope_.after(0, [call = options.onLoad, ok = html.has_value()] { call(ok); });
    }

private:
    void show(const std::string& html, const std::string& path) {
        QFont font = fontNamed("");
        font.setPixelSize(fontSize);
        document_.setDefaultFont(font);
        document_.setUseDesignMetrics(true);
        // The style sheet and the base address must be set before read(): Qt applies the sheet to
        // HTML that is set afterwards, and bytesOf() finds the page's folder by the address.
        document_.setDefaultStyleSheet("a { color: #3333ff; }");
        document_.setBaseUrl(QUrl::fromLocalFile(QString::fromStdString(path)));
        // What lies beyond the limit is cut off and not shown.
        read(QString::fromStdString(html.substr(0, longestPage)));
        document_.setTextWidth(width_ - barRoom);  // from here on it is laid out

        std::vector<Row> bands;
        // The last band takes what is left: a height of 400 gives rows of 160, 160 and 80.
        for (double rest = document_.size().height(); rest > 0; rest -= bandHeight)
            bands.push_back({std::min(rest, bandHeight), parts::clear, parts::clear, parts::clear});
        rows(bands);
    }

    void read(QString html) {
        static const QRegularExpression tag("<[^>]*>"), endlessWord("(\\S{1000})"),
            hugeCell("(col|row)span[\\s\"'=]*\\d{3}", QRegularExpression::CaseInsensitiveOption);
        // These two checks need nothing but the source, so they come before setHtml(), which would
        // already be slow on such a page. The estimate by layoutOf() needs the parsed frames, but
        // still comes before the text is laid out.
        const bool isTangled = nestsDeeply(html.toStdString()) || html.contains(hugeCell);
        if (!isTangled) document_.setHtml(html);
        QString words = isTangled ? html.remove(tag) : document_.toPlainText();
        // Even a page that is simple otherwise loses its formatting for one endless word. The
        // spaces give the lines a place to break: 2500 letters become pieces of 1000, 1000 and
        // 500.
        if (isTangled || layoutOf(*document_.rootFrame()) > mostLayout || words.contains(endlessWord))
            document_.setPlainText(words.replace(endlessWord, "\\1 "));
    }

    void draw(Group& group, double top) {
        const auto band =
            group.add(painted({.at = {0, 0, TopLeft},
                               .size = {width_, bandHeight},
                               .paint = [this, top](QPainter& painter) { paintBand(painter, top); },
                               .texts = [this, top] { return paragraphs(top); }}));
        // The handler belongs to the band, so it captures a plain pointer; a shared one would keep
        // the band alive for good.
        band->onTap([this, top, band = band.get()](const Tap& tap) {
            const Point at = band->fromStage({tap.x, tap.y});
            return follow({at.x, at.y + top});
        });
    }

    bool follow(Point at) const {
        for (const double slack : {0, -8, 8}) {  // a thumb is higher than a line
            const QString link = document_.documentLayout()->anchorAt({at.x, at.y + slack});
            if (!link.isEmpty()) return sys::openOutside(link.toStdString());
        }
        return false;
    }

    void paintBand(QPainter& painter, double top) {
        QAbstractTextDocumentLayout::PaintContext context;
        context.clip = {0, top, width_, bandHeight};
        context.palette.setColor(QPalette::Text, Qt::black);
        // Moved first, because the clip is given in the document's coordinates. Intersecting keeps
        // the clip that the window around it has set.
        painter.translate(0, -top);
        painter.setClipRect(context.clip, Qt::IntersectClip);
        document_.documentLayout()->draw(&painter, context);
    }

    // Those that begin in the band.
    std::vector<std::string> paragraphs(double top) const {
        std::vector<std::string> texts;
        for (QTextBlock block = document_.begin(); block.isValid(); block = block.next()) {
            const double y = document_.documentLayout()->blockBoundingRect(block).y();
            // The upper bound is excluded, so a paragraph on the border belongs to one band alone.
            // A block's length counts its separator, so an empty one has length 1.
            if (y >= top && y < top + bandHeight && block.length() > 1)
                texts.push_back(block.text().toStdString());
        }
        return texts;
    }

    double width_;
    FencedDocument document_;
};

}  // namespace

NodeRef page(PageOptions options) {
    return std::make_shared<Page>(options);
}

}  // namespace ui
