#include "XDCommon/lists/ScrollModel.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <utility>

namespace toolkit {

namespace {

constexpr double airAtEnd = .33, eyeLine = .4;  // parts of the window's length
constexpr double enoughInView = 50, longestTap = 5;
constexpr double fastSpeed = .2, slowestFling = .015, slowestSlide = .05;
constexpr double flingMs = 650, slideMs = 500;  // in which the speed falls to 1 / e
constexpr double glideMs = 175;
constexpr double longestFrameMs = 100;  // after a pause the list goes on where it was

double approach(double from, double to, double step) {
    return std::abs(to - from) <= step ? to : from + std::copysign(step, to - from);
}

// The fastest fling takes a second for each 5,000 units of the list, and at least one.
double fastestFling(double length) {
    return length / (1000 * std::max(1., std::ceil(length / 5000)));
}

}  // namespace

void ScrollModel::insert(int card, double length) {
    const double place = placeOf(card);
    spans_.insert(spans_.begin() + card, {length, place, place});
    layOut(card);
}

void ScrollModel::erase(int card) {
    spans_.erase(spans_.begin() + card);
    layOut(card);
}

void ScrollModel::resize(int card, double length) {
    spans_[card].length = length;
    layOut(card);
}

void ScrollModel::correct(int card, double length) {
    const double growth = length - spans_[card].length;
    const bool isAbove = spans_[card].goal < offset_;
    spans_[card].length = length;
    for (Span& later : std::span(spans_).subspan(card + 1)) {
        later.start += growth;
        later.goal += growth;
    }
    if (isAbove) {
        offset_ = std::max(0., offset_ + growth);
        if (hold_) hold_->grip += growth;
    }
    if (slideGoal_ && spans_[card].goal < *slideGoal_ + eyeLine * options_.window) *slideGoal_ += growth;
    layOut(card);
}

void ScrollModel::reorder(const std::vector<int>& cards) {
    const std::vector<Span> before = spans_;
    std::ranges::transform(cards, spans_.begin(), [&](int card) { return before[card]; });
    layOut(0);
}

void ScrollModel::finishGlides() {
    moveCards(2 * glideMs);
}

double ScrollModel::placeOf(int card) const {
    return card == 0 ? options_.lead : spans_[card - 1].goal + spans_[card - 1].length + options_.gap;
}

void ScrollModel::layOut(int from) {
    std::erase_if(gliding_, [from](int card) { return card >= from; });
    for (int card = from; card < count(); ++card) {
        Span& span = spans_[card];
        if (const double goal = placeOf(card); goal != span.goal) {
            const double way = std::abs(goal - span.start);
            const bool comesIn = shows(goal, span.length) && way <= options_.window;
            span.goal = goal;
            span.speed = way / glideMs;
            if (!comesIn && !shows(span.start, span.length)) span.start = goal;
        }
        if (span.start != span.goal) gliding_.push_back(card);
    }
    retreatSpeed_ = (offset_ - farthest()) / glideMs;
}

double ScrollModel::length() const {
    return placeOf(count()) + airAtEnd * options_.window;
}

bool ScrollModel::hasMore() const {
    return placeOf(count()) - options_.gap > options_.window || offset_ > options_.lead;
}

double ScrollModel::farthest() const {
    return std::max(0., length() - options_.window);
}

bool ScrollModel::shows(double start, double length, double margin) const {
    return start + length >= offset_ + margin && start < offset_ + options_.window - margin;
}

bool ScrollModel::isInView(int card) const {
    return shows(spans_[card].start, spans_[card].length);
}

bool ScrollModel::isInViewEnough(int card) const {
    const Span& span = spans_[card];
    return shows(span.start, span.length, enoughInView) && shows(span.goal, span.length, enoughInView);
}

// Goals are in order, but a card that glides to its goal may be anywhere.
std::vector<int> ScrollModel::inView() const {
    std::vector<int> cards = gliding_;
    auto span =
        std::ranges::partition_point(spans_, [&](const Span& s) { return s.goal + s.length < offset_; });
    for (; span != spans_.end() && shows(span->goal, span->length); ++span)
        if (span->start == span->goal) cards.push_back(int(span - spans_.begin()));
    std::erase_if(cards, [this](int card) { return !isInView(card); });
    std::ranges::sort(cards);
    return cards;
}

// A tap in the gap after a card counts for that card.
std::optional<int> ScrollModel::cardAt(double position) const {
    for (const int card : gliding_)
        if (start(card) < position && position <= start(card) + spans_[card].length) return card;
    const auto after = std::ranges::lower_bound(spans_, position, {}, &Span::goal);
    if (after == spans_.begin()) return {};
    return int(after - spans_.begin()) - 1;
}

double ScrollModel::offsetFor(int card) const {
    return spans_[card].goal + spans_[card].length / 2 - eyeLine * options_.window;
}

void ScrollModel::jumpTo(double offset) {
    offset_ = std::clamp(offset, 0., farthest());
    speed_ = 0;
    slideGoal_.reset();
    if (hold_) hold_->grip = offset_ + hold_->last;
}

void ScrollModel::slideTo(double offset) {
    if (!hold_) slideGoal_ = offset;
}

void ScrollModel::press(double at, double ms) {
    hold_ = Hold{.grip = offset_ + at, .last = at, .stoppedIt = isFast()};
    hold_->trail.add(at, ms);
    speed_ = 0;
    slideGoal_.reset();
}

void ScrollModel::drag(double at, double ms) {
    if (!hold_) return;
    hold_->travelled += std::abs(at - hold_->last);
    hold_->last = at;
    hold_->trail.add(at, ms);
    offset_ = std::clamp(hold_->grip - at, 0., farthest());
}

std::optional<int> ScrollModel::release(double at, double ms) {
    if (!hold_) return {};
    const Hold hold = *std::exchange(hold_, std::nullopt);
    if (hold.travelled < longestTap) return hold.stoppedIt ? std::nullopt : cardAt(offset_ + at);
    const double fastest = fastestFling(length());
    speed_ = std::clamp(-hold.trail.speed(ms), -fastest, fastest);
    return {};
}

bool ScrollModel::isMoving() const {
    return speed_ != 0 || slideGoal_ || !gliding_.empty() || offset_ > farthest();
}

bool ScrollModel::isFast() const {
    return std::abs(speed_) > fastSpeed;
}

void ScrollModel::advance(double ms) {
    ms = std::min(ms, longestFrameMs);
    moveWindow(ms);
    moveCards(ms);
}

void ScrollModel::moveWindow(double ms) {
    if (offset_ > farthest()) {
        offset_ = approach(offset_, farthest(), retreatSpeed_ * ms);
        speed_ = 0;
    } else if (slideGoal_) {
        const double goal = std::clamp(*slideGoal_, 0., farthest());
        speed_ = (goal - offset_) / slideMs;
        offset_ = approach(offset_, goal, std::max(std::abs(speed_), slowestSlide) * ms);
        if (offset_ == goal) jumpTo(goal);
    } else if (speed_ != 0) {
        const double before = std::exchange(speed_, speed_ * std::exp(-ms / flingMs));
        offset_ += (before - speed_) * flingMs;
        if (std::abs(speed_) <= slowestFling || offset_ <= 0 || offset_ >= farthest()) jumpTo(offset_);
    }
}

void ScrollModel::moveCards(double ms) {
    std::erase_if(gliding_, [&](int card) {
        Span& span = spans_[card];
        span.start = approach(span.start, span.goal, span.speed * ms);
        return span.start == span.goal;
    });
}

}  // namespace toolkit
