#pragma once

#include <algorithm>
#include <map>
#include <random>
#include <set>

#include "support/Handset.h"

// Taps at random on all that can be reached, and soonest on what it has tapped least. It types, drags, goes
// back, suspends and kills the app, too. The same seed leads along the same path.
class RandomThumb {
public:
    RandomThumb(Handset& device, unsigned seed) : device_(device), random_(seed) {}

    // Until something is wrong: an error, a flaw, a screen without a way out, or totals that differ from the
    // arrows. That fails the test, and tells the whole path as lines for `--remote`.
    void play(int steps);

    std::string sights() const;  // what it has met, and the screens that it never reached

private:
    struct Habit {
        unsigned share;
        void (RandomThumb::*act)();
    };
    static const Habit habits[];

    void tap();
    void tapTwice();
    void type();
    void pressKeys();
    void drag();
    void shoot();
    void hold();
    void wheel();
    void goBack();
    void goHome();
    void suspend();
    void restart();
    void kill();
    void paint();

    void act();
    void answer(const test::Alert&);
    void look(bool isAtRest);

    void call(const Json& line, const std::string& what = "");
    unsigned below(unsigned limit) { return random_() % std::max(limit, 1u); }
    template <class Items>
    const auto& anyOf(const Items& items) {
        return std::data(items)[below(std::size(items))];
    }
    std::optional<test::Control> choose();
    std::string towardsNews();
    ui::Point somewhere();
    ui::Point somewhereOn(const ui::Rect&);
    std::string place() const;

    Handset& device_;
    std::mt19937 random_;
    std::string place_;                                                     // where it is
    int stepsHere_ = 0;                                                     // in a row
    std::pair<std::string, std::string> tapped_;                            // the last control, and its place
    std::map<std::string, std::map<std::string, std::string>> controlsOf_;  // by place: where each leads
    std::map<std::string, int> seen_;                                       // steps in each place
    std::set<std::string> screens_;
    std::string path_;
};
