#include <QAudioDevice>
#include <QAudioOutput>
#include <QAudioSink>
#include <QBuffer>
#include <QFile>
#include <QImage>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QUrl>
#include <QVideoFrame>
#include <QVideoSink>
#include <QWaveDecoder>
#include <optional>

#include "platform/inside/media/Media.h"

// The library itself. It knows nothing else of the program.
namespace {

// What an output reads: once, or round and round.
class Tape final : public QBuffer {
public:
    Tape(const QByteArray& samples, bool loop) : loop_(loop) {
        setData(samples);
        open(ReadOnly);
    }

private:
    qint64 readData(char* to, qint64 most) override {
        if (loop_ && atEnd()) seek(0);
        return QBuffer::readData(to, most);
    }

    const bool loop_;
};

// Not a `QSoundEffect`: that hangs up when it has handed over its last sample, so the last tenth of a second
// is never heard, and of a click nothing. Here silence follows, and only that is lost.
class Sound final : public platform::Media::Sound {
public:
    explicit Sound(const std::string& path) {
        QFile file(QString::fromStdString(path));
        QWaveDecoder wave(&file);
        if (!file.open(QIODevice::ReadOnly) || !wave.open(QIODevice::ReadOnly)) return;
        format_ = wave.audioFormat();
        if (format_.sampleFormat() == QAudioFormat::Int16) samples_ = wave.read(wave.size());
    }

    void play(double volume, bool loop) override {
        constexpr qint64 silence = 400'000;  // microseconds
        stop();
        if (samples_.isEmpty()) return;
        tape_.emplace(loop ? samples_ : samples_ + QByteArray(format_.bytesForDuration(silence), 0), loop);
        output_.emplace(format_);
        output_->setVolume(volume);
        const auto endIfOver = [this, loop] {
            if (!loop && tape_->atEnd() && output_->state() == QAudio::IdleState) output_->stop();
        };
        QObject::connect(&*output_, &QAudioSink::stateChanged, &*output_, endIfOver, Qt::QueuedConnection);
        output_->start(&*tape_);
    }
    bool isPlaying() const override { return output_ && output_->state() != QAudio::StoppedState; }
    void stop() override { output_.reset(); }

private:
    QAudioFormat format_;
    QByteArray samples_;  // none: the file is damaged
    std::optional<Tape> tape_;
    std::optional<QAudioSink> output_;
};

class Film final : public platform::Media::Film {
public:
    Film(const std::string& file, platform::Media::Frame show, const platform::Media::Fault& tell) {
        player_.setVideoSink(&sink_);
        player_.setAudioOutput(&audio_);
        QObject::connect(&player_, &QMediaPlayer::errorOccurred, &player_,
                         [tell](auto, const QString& why) { tell(why.toStdString()); });
        // Frames come from a thread of the player.
        QObject::connect(
            &sink_, &QVideoSink::videoFrameChanged, &sink_,
            [show = std::move(show)](const QVideoFrame& frame) { show(frame.toImage()); },
            Qt::QueuedConnection);
        player_.setSource(QUrl::fromLocalFile(QString::fromStdString(file)));
        player_.pause();  // shows the first frame
    }
    void play() override { player_.play(); }
    void pause() override { player_.pause(); }

private:
    QVideoSink sink_;
    QAudioOutput audio_;
    QMediaPlayer player_;
};

class QtMedia final : public platform::Media {
    bool canSound() const override { return !QMediaDevices::defaultAudioOutput().isNull(); }
    std::unique_ptr<platform::Media::Sound> sound(const std::string& file) override {
        return std::make_unique<::Sound>(file);
    }
    std::unique_ptr<platform::Media::Film> film(const std::string& file, Frame show, Fault tell) override {
        return std::make_unique<::Film>(file, std::move(show), tell);
    }
};

}  // namespace

extern "C" platform::Media* archerMedia() {
    static QtMedia media;
    return &media;
}
