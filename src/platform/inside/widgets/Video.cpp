/*
 * Shows a film inside a widget. The media object hands each frame to a callback, which keeps it in
 * `frame_` and tells the painted node that it changed; the node then draws it through
 * `paintFrame`. Without a file or a media object, `player_` stays empty, and playing and pausing
 * do nothing.
 */
#include <QImage>
#include <QPainter>

#include "base/log.h"
#include "platform/inside/media/Media.h"
#include "platform/inside/painting/Painted.h"
#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

namespace {

class VideoPlayer final : public Video {
public:
    explicit VideoPlayer(const VideoOptions& options) {
        const Size size = options.size;
        picture_ =
            parts::addContent(*this, options.at, size)
                .add(painted({.at = {0, 0, TopLeft}, .size = size, .paint = [this, size](QPainter& painter) {
                                  paintFrame(painter, size);
                              }}));
        // `picture_` has to exist by now, because the frames of an opened film go straight to it.
        if (utilsFile::fileExists(options.file))
            open(options.file);
        else
            logAlways("video not found: " + options.file.path);
    }
    // The film's callback holds a bare `this`, so the film goes when the widget is removed.
    void removed() override { player_.reset(); }

    void play() override {
        if (player_) player_->play();
    }
    void pause() override {
        if (player_) player_->pause();
    }

private:
    void open(const File& file) {
        platform::Media* media = platform::Media::load();
        if (!media) return;
        const auto show = [this](const QImage& frame) {
            frame_ = frame;
            picture_->changed();
        };
        player_ = media->film(utilsFile::path(file), show, [name = file.path](const std::string& why) {
            logAlways("video not played: " + name + ": " + why);
        });
    }

    void paintFrame(QPainter& painter, Size size) const {
        if (frame_.isNull()) return;
        // The whole frame fits in and keeps its shape: 1920 x 1080 in a widget of 320 x 240
        // becomes 320 x 180, with 30 units free above and below.
        QRectF place({}, QSizeF(frame_.size()).scaled(size.w, size.h, Qt::KeepAspectRatio));
        place.moveCenter({size.w / 2, size.h / 2});
        painter.drawImage(place, frame_);
    }

    std::shared_ptr<Painted> picture_;
    QImage frame_;
    // Declared last and so destroyed first, while the picture and the frame that its callback uses
    // still exist.
    std::unique_ptr<platform::Media::Film> player_;
};

}  // namespace

std::shared_ptr<Video> video(VideoOptions options) {
    return std::make_shared<VideoPlayer>(options);
}

}  // namespace ui
