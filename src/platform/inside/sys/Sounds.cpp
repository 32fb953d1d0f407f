/*
 * Plays WAV files by name on numbered channels. `idle` finds or loads a sound that is not playing,
 * `play` starts it and notes it for the channel, and `load` calls `idle` for each file in advance.
 */
#include "platform/inside/sys/Sounds.h"

#include <algorithm>

#include "base/log.h"
#include "base/storage/files.h"

namespace sys {
namespace {

constexpr const char* folder = "sounds";

}  // namespace

Sounds::Sounds() = default;
Sounds::~Sounds() = default;

void Sounds::load() {
    const auto files = utilsFile::list({folder});
    if (files.empty() || !platform::Media::load()) return;
    for (const std::string& file : files) idle(file.substr(0, file.rfind('.')));
}

bool Sounds::play(int channel, const std::string& name, double volume, bool loop) {
    if (!platform::Media::load()) return false;
    platform::Media::Sound* sound = idle(name);
    if (!sound) return false;
    sound->play(volume, loop);
    // A reused sound may still be noted for an earlier channel, which would then seem to play and
    // could stop it.
    std::erase_if(channels_, [sound](const auto& earlier) { return earlier.second == sound; });
    channels_[channel] = sound;
    return true;
}

bool Sounds::isPlaying(int channel) const {
    const auto known = channels_.find(channel);
    return known != channels_.end() && known->second->isPlaying();
}

void Sounds::stop(int channel) {
    const auto known = channels_.find(channel);
    if (known != channels_.end()) known->second->stop();
}

// Needs a media library that has loaded; both callers check this. One name may be heard several
// times at once, so a further copy is loaded when all are playing, and kept for later.
platform::Media::Sound* Sounds::idle(const std::string& name) {
    auto& same = loaded_[name];
    const auto known = std::ranges::find_if(same, [](const auto& sound) { return !sound->isPlaying(); });
    if (known != same.end()) return known->get();
    const File file{std::string(folder) + '/' + name + ".wav"};
    if (!utilsFile::readFile(file).value_or("").starts_with("RIFF"))
        return logAlways("No sound in " + file.path), nullptr;
    same.push_back(platform::Media::load()->sound(utilsFile::path(file)));
    return same.back().get();
}

}  // namespace sys
