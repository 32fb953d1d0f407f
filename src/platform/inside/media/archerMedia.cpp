#include <QAudioDevice>
#include <QAudioOutput>
#include <QImage>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QSoundEffect>
#include <QUrl>
#include <QVideoFrame>
#include <QVideoSink>

#include "platform/inside/media/Media.h"

// The library itself. It knows nothing else of the program.
namespace {

QUrl address(const std::string& file) {
    return QUrl::fromLocalFile(QString::fromStdString(file));
}

class Sound final : public Media::Sound {
public:
    explicit Sound(const std::string& file) { effect_.setSource(address(file)); }

    void play(double volume, bool loop) override {
        effect_.setVolume(float(volume));
        effect_.setLoopCount(loop ? QSoundEffect::Infinite : 1);
        effect_.play();
    }
    // A damaged one never gets loaded, and then "plays" for ever.
    bool isPlaying() const override { return effect_.isLoaded() && effect_.isPlaying(); }
    void stop() override { effect_.stop(); }

private:
    QSoundEffect effect_;
};

class Film final : public Media::Film {
public:
    Film(const std::string& file, Media::Frame show, const Media::Fault& tell) {
        player_.setVideoSink(&sink_);
        player_.setAudioOutput(&audio_);
        QObject::connect(&player_, &QMediaPlayer::errorOccurred, &player_,
                         [tell](auto, const QString& why) { tell(why.toStdString()); });
        // Frames come from a thread of the player.
        QObject::connect(
            &sink_, &QVideoSink::videoFrameChanged, &sink_,
            [show = std::move(show)](const QVideoFrame& frame) { show(frame.toImage()); },
            Qt::QueuedConnection);
        player_.setSource(address(file));
        player_.pause();  // shows the first frame
    }
    void play() override { player_.play(); }
    void pause() override { player_.pause(); }

private:
    QVideoSink sink_;
    QAudioOutput audio_;
    QMediaPlayer player_;
};

class QtMedia final : public Media {
    bool canSound() const override { return !QMediaDevices::defaultAudioOutput().isNull(); }
    std::unique_ptr<Media::Sound> sound(const std::string& file) override {
        return std::make_unique<::Sound>(file);
    }
    std::unique_ptr<Media::Film> film(const std::string& file, Frame show, Fault tell) override {
        return std::make_unique<::Film>(file, std::move(show), tell);
    }
};

}  // namespace

extern "C" Media* archerMedia() {
    static QtMedia media;
    return &media;
}
