/*
 * Plays WAV files on numbered channels. `idle` finds an effect that is not sounding or makes
 * another one, so a sound can overlap itself; `play` starts it and notes it under the channel,
 * where `isPlaying` and `stop` look it up. `load` uses `idle` to prepare the files ahead of time.
 */
#include "platform/inside/Sounds.h"

#include <QAudioDevice>
#include <QMediaDevices>
#include <QSoundEffect>
#include <QUrl>
#include <algorithm>

#include "base/files.h"
#include "base/log.h"

namespace sys {
namespace {

constexpr const char* folder = "sounds";

// A damaged one never gets loaded, and then "plays" for ever.
bool isSounding(const QSoundEffect& sound) {
    return sound.isLoaded() && sound.isPlaying();
}

bool canSound() {
    return !QMediaDevices::defaultAudioOutput().isNull();
}

}  // namespace

Sounds::Sounds() = default;
Sounds::~Sounds() = default;

void Sounds::load() {
    const auto files = utilsFile::list({folder});
    if (files.empty() || !canSound()) return;
    // "hit.wav" becomes "hit", the name by which `play` asks for it.
    for (const std::string& file : files) idle(file.substr(0, file.rfind('.')));
}

bool Sounds::play(int channel, const std::string& name, double volume, bool loop) {
    if (!canSound()) return false;
    QSoundEffect* sound = idle(name);
    if (!sound) return false;
    sound->setVolume(float(volume));
    sound->setLoopCount(loop ? QSoundEffect::Infinite : 1);
    sound->play();
    // An effect belongs to one channel. If channel 5 reuses the one from channel 3, the entry of 3
    // must go, or `stop(3)` would silence 5.
    std::erase_if(channels_, [sound](const auto& earlier) { return earlier.second == sound; });
    channels_[channel] = sound;
    return true;
}

bool Sounds::isPlaying(int channel) const {
    const auto known = channels_.find(channel);
    return known != channels_.end() && isSounding(*known->second);
}

void Sounds::stop(int channel) {
    const auto known = channels_.find(channel);
    if (known != channels_.end()) known->second->stop();
}

// The result stays owned by `loaded_`; nullptr means there is no usable file.
QSoundEffect* Sounds::idle(const std::string& name) {
    auto& same = loaded_[name];
    const auto known = std::ranges::find_if(same, [](const auto& sound) { return !isSounding(*sound); });
    if (known != same.end()) return known->get();
    const File file{std::string(folder) + '/' + name + ".wav"};
    // A file that cannot be read counts as empty and fails the same test.
    if (!utilsFile::readFile(file).value_or("").starts_with("RIFF"))
        return logAlways("No sound in " + file.path), nullptr;
    same.push_back(std::make_unique<QSoundEffect>());
    same.back()->setSource(QUrl::fromLocalFile(QString::fromStdString(utilsFile::path(file))));
    return same.back().get();
}

}  // namespace sys
