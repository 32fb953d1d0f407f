/*
 * Shows a video file as a painted picture. `QMediaPlayer` hands its frames to a video sink; the
 * handler turns a frame into an image, keeps it as the latest one and asks the picture to repaint,
 * and `paint` fits it into the given size. Without a player, because the file was not found or the
 * node was removed, `play` and `pause` do nothing.
 */
#include <QAudioOutput>
#include <QMediaPlayer>
#include <QPainter>
#include <QVideoFrame>
#include <QVideoSink>

#include "base/log.h"
#include "platform/inside/Painted.h"
#include "platform/widgets.h"
#include "platform/widgets/Parts.h"

namespace ui {

namespace {

class VideoPlayer final : public Video {
public:
    explicit VideoPlayer(const VideoOptions& options) {
        const Size size = options.size;
        picture_ =
            parts::stand(*this, options.at, size)
                .add(painted({.at = {0, 0, TopLeft}, .size = size, .paint = [this, size](QPainter& painter) {
                                  paint(painter, size);
                              }}));
        if (utilsFile::fileExists(options.file))
            open(options.file);
        else
            logAlways("video not found: " + options.file.path);
    }
    void removed() override { player_.reset(); }

    void play() override {
        if (player_) player_->play();
    }
    void pause() override {
        if (player_) player_->pause();
    }

private:
    void open(const File& file) {
        player_ = std::make_unique<QMediaPlayer>();
        player_->setVideoSink(&sink_);
        player_->setAudioOutput(&audio_);
        // Captures the path by value, since an error can come long after `file` is gone.
        QObject::connect(player_.get(), &QMediaPlayer::errorOccurred,
                         [name = file.path](auto, const QString& why) {
                             logAlways("video not played: " + name + ": " + why.toStdString());
                         });
        // Frames come from a thread of the player.
        QObject::connect(
            &sink_, &QVideoSink::videoFrameChanged, &sink_,
            [this](const QVideoFrame& frame) {
                // The queued connection runs this on the thread of `sink_` instead of the
                // player's, so `frame_` does not change while `paint` reads it there.
                frame_ = frame.toImage();
                picture_->changed();
            },
            Qt::QueuedConnection);
        player_->setSource(QUrl::fromLocalFile(QString::fromStdString(utilsFile::path(file))));
        player_->pause();  // shows the first frame
    }

    void paint(QPainter& painter, Size size) const {
        if (frame_.isNull()) return;
        // Keeps the proportions: a frame of 1920x1080 in a size of 300x300 becomes 300x168.75, and
        // centring it leaves 65.625 free above and below.
        QRectF place({}, QSizeF(frame_.size()).scaled(size.w, size.h, Qt::KeepAspectRatio));
        place.moveCenter({size.w / 2, size.h / 2});
        painter.drawImage(place, frame_);
    }

    std::shared_ptr<Painted> picture_;
    QImage frame_;
    QVideoSink sink_;
    QAudioOutput audio_;
    // Declared last and so destroyed first, while the sink and the audio output that it points to
    // still exist.
    std::unique_ptr<QMediaPlayer> player_;
};

}  // namespace

std::shared_ptr<Video> video(VideoOptions options) {
    return std::make_shared<VideoPlayer>(options);
}

}  // namespace ui
