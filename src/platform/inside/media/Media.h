#pragma once

#include <functional>
#include <memory>
#include <string>

class QImage;

namespace platform {

// Sound and film, in a library that is loaded at its first use. It needs two dozen others, without which the
// app starts in two thirds of the time.
class Media {
public:
    struct Sound {
        virtual void play(double volume, bool loop) = 0;
        virtual bool isPlaying() const = 0;
        virtual void stop() = 0;
        virtual ~Sound() = default;
    };
    struct Film {  // stands at its first frame until it is played
        virtual void play() = 0;
        virtual void pause() = 0;
        virtual ~Film() = default;
    };
    using Frame = std::function<void(const QImage&)>;
    using Fault = std::function<void(const std::string& why)>;

    virtual std::unique_ptr<Sound> sound(const std::string& file) = 0;
    virtual std::unique_ptr<Film> film(const std::string& file, Frame, Fault) = 0;
    virtual ~Media() = default;

    static Media* load();   // nullptr: the library is not there
    static void preload();  // on any thread, so that `load` need not wait for the disk later
};

}  // namespace platform
