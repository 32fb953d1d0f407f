/*
 * Finds or makes pictures and delivers them at a wanted pixel size and tint. `Picture::of` asks
 * the registered painters first and turns to the file system when none knows the path.
 * `Picture::at` builds a key, looks in the shared cache and calls the private `draw` of the
 * concrete class on a miss; the tint is multiplied in afterwards, so one untinted picture serves
 * many colours. The cache, the tables and the counter are plain statics without a lock, so calls
 * have to come from one thread.
 */
#include "platform/inside/painting/Picture.h"

#include <unistd.h>

#include <QCache>
#include <QDateTime>
#include <QFileInfo>
#include <QImageReader>
#include <QPainter>
#include <QSvgRenderer>
#include <algorithm>
#include <array>
#include <fstream>
#include <map>

#include "platform/inside/painting/Canvas.h"
#include "platform/inside/painting/brush.h"
#include "platform/inside/painting/pictureFiles.h"
#include "platform/screen.h"

namespace ui {

namespace {

// Finished pictures and decoded files; those that were not used for the longest time go first.
QCache<QByteArray, QImage>& decoded() {
    // QCache counts in the cost units handed to `insert`, here kilobytes, so the limit is 24 MB.
    constexpr int kilobytes = 24 * 1024;
    static QCache<QByteArray, QImage> cache(kilobytes);
    return cache;
}

template <class Make>
QImage keptOr(const QByteArray& key, Make make) {
    if (const QImage* known = decoded().object(key)) return *known;
    const QImage image = make();
    // A null image is not kept, so a failed one is made again at the next request. The cost is
    // rounded down plus one: 40000 bytes cost 39 + 1 = 40, and a tiny picture still costs 1.
    // QCache deletes an object at once if it costs more than the whole limit, so the local image
    // is returned, not the inserted one.
    if (!image.isNull()) decoded().insert(key, new QImage(image), int(image.sizeInBytes() / 1024) + 1);
    return image;
}

QByteArray keyOf(int number, QSize size) {
    return QByteArray::number(number) + '/' + QByteArray::number(size.width()) + 'x' +
           QByteArray::number(size.height());
}

QImage quickToDraw(const QImage& image) {
    return image.convertToFormat(image.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied
                                                         : QImage::Format_RGB32);
}

// Reads the pixels as one run of 32-bit values, so the image must be in a 32-bit format, where
// lines have no padding.
bool isOpaque(const QImage& image) {
    const auto* pixels = reinterpret_cast<const QRgb*>(image.constBits());
    return std::all_of(pixels, pixels + image.sizeInBytes() / sizeof(QRgb),
                       [](QRgb pixel) { return qAlpha(pixel) == 255; });
}

// Multiplies each pixel with the tint: red, green, blue and opacity. Both have premultiplied colours.
QImage multiplied(QImage image, const Paint& tint) {
    QImage paint = clearImage(image.size());
    // The temporary painter ends with this statement, so the colours are complete before they are
    // read below.
    QPainter(&paint).fillRect(paint.rect(),
                              brush(tint, {0, 0, double(image.width()), double(image.height())}));
    // Adding 127 before the division rounds to the nearest: 255 and 128 give 32767 / 255 = 128, so
    // a factor of 255 changes nothing.
    const auto product = [](QRgb a, QRgb b, int shift) {
        return (((a >> shift & 255) * (b >> shift & 255) + 127) / 255) << shift;
    };
    // As the image came by value, it detaches from the cached one here or at `scanLine`, and the
    // kept pixels stay untinted.
    image.convertTo(QImage::Format_ARGB32_Premultiplied);
    for (int y = 0; y < image.height(); ++y) {
        auto* pixel = reinterpret_cast<QRgb*>(image.scanLine(y));
        const auto* color = reinterpret_cast<const QRgb*>(paint.constScanLine(y));
        for (int x = 0; x < image.width(); ++x)
            pixel[x] = product(pixel[x], color[x], 0) | product(pixel[x], color[x], 8) |
                       product(pixel[x], color[x], 16) | product(pixel[x], color[x], 24);
    }
    if (isOpaque(image)) image.reinterpretAsFormat(QImage::Format_RGB32);
    return image;
}

struct Density {
    double from, scale;
    const char* suffix;
};
// Tried from dense to plain, in the same order as `files_`. At 2 pixels per unit the first entry
// is passed over and "@2x" is taken if it exists; at 1.25 only the plain file is left.
constexpr Density densities[] = {{3, 4, "@4x"}, {1.4, 2, "@2x"}, {0, 1, ""}};

class FilePicture final : public Picture {
public:
    explicit FilePicture(const QString& path) : path_(path), size_(uprightSize(path)) {
        const QFileInfo file(path);
        for (std::size_t i = 0; i < files_.size(); ++i) {
            const QString dense = file.path() + '/' + file.completeBaseName() + densities[i].suffix +
                                  (file.suffix().isEmpty() ? "" : '.' + file.suffix());
            if (*densities[i].suffix && QFileInfo::exists(dense)) files_[i] = dense;
        }
    }

    Size size() const override { return {std::max(size_.width(), 0) * 1., std::max(size_.height(), 0) * 1.}; }

private:
    QImage draw(const Wanted& wanted) const override {
        // A dense file that cannot be decoded is passed over for the next one, and the plain file
        // comes last.
        for (std::size_t i = 0; i < files_.size(); ++i)
            if (wanted.pixelsPerUnit >= densities[i].from && !files_[i].isEmpty())
                if (QImage image = read(files_[i], size_ * densities[i].scale, wanted.pixels);
                    !image.isNull())
                    return image;
        return read(path_, size_, wanted.pixels);
    }

    // Large photos are decoded at the half, quarter or eighth that still has pixels enough.
    QImage read(const QString& path, QSize full, QSize pixels) const {
        // With 4000 x 3000 in full and 900 x 600 wanted, halves (2000 x 1500) and quarters (1000 x
        // 750) are enough but eighths (500 x 375) are not, so `part` ends at 4.
        int part = 1;
        while (part < 8 && full.width() / (2 * part) >= pixels.width() &&
               full.height() / (2 * part) >= pixels.height())
            part *= 2;
        // The key holds the part but not the wanted size, so different sizes that come to the same
        // part share one decoded source.
        const QImage source =
            keptOr(path.toUtf8() + '/' + QByteArray::number(number()) + '/' + QByteArray::number(part), [&] {
                QImageReader reader(path);
                reader.setAutoTransform(true);
                if (part > 1) reader.setScaledSize(reader.size() / part);
                return reader.read();
            });
        return source.isNull() || source.size() == pixels
                   ? source
                   : source.scaled(pixels, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    }

    QString path_;
    QSize size_;
    std::array<QString, std::size(densities)> files_;
};

// Its `currentColor` is white, which leaves the colour to the tint.
class SvgPicture final : public Picture {
public:
    explicit SvgPicture(const File& file)
        : svg_(QByteArray::fromStdString(utilsFile::readFile(file).value_or(""))
                   .replace("currentColor", "white")) {}

    Size size() const override {
        // The default size of an SVG that cannot be read is -1 x -1, which becomes 0 x 0 here.
        const QSizeF size = QSvgRenderer(svg_).defaultSize().expandedTo({0, 0});
        return {size.width(), size.height()};
    }

private:
    QImage draw(const Wanted& wanted) const override {
        QSvgRenderer renderer(svg_);
        if (!renderer.isValid()) return {};
        QImage image = clearImage(wanted.pixels);
        QPainter painter(&image);
        renderer.render(&painter);
        return image;
    }

    QByteArray svg_;
};

std::shared_ptr<const Picture> fromFile(const File& file, const QString& path) {
    if (file.in == Folder::Resources && file.path.ends_with(".svg"))
        return std::make_shared<SvgPicture>(file);
    return std::make_shared<FilePicture>(path);
}

using Painter = std::function<bool(Pen&, const std::string& name, Size)>;

constexpr Size paintedSize{32, 32};  // without a size: that of a button

class PaintedPicture final : public Picture {
public:
    PaintedPicture(Painter painter, std::string name)
        : painter_(std::move(painter)), name_(std::move(name)) {}

    Size size() const override { return paintedSize; }
    bool mayBeDamaged() const override { return false; }

private:
    QImage draw(const Wanted& wanted) const override {
        QImage image = clearImage(wanted.pixels);
        QPainter painter(&image);
        painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
        // Maps the wanted units onto the pixels: 32 units on 64 pixels scale by 2. An empty size
        // would mean a division by zero, so the scale then stays 1.
        if (wanted.units.w > 0 && wanted.units.h > 0)
            painter.scale(wanted.pixels.width() / wanted.units.w, wanted.pixels.height() / wanted.units.h);
        Canvas canvas(painter, wanted.pixelsPerUnit);
        canvas.drawing([&](Pen& pen) { painter_(pen, name_, wanted.units); });
        // The painter must let go of the image before its pixels are read and its format is
        // changed.
        painter.end();
        if (isOpaque(image)) image.reinterpretAsFormat(QImage::Format_RGB32);  // nothing beneath is drawn
        return image;
    }

    Painter painter_;
    std::string name_;
};

class ReadyPicture final : public Picture {
public:
    ReadyPicture(QImage image, Size size) : image_(std::move(image)), size_(size) {}
    Size size() const override { return size_; }

private:
    QImage draw(const Wanted& wanted) const override {
        return image_.scaled(wanted.pixels, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    }

    QImage image_;
    Size size_;
};

struct Folders {
    std::map<std::string, Painter> painters;                        // by folder
    std::map<std::string, std::shared_ptr<const Picture>> painted;  // by path; nullptr: a file
};
Folders& folders() {
    static Folders folders;
    return folders;
}

// Asks the painter whether it has a picture of that name, by letting it paint into nothing.
bool knows(const Painter& painter, const std::string& name, Size size) {
    QPainter none;
    Canvas canvas(none, 1);
    bool isKnown = false;
    canvas.drawing([&](Pen& pen) { isKnown = painter(pen, name, size); });
    return isKnown;
}

std::shared_ptr<const Picture> painted(const File& file) {
    if (file.in != Folder::Resources || folders().painters.empty()) return {};
    if (const auto known = folders().painted.find(file.path); known != folders().painted.end())
        return known->second;
    std::shared_ptr<const Picture> found;
    // The loop goes on after a match, so the last one wins. The map is sorted and folders that
    // match one path are prefixes of each other, so the deepest comes last: for
    // "icons/small/x.svg" the painter of "icons/small" replaces that of "icons", provided it knows
    // "x.svg".
    for (const auto& [folder, painter] : folders().painters) {
        const std::string prefix = folder.empty() ? "" : folder + '/';
        if (!file.path.starts_with(prefix)) continue;
        const std::string name = file.path.substr(prefix.size());
        if (knows(painter, name, paintedSize)) found = std::make_shared<PaintedPicture>(painter, name);
    }
    folders().painted[file.path] = found;
    return found;
}

}  // namespace

Picture::Picture() {
    static int newest = 0;
    number_ = ++newest;
}

QImage Picture::at(const Wanted& wanted) const {
    // A key looks like "7/64x64/32x32/2": number, pixels, units and density. The units count
    // because a painter may draw differently for another size in units on the same pixels.
    QByteArray key = keyOf(number_, wanted.pixels) + '/' + QByteArray::number(wanted.units.w) + 'x' +
                     QByteArray::number(wanted.units.h) + '/' + QByteArray::number(wanted.pixelsPerUnit);
    const auto make = [&] { return quickToDraw(draw(wanted)); };
    const auto* tint = std::get_if<Rgba>(&wanted.tint);
    if (tint && tint->r >= 1 && tint->g >= 1 && tint->b >= 1 && tint->a >= 1) return keptOr(key, make);
    // A tint that is not a single colour is multiplied in anew at each call; only the untinted
    // picture is kept.
    if (!tint) return multiplied(keptOr(key, make), wanted.tint);
    // The tinted result is kept beside the untinted one, under the same key with the colour's
    // hexadecimal name added.
    return keptOr(key + '/' + color(*tint).name(QColor::HexArgb).toLatin1(),
                  [&] { return multiplied(keptOr(key, make), wanted.tint); });
}

std::shared_ptr<const Picture> Picture::of(const File& file) {
    if (auto picture = painted(file)) return picture;

    struct Known {
        QDateTime changed;
        qint64 bytes;
        std::shared_ptr<const Picture> picture;
    };
    static std::map<QString, Known> files;
    const QFileInfo now(QString::fromStdString(utilsFile::path(file)));
    if (!now.isFile()) return {};
    Known& known = files[now.filePath()];
    // A change of time or size builds a new picture with a new number, so the cached pixels of the
    // old one are no longer found and drop out of the cache with time.
    if (!known.picture || known.changed != now.lastModified() || known.bytes != now.size())
        known = {now.lastModified(), now.size(), fromFile(file, now.filePath())};
    return known.picture;
}

std::shared_ptr<const Picture> pictureOf(QImage image, Size size) {
    return std::make_shared<ReadyPicture>(std::move(image), size);
}

void forgetPainters() {
    // Pictures already handed out have their own copy of the painter and can still draw.
    folders() = {};
}

Memory memoryInUse() {
    long pages = 0;
    // Both numbers go into `pages`, the second over the first. Where the file cannot be opened, it
    // stays 0.
    std::ifstream("/proc/self/statm") >> pages >> pages;  // the second number: what lies in memory
    return {std::int64_t(decoded().totalCost()) * 1024, std::int64_t(pages) * sysconf(_SC_PAGESIZE)};
}

void pictures(const std::string& folder, Painter painter) {
    folders().painters[folder] = std::move(painter);
    // A new painter can take over paths that were answered before, so the answers are dropped.
    // Pictures made from now on get new numbers and do not meet old pixels in the cache.
    folders().painted.clear();
}

}  // namespace ui
