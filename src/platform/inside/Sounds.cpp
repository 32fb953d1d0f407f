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

bool canSound() {
    return !QMediaDevices::defaultAudioOutput().isNull();
}

}  // namespace

Sounds::Sounds() = default;
Sounds::~Sounds() = default;

void Sounds::load() {
    const auto files = utilsFile::list({folder});
    if (files.empty() || !canSound()) return;
    for (const std::string& file : files) idle(file.substr(0, file.rfind('.')));
}

bool Sounds::play(int channel, const std::string& name, double volume, bool loop) {
    if (!canSound()) return false;
    QSoundEffect* sound = idle(name);
    if (!sound) return false;
    sound->setVolume(float(volume));
    sound->setLoopCount(loop ? QSoundEffect::Infinite : 1);
    sound->play();
    channels_[channel] = sound;
    return true;
}

bool Sounds::isPlaying(int channel) const {
    const auto known = channels_.find(channel);
    return known != channels_.end() && known->second->isPlaying();
}

void Sounds::stop(int channel) {
    if (isPlaying(channel)) channels_[channel]->stop();
}

QSoundEffect* Sounds::idle(const std::string& name) {
    const File file{std::string(folder) + '/' + name + ".wav"};
    if (!utilsFile::fileExists(file)) return logAlways("No sound file: " + file.path), nullptr;
    auto& same = loaded_[name];
    const auto known = std::ranges::find_if(same, [](const auto& sound) { return !sound->isPlaying(); });
    if (known != same.end()) return known->get();
    same.push_back(std::make_unique<QSoundEffect>());
    same.back()->setSource(QUrl::fromLocalFile(QString::fromStdString(utilsFile::path(file))));
    return same.back().get();
}

}  // namespace sys
