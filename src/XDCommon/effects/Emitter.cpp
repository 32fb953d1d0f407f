/*
 * Releases particles from timed streams and drives them frame by frame. `begin` starts each
 * stream, `emit` re-arms its own timer until its count runs out, and `release` makes one particle
 * and starts the frame callback if none were out. `advance` then moves them and drops the finished
 * ones. `rest` follows when no particle is left, but removes the emitter only once no stream runs.
 */
#include "XDCommon/effects/Emitter.h"

#include <cmath>

#include "XDCommon/effects/BlackHole.h"
#include "base/Random.h"
#include "data/signals.h"
#include "platform/screen.h"

namespace toolkit {

namespace {

double lengthOf(const std::vector<Emitter::Segment>& path) {
    double length = 0;
    for (const Emitter::Segment& segment : path) length += segment.length;
    return length;
}

// The corners on the way, and the point that is reached.
std::vector<ui::Point> cornersUpTo(double way, const std::vector<Emitter::Segment>& path, ui::Point start) {
    // With segments of 50 and 40, a way of 70 gives the start, the first corner and a point 20
    // along the second; without segments, just the start.
    std::vector<ui::Point> corners{start};
    for (const auto& [length, degrees] : path) {
        if (way > 0) corners.push_back(Particle::stepFrom(corners.back(), degrees, std::min(way, length)));
        way -= length;
    }
    return corners;
}

}  // namespace

std::weak_ptr<Emitter> Emitter::start(Options options) {
    const auto emitter = std::make_shared<Emitter>(std::move(options));
    ui::layer(ui::Layer::Toast).insert(emitter, 0);
    return emitter;
}

Emitter::Emitter(Options options)
    : options_(std::move(options)), runningStreams_(int(options_.streams.size())) {
    name = "PARTICLES";
    overlapsOnPurpose = true;
    if (!options_.path.empty()) {
        const auto track = add(ui::group());
        track->add(ui::line({.points = cornersUpTo(forever, options_.path, {}), .line = "GRAY_DARK"}));
        track->add(ui::box({.size = {4, 4}, .corner = 2, .fill = "GRAY_DARK"}));
        track_ = track;
        moveTo(options_.source.at);
    }
    databaseClosing.connect(scope_, [this] { remove(); });
    scope_.afterOpen(0, [this] { begin(); });
}

// Its owner may be ending, when nothing may leave the display tree: it goes a moment later.
void Emitter::stop() {
    runningStreams_ = 0;
    if (particles_.empty()) scope_.after(0, [this] { rest(); });
}

void Emitter::moveTo(ui::Point at) {
    options_.source.at = at;
    if (!track_) return;
    track_->set(ui::Prop::X, at.x);
    track_->set(ui::Prop::Y, at.y);
}

void Emitter::begin() {
    // A rate of 20 for 2000 ms makes 40 particles; for `forever` the count is infinite and never
    // runs down.
    for (const Stream& stream : options_.streams)
        emit(stream,
             stream.duration == atOnce ? stream.rate : std::ceil(stream.rate * stream.duration / 1000));
}

void Emitter::emit(const Stream& stream, double count) {
    // A timer may still fire after `stop`; returning here also keeps the stream counter from
    // falling below 0.
    if (!isActive()) return;
    do release(stream);
    while (--count > 0 && stream.duration == atOnce);

    // The timer refers to the stream itself, so `options_.streams` must not change once emitting
    // has begun.
    if (count > 0)
        scope_.after(1000 / stream.rate, [this, &stream, count] { emit(stream, count); });
    else
        --runningStreams_;
}

void Emitter::release(const Stream& stream) {
    Particle::Source source = options_.source;
    source.at = cornersUpTo(Random::fraction() * lengthOf(options_.path), options_.path, source.at).back();
    // Asked before the push: only the first particle out starts a frame callback, so two never run
    // together.
    if (particles_.empty()) frames_ = scope_.eachFrame([this](double ms) { advance(ms); });
    particles_.push_back(add(std::make_shared<Particle>(stream.type, source, stream.color)));
}

void Emitter::advance(double ms) {
    // Pulls come before the move, so that they count in this same frame.
    for (const ui::NodeRef& neighbour : parent()->children())
        if (const auto* hole = dynamic_cast<const BlackHole*>(neighbour.get()))
            for (const auto& particle : particles_) hole->attract(*particle, ms);

    std::erase_if(particles_, [&](const std::shared_ptr<Particle>& particle) {
        if (particle->advance(ms)) return false;
        if (options_.onParticleGone) options_.onParticleGone(particle->at());
        particle->remove();
        return true;
    });
    if (particles_.empty()) rest();
}

void Emitter::rest() {
    scope_.cancel(frames_);
    if (!isActive()) remove();
}

}  // namespace toolkit
