#include "platform/inside/painting/pictureFiles.h"

#include <QImageReader>
#include <QPainter>
#include <QSaveFile>
#include <algorithm>

namespace ui {

namespace {

QString pathOf(const File& file) {
    return QString::fromStdString(utilsFile::path(file));
}

}  // namespace

QSize uprightSize(const QString& path) {
    QImageReader reader(path);
    QSize size = reader.size();
    if (!size.isValid()) size = reader.read().size();
    if (reader.transformation() & QImageIOHandler::TransformationRotate90) size.transpose();
    return size;
}

std::optional<std::array<int, 2>> pictureSize(const File& file) {
    if (!utilsFile::fileExists(file)) return {};
    const QSize size = uprightSize(pathOf(file));
    return size.isEmpty() ? std::nullopt : std::optional(std::array{size.width(), size.height()});
}

bool makeIcon(const File& picture, const File& icon, int side) {
    if (!utilsFile::fileExists(picture)) return false;
    QImageReader reader(pathOf(picture));
    reader.setAutoTransform(true);
    const QSize square(side, side);
    // Only a JPEG is decoded at the small size, and into a square, since it may still be turned. Others would
    // be scaled in their own colours, perhaps only two.
    if (reader.format() == "jpeg" && reader.size().isValid())
        reader.setScaledSize(reader.size().scaled(square, Qt::KeepAspectRatio).expandedTo({1, 1}));
    const QImage image = reader.read()
                             .convertToFormat(QImage::Format_ARGB32_Premultiplied)
                             .scaled(square, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    QImage result(square, QImage::Format_RGB32);
    if (image.isNull() || result.isNull()) return false;
    result.fill(Qt::black);
    QPainter painter(&result);
    const QRect middle({(side - image.width()) / 2, (side - image.height()) / 2}, image.size());
    painter.fillRect(middle, Qt::white);  // as the picture itself is shown
    painter.drawImage(middle, image);
    painter.end();
    return saveJpeg(result, icon, 80);
}

bool saveJpeg(const QImage& image, const File& file, int quality) {
    const QString path = pathOf(file);
    QSaveFile target(path);
    return !path.isEmpty() && target.open(QIODevice::WriteOnly) &&
           image.save(&target, "JPG", std::clamp(quality, 0, 100)) &&
           target.flush() &&  // `commit` alone leaves an empty file on a full disk
           target.commit();
}

}  // namespace ui
