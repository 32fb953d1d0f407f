#pragma once

#include <limits>

#include "XDCommon/effects/Particle.h"

namespace toolkit {

// Sends out particles above screens and pop-ups. It asks for frames only while one lives, and ends by itself
// after the last one, or with the database.
class Emitter final : public ui::Group {
public:
    static constexpr double atOnce = 0, forever = std::numeric_limits<double>::infinity();

    struct Stream {
        ParticleType type;
        double rate;  // particles a second; `atOnce`: how many
        double duration;
        ui::Rgba color{};
    };
    struct Segment {
        double length, degrees;
    };
    struct Options {
        Particle::Source source{};
        std::vector<Stream> streams{};
        std::vector<Segment> path{};  // end to end from the source: particles start along it, and it is drawn
        std::function<void(ui::Point)> onParticleGone{};
    };
    static std::weak_ptr<Emitter> start(Options);
    explicit Emitter(Options);

    bool isActive() const { return runningStreams_ > 0; }
    void stop();             // those that are out live out their life
    void moveTo(ui::Point);  // and stay where they are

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
