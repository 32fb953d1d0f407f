#pragma once

#include <limits>

#include "XDCommon/effects/Particle.h"

namespace toolkit {

// Sends out particles above screens and pop-ups, and ends with the last one, or when the database closes.
class Emitter final : public ui::Group {
public:
    static constexpr double atOnce = 0, forever = std::numeric_limits<double>::infinity();

    struct Stream {
        ParticleType type;
        double rate;  // particles a second; with a duration of `atOnce`, their number
        double duration;
        ui::Rgba color{};
    };
    struct Segment {
        double length, degrees;
    };
    struct Options {
        Particle::Source source{};
        std::vector<Stream> streams{};
        std::vector<Segment> path{};  // begins at the source; it is drawn, and particles start all along it
        std::function<void(ui::Point)> onParticleGone{};
    };
    static std::weak_ptr<Emitter> start(Options);
    explicit Emitter(Options);

    bool isActive() const { return runningStreams_ > 0; }
    // Neither changes the particles that are already out.
    void stop();
    void moveTo(ui::Point);

private:
    void begin();
    void emit(const Stream&, double count);
    void release(const Stream&);
    void advance(double ms);
    void rest();

    Options options_;
    int runningStreams_;
    std::vector<std::shared_ptr<Particle>> particles_;
    ui::NodeRef track_;
    Timer frames_{};
};

}  // namespace toolkit
