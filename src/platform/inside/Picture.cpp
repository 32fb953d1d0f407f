/*
 * Finds the picture for a file. Painters that `pictures` has registered for a folder of the
 * resources are tried first, then the image file is read. Both ways end in a `Picture`: one scales
 * the pixels it has read, the other paints afresh at each size asked for.
 */
#include "platform/inside/Picture.h"

#include <QImageReader>
#include <QPainter>
#include <map>
#include <set>

#include "base/log.h"
#include "platform/inside/Canvas.h"

namespace ui {

namespace {

using Painter = std::function<bool(Pen&, const std::string& name, Size)>;

// Made at the first call, so `pictures` can be used even while other static objects are still
// being set up.
std::map<std::string, Painter>& painters() {
    static std::map<std::string, Painter> painters;
    return painters;
}

class FilePicture final : public Picture {
public:
    explicit FilePicture(QImage image) : image_(std::move(image)) {}
    Size size() const override { return {double(image_.width()), double(image_.height())}; }
    QImage at(int width, int height) const override {
        // Fills exactly the size asked for, so keeping the proportions is up to the caller.
        return image_.scaled(width, height, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    }

private:
    QImage image_;
};

class PaintedPicture final : public Picture {
public:
    PaintedPicture(Painter painter, std::string name)
        : painter_(std::move(painter)), name_(std::move(name)) {}
    // The same for each painted picture; `at(64, 64)` still lets the painter draw at 64 by 64.
    Size size() const override { return {32, 32}; }
    QImage at(int width, int height) const override {
        QImage image(width, height, QImage::Format_ARGB32_Premultiplied);
        // A new QImage holds arbitrary pixels until it is filled.
        image.fill(Qt::transparent);
        QPainter painter(&image);
        painter.setRenderHint(QPainter::Antialiasing);
        bool isKnown = false;
        Canvas(painter, {}).drawing([&](Pen& pen) {
            isKnown = painter_(pen, name_, {double(width), double(height)});
        });
        return isKnown ? image : QImage();
    }

private:
    Painter painter_;
    std::string name_;
};

std::shared_ptr<const Picture> painted(const File& file) {
    if (file.in != Folder::Resources) return {};
    for (const auto& [folder, painter] : painters()) {
        // The slash keeps the folder "icons" from claiming "icons2/bow.png". For "icons/bow.png"
        // the painter gets the name "bow.png".
        if (!file.path.starts_with(folder + "/")) continue;
        auto picture = std::make_shared<PaintedPicture>(painter, file.path.substr(folder.size() + 1));
        // Painting a single pixel tells whether the painter knows the name; if not, the next
        // folder has its turn.
        if (!picture->at(1, 1).isNull()) return picture;
    }
    return {};
}

}  // namespace

std::shared_ptr<const Picture> Picture::of(const File& file) {
    if (auto picture = painted(file)) return picture;
    QImageReader reader(QString::fromStdString(utilsFile::path(file)));
    reader.setAutoTransform(true);
    if (const QImage image = reader.read(); !image.isNull())
        return std::make_shared<FilePicture>(image.convertToFormat(QImage::Format_ARGB32_Premultiplied));
    static std::set<std::string> told;
    // `insert` reports success just once for a path, so repeated requests do not flood the log.
    if (told.insert(file.path).second) logAlways("picture not loaded: " + file.path);
    return {};
}

void pictures(const std::string& folder, Painter painter) {
    painters()[folder] = std::move(painter);
}

}  // namespace ui
