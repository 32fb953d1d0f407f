#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/inside/media/Media.h"

namespace sys {

// Plays the files of the resource folder "sounds" by name, and keeps them in memory.
class Sounds {
public:
    Sounds();
    ~Sounds();

    void load();  // all of them, so that none comes late when it is first heard
    bool play(int channel, const std::string& name, double volume, bool loop);  // false: silence
    bool isPlaying(int channel) const;
    void stop(int channel);

private:
    platform::Media::Sound* idle(const std::string& name);  // nullptr: there is no such sound

    std::map<std::string, std::vector<std::unique_ptr<platform::Media::Sound>>> loaded_;
    std::map<int, platform::Media::Sound*> channels_;
};

}  // namespace sys
