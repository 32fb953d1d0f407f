#include "platform/inside/sys/copyPicture.h"

#include <QBuffer>
#include <QFile>
#include <QImageReader>

namespace sys {

namespace {

constexpr qint64 mostPictureBytes = 200'000'000;
constexpr qint64 mostJpegPixels = 210'000'000;  // it is decoded at an eighth
constexpr qint64 mostOtherPixels = 30'000'000;  // these are decoded whole, at 4 bytes a pixel

// Looks for the end marker, as the decoder silently fills a missing part with grey. The segments before the
// first scan are skipped: one may hold a preview with its own end marker.
bool isWholeJpeg(const QByteArray& bytes) {
    constexpr int startOfScan = 0xDA, filling = 0xFF;
    const auto at = [&bytes](qsizetype index) { return uchar(bytes[index]); };
    qsizetype next = 2;
    while (next + 4 <= bytes.size() && at(next) == 0xFF && at(next + 1) != startOfScan)
        next += at(next + 1) == filling ? 1 : 2 + at(next + 2) * 256 + at(next + 3);
    return bytes.indexOf("\xFF\xD9", next) >= 0;
}

}  // namespace

Pick copyPicture(const QString& path, const File& to) {
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly) || QImageReader::imageFormat(&file).isEmpty())
        return Pick::Unreadable;
    if (file.size() > mostPictureBytes) return Pick::TooLarge;

    file.reset();
    QByteArray bytes = file.readAll();
    QBuffer buffer(&bytes);
    QImageReader reader(&buffer);
    const bool isJpeg = reader.format() == "jpeg";
    const QSize size = reader.size();
    if (qint64(size.width()) * size.height() > (isJpeg ? mostJpegPixels : mostOtherPixels))
        return Pick::TooLarge;
    if (isJpeg ? size.isEmpty() || !isWholeJpeg(bytes) : reader.read().isNull()) return Pick::Unreadable;
    return utilsFile::overwriteFile(to, {bytes.constData(), bytes.constData() + bytes.size()})
               ? Pick::Done
               : Pick::NotWritten;
}

}  // namespace sys
