#pragma once

#include <optional>
#include <vector>

#include "platform/Trail.h"

namespace toolkit {

// Where the cards of a list lie along one line, and which part of it the window shows as a finger moves it.
// Cards count from 0, positions are units from the first, speeds are units a millisecond.
class ScrollModel {
public:
    struct Options {
        double window = 0;
        double lead = 0, gap = 0;  // before the first card, after each
    };
    explicit ScrollModel(Options options) : options_(options) {}

    // A new card lies at its place at once. The others glide to theirs if that can be seen, else they jump.
    void insert(int card, double length);
    void erase(int card);
    void resize(int card, double length);
    void correct(int card, double length);        // its length was a guess: nothing glides
    void reorder(const std::vector<int>& cards);  // all of them, in their new order
    void finishGlides();

    double start(int card) const { return spans_[card].start; }
    double length() const;  // with a third of a window of air at the end
    bool hasMore() const;   // the window does not show all of it
    std::vector<int> inView() const;
    bool isInView(int card) const;
    bool isInViewEnough(int card) const;  // to be recognised, both now and after its glide

    // The window stops dead at both ends.
    double offset() const { return offset_; }
    double offsetFor(int card) const;  // to show the card a little above the middle
    void jumpTo(double offset);
    void slideTo(double offset);  // ignored while a finger holds the list

    // The finger's places are measured from the start of the window.
    void press(double at, double ms);
    void drag(double at, double ms);
    std::optional<int> release(double at, double ms);  // the card that was tapped
    void letGo() { hold_.reset(); }                    // neither a tap nor a fling
    bool isHeld() const { return hold_.has_value(); }

    void advance(double ms);
    bool isMoving() const;  // without a finger
    bool isFast() const;    // too fast to read or to aim at

private:
    struct Span {
        double length, start, goal;
        double speed = 0;
    };
    struct Hold {
        double grip;  // the position in the list that the finger holds
        double last, travelled = 0;
        bool stoppedIt;
        ui::Trail trail{};
    };

    int count() const { return int(spans_.size()); }
    double placeOf(int card) const;
    void layOut(int from);
    bool shows(double start, double length, double margin = 0) const;
    std::optional<int> cardAt(double position) const;
    double farthest() const;
    void moveWindow(double ms);
    void moveCards(double ms);

    Options options_;
    std::vector<Span> spans_;
    std::vector<int> gliding_;
    double offset_ = 0, speed_ = 0;
    double retreatSpeed_ = 0;  // of the window, when the list has become too short for it
    std::optional<double> slideGoal_;
    std::optional<Hold> hold_;
};

}  // namespace toolkit
