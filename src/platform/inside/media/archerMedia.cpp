/*
 * Plays wave files through PulseAudio and films through Qt Multimedia, behind the interface that
 * archerMedia() hands out. A Sound reads its whole file when it is made, and each play() gives a
 * detached thread its own copy of the samples. The two share just a flag: stop() clears it and
 * returns at once, and the thread clears it when it ends. A Film leaves the work to Qt's player
 * and passes frames and errors on to its callbacks.
 */
#include <pulse/simple.h>

#include <QAudioDevice>
#include <QAudioOutput>
#include <QFile>
#include <QImage>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QUrl>
#include <QVideoFrame>
#include <QVideoSink>
#include <QWaveDecoder>
#include <algorithm>
#include <atomic>
#include <cstring>
#include <memory>
#include <thread>
#include <vector>

#include "platform/inside/media/Media.h"

// The library itself. It knows nothing else of the program.
namespace {

struct Samples {
    pa_sample_spec format{};
    std::vector<std::int16_t> values{};
};

Samples louder(Samples samples, double volume) {
    // Limiting the volume to 0 to 1 keeps each product within 16 bits: 1000 at .5 becomes 500, and
    // at 2 it stays 1000.
    for (std::int16_t& value : samples.values) value = std::int16_t(value * std::clamp(volume, 0., 1.));
    return samples;
}

// Plays the samples until they end or are no longer wanted. The sound server may hang, so nobody waits for
// this.
void send(const Samples& samples, bool loop, const std::atomic<bool>& isWanted) {
    // Counts single values, not frames: 44100 Hz in stereo gives 441 * 2 = 882. The buffer asked
    // for below is eight times that, 80 ms; -1 leaves a field to the server.
    const std::size_t tenMs = samples.format.rate / 100 * samples.format.channels;
    const pa_buffer_attr prompt{.maxlength = std::uint32_t(-1),
                                .tlength = std::uint32_t(8 * tenMs * sizeof(std::int16_t)),
                                .prebuf = std::uint32_t(-1),
                                .minreq = std::uint32_t(-1),
                                .fragsize = std::uint32_t(-1)};
    pa_simple* const server = pa_simple_new(nullptr, "Archer", PA_STREAM_PLAYBACK, nullptr, "sound",
                                            &samples.format, nullptr, &prompt, nullptr);
    if (!server) return;
    bool isHeard = true;
    do {
        // The flag is read before each piece of 10 ms, so a stop need not wait for the end of the
        // samples.
        for (std::size_t at = 0; isHeard && isWanted && at < samples.values.size(); at += tenMs) {
            const std::size_t count = std::min(tenMs, samples.values.size() - at);
            isHeard =
                pa_simple_write(server, &samples.values[at], count * sizeof(std::int16_t), nullptr) == 0;
        }
    } while (loop && isHeard && isWanted);
    // Drain waits until the rest has been heard, flush throws it away. After a failed write,
    // neither is tried.
    if (isHeard) isWanted ? pa_simple_drain(server, nullptr) : pa_simple_flush(server, nullptr);
    pa_simple_free(server);
}

// Qt has one connection to the sound server for the whole run. It stays lost once the server was away for
// some seconds, so here each sound has its own.
class Sound final : public platform::Media::Sound {
public:
    explicit Sound(const std::string& path) {
        QFile file(QString::fromStdString(path));
        QWaveDecoder wave(&file);
        // Each early return leaves the samples empty, and play() then does nothing.
        if (!file.open(QIODevice::ReadOnly) || !wave.open(QIODevice::ReadOnly)) return;
        const QAudioFormat format = wave.audioFormat();
        if (format.sampleFormat() != QAudioFormat::Int16) return;
        const QByteArray bytes = wave.read(wave.size());
        samples_.format = {PA_SAMPLE_S16LE, std::uint32_t(format.sampleRate()),
                           std::uint8_t(format.channelCount())};
        samples_.values.resize(std::size_t(bytes.size()) / sizeof(std::int16_t));
        std::memcpy(samples_.values.data(), bytes.data(), samples_.values.size() * sizeof(std::int16_t));
    }
    // Does not wait for the thread, which owns its samples and a share of the flag and so may
    // outlive this object.
    ~Sound() override { stop(); }

    void play(double volume, bool loop) override {
        stop();
        if (samples_.values.empty()) return;
        // A new flag for each run: setting the old one to true again could revive a thread that
        // has not yet noticed its stop.
        isOn_ = std::make_shared<std::atomic<bool>>(true);
        std::thread([samples = louder(samples_, volume), loop, isOn = isOn_] {
            send(samples, loop, *isOn);
            *isOn = false;
        }).detach();
    }
    bool isPlaying() const override { return isOn_ && *isOn_; }
    void stop() override {
        if (isOn_) *isOn_ = false;
    }

private:
    Samples samples_;  // none: the file is damaged
    std::shared_ptr<std::atomic<bool>> isOn_;
};

class Film final : public platform::Media::Film {
public:
    Film(const std::string& file, platform::Media::Frame show, const platform::Media::Fault& tell) {
        player_.setVideoSink(&sink_);
        // Without a device, the player may crash.
        if (!QMediaDevices::defaultAudioOutput().isNull()) player_.setAudioOutput(&audio_);
        // `tell` is copied into the connection, so the caller's function need not outlive the
        // constructor.
        QObject::connect(&player_, &QMediaPlayer::errorOccurred, &player_,
                         [tell](auto, const QString& why) { tell(why.toStdString()); });
        // Frames come from a thread of the player.
        QObject::connect(
            &sink_, &QVideoSink::videoFrameChanged, &sink_,
            [show = std::move(show)](const QVideoFrame& frame) { show(frame.toImage()); },
            Qt::QueuedConnection);
        // The source has to be set before pause(), which otherwise has no film to show a frame of.
        player_.setSource(QUrl::fromLocalFile(QString::fromStdString(file)));
        player_.pause();  // shows the first frame
    }
    void play() override { player_.play(); }
    void pause() override { player_.pause(); }

private:
    QVideoSink sink_;
    QAudioOutput audio_;
    // Declared last and so destroyed first, while the sink and the audio output it points to still
    // exist.
    QMediaPlayer player_;
};

class QtMedia final : public platform::Media {
    std::unique_ptr<platform::Media::Sound> sound(const std::string& file) override {
        return std::make_unique<::Sound>(file);
    }
    std::unique_ptr<platform::Media::Film> film(const std::string& file, Frame show, Fault tell) override {
        return std::make_unique<::Film>(file, std::move(show), tell);
    }
};

}  // namespace

// The plain C name lets the library be searched for it. Media::load() casts the address to this
// very signature, so both must change together. The object is static and must not be deleted by
// the caller.
extern "C" platform::Media* archerMedia() {
    static QtMedia media;
    return &media;
}
