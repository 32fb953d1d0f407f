/*
 * Plays the app at random and fails the test on an uncaught error, a flaw of a screen, totals that
 * do not fit the arrows, or an arrow that jumps. `play` repeats three things: `act` does one
 * habit, the app settles or goes on for a moment, and `look` checks the result. `choose` notes the
 * control it picks in `tapped_`, and `look` enters in `controlsOf_` where that control has led;
 * from this map `towardsNews` finds the way to what is untried. Inputs go through `call`, which
 * writes down the path that a failure shows.
 */
#include "support/RandomThumb.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <deque>
#include <filesystem>
#include <fstream>
#include <limits>
#include <numeric>
#include <regex>
#include <sstream>

#include "app/routes/events.h"
#include "app/routes/menu.h"
#include "app/routes/scoring.h"
#include "base/Error.h"
#include "base/text/numbers.h"
#include "data/XLogicDatabase.h"

namespace {

// Steps in a place, before it is left for one that was seen less. An archer spends most time on the arrows.
int stayIn(const std::string& place) {
    return place == route::SceneEditEnd::name || place == route::SceneBrowserEvent::name ? 40 : 8;
}

constexpr const char* words[] = {"Robin",
                                 "18",
                                 "robin@sherwood.example",
                                 "oak tree",
                                 "8.5",
                                 "100 & \"Ñandú\"",
                                 "A long name for a small card",
                                 "7",
                                 "\n"};

// The tab key stands here twice, so it is chosen twice as often as each of the others.
constexpr const char* keyNames[] = {"tab", "tab", "space", "return", "up", "down", "pageDown", "end"};

// A dragged arrow is drawn this far above the finger, so `shoot` adds it to the height it aims at.
// A control wider than `broad` is tapped at a random spot instead of its middle.
constexpr double fingerBelowArrow = 70, broad = 100;

ui::Point middle(const ui::Rect& at) {
    return {std::round(at.x + at.w / 2), std::round(at.y + at.h / 2)};
}

// Names each end-set, round and event whose stored totals are not those of its arrows.
std::vector<std::string> wrongTotals() {
    std::vector<std::string> wrong;
    // Shots without a score do not count, and `ifnull` turns the sum of no shots into 0. Scores of
    // 10, 0 and NULL must be stored as a score of 10, 2 shots taken and 1 hit.
    for (const std::string level : {"endSet", "round", "event"})
        for (const auto& uuid : db().all<std::string>("SELECT uuid FROM " + level +
                                                      R"( AS whole WHERE (score, shotsTaken, hitCount) <> (
                      SELECT ifnull(sum(shot.score), 0), count(shot.score), ifnull(sum(shot.score > 0), 0)
                      FROM shot JOIN "end" ON "end".uuid = endUUID JOIN endSet ON endSet.uuid = setUUID
                                JOIN round ON round.uuid = roundUUID JOIN event ON event.uuid = eventUUID
                      WHERE )" + level + ".uuid = whole.uuid)"))
            wrong.push_back("the totals of the " + level + ' ' + uuid + " are not those of its arrows");
    return wrong;
}

// Searches the headers below `src`, seen from the working directory, for names in quotes that
// begin with scene or overlay. `sights` compares them with the screens that were met.
std::set<std::string> allScreens() {  // as the sources name them
    std::set<std::string> names;
    const std::regex route(R"re(name = "((scene|overlay)\w+)")re");
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        if (entry.path().extension() != ".h") continue;
        std::stringstream text;
        text << std::ifstream(entry.path()).rdbuf();
        // The iterators of the search point into this text, so it needs a variable that lives as
        // long as they do.
        const std::string source = text.str();
        for (std::sregex_iterator found(source.begin(), source.end(), route), end; found != end; ++found)
            names.insert((*found)[1]);
    }
    return names;
}

}  // namespace

// The shares are weights, not percentages. They add up to 550, so a tap is chosen in 400 of 550
// cases, about 73%.
const RandomThumb::Habit RandomThumb::habits[] = {
    {400, &RandomThumb::tap},      {10, &RandomThumb::tapTwice}, {20, &RandomThumb::drag},
    {10, &RandomThumb::hold},      {10, &RandomThumb::wheel},    {15, &RandomThumb::goBack},
    {2, &RandomThumb::goHome},     {4, &RandomThumb::suspend},   {2, &RandomThumb::restart},
    {2, &RandomThumb::kill},       {5, &RandomThumb::paint},     {50, &RandomThumb::shoot},
    {20, &RandomThumb::pressKeys},
};

void RandomThumb::play(int steps) {
    // The first look records the place where the path begins, before any step. The loop ends at
    // the first failure, so that the path leads right up to it.
    look(true);
    for (int step = 0; step < steps && !testing::Test::HasFailure(); ++step) {
        act();
        // Seven steps of eight wait until the app has settled; the others let less than 400 ms
        // pass, so that the next input meets a screen that may still be moving.
        const bool isAtRest = below(8) > 0;  // an impatient thumb goes on at once
        call(isAtRest ? Json{"settle"} : Json{"advance", below(400)});
        look(isAtRest);
    }
    if (!testing::Test::HasFailure()) return;
    const std::string picture = testing::TempDir() + "randomThumb.png";
    device_.picture(picture);
    ADD_FAILURE() << "It looks like " << picture << ". The path there:\n" << path_;
}

void RandomThumb::act() {
    // An app that has ended takes no other input, and an alert is answered before anything else is
    // tried.
    if (device_.ended()) return call({"restart"});
    if (const auto alert = device_.alert()) return answer(*alert);
    // Some places are left by no tap on a control.
    if (stepsHere_ > stayIn(place_) && below(4) == 0) return below(2) == 0 ? drag() : goBack();
    const auto all = std::accumulate(std::begin(habits), std::end(habits), 0u,
                                     [](unsigned sum, const Habit& habit) { return sum + habit.share; });
    unsigned chosen = below(all);
    const Habit* habit = habits;
    // Walks along the shares until the number falls within one. With 415, the 400 of `tap` leave
    // 15, the 10 of `tapTwice` leave 5, and that is below the 20 of `drag`. The number is less
    // than the sum, so the walk ends within the table.
    for (; chosen >= habit->share; ++habit) chosen -= habit->share;
    (this->*habit->act)();
}

void RandomThumb::answer(const test::Alert& alert) {
    call({"answer", anyOf(alert.buttons)}, alert.text);
}

// Errors are read first, because an app that has ended can still have logged some, but has no
// screen to look at.
void RandomThumb::look(bool isAtRest) {
    for (const Json& error : device_.newlyLogged("error"))
        ADD_FAILURE() << "An error: " << error["message"].get<std::string>() << '\n'
                      << error["trace"].get<std::string>();
    if (device_.ended()) return;
    const test::Where where = device_.where();
    for (const std::string& screen : {where.scene, where.overlay})
        if (!screen.empty()) screens_.insert(screen);
    const std::string before = std::exchange(place_, place());
    // Counts the steps in a row at one place; the step that arrives is the first.
    stepsHere_ = place_ == before ? stepsHere_ + 1 : 1;
    ++seen_[place_];
    // A control that leads nowhere is entered with its own place, and so counts as tried. Clearing
    // `tapped_` keeps the next step, which may use no control, from being credited to this one.
    if (!tapped_.second.empty()) controlsOf_[tapped_.first][tapped_.second] = place_;
    tapped_ = {};
    if (db().isOpen() && !where.scene.empty())  // an old one has been upgraded by then
        for (const std::string& wrong : wrongTotals()) ADD_FAILURE() << wrong;
    // Flaws are searched for only on a screen at rest: in the first five steps at a place without
    // exception, and later in one of three.
    if (!isAtRest || (seen_[place_] > 5 && below(3) > 0)) return;  // to look closely takes a while
    for (const std::string& flaw : device_.flaws()) ADD_FAILURE() << "A flaw in " << place_ << ": " << flaw;
}

// What is in front, whatever lies under it; a panel by its title, too.
std::string RandomThumb::place() const {
    const test::Where where = device_.where();
    if (where.popups.empty()) return where.overlay.empty() ? where.scene : where.overlay;
    const std::string& popup = where.popups.back();
    // Panels share this one name, so their first text tells them apart. A toast is passed over,
    // since it would make the same panel look like another place.
    if (popup == "XDBlockingPopup")
        for (const std::string& text : device_.texts())
            if (text != where.toast) return popup + ": " + text;
    return popup;
}

// Picks a control in front, or nothing if there is none. Seven times in eight it follows
// `towardsNews`, if that control is there; otherwise it picks at random, so that known controls
// are tried again, too.
std::optional<test::Control> RandomThumb::choose() {
    std::vector<test::Control> controls = device_.controls();
    if (controls.empty()) return {};
    auto& known = controlsOf_[place_];
    for (test::Control& control : controls) {
        // A control without a name is known by its position, such as "33,35".
        if (control.name.empty()) control.name = textOf(control.at.x) + ',' + textOf(control.at.y);
        // An entry that is already there stays as it is, so what is known of where a control leads
        // is not lost.
        known.emplace(control.name, "");
    }
    test::Control chosen = anyOf(controls);
    if (below(8) > 0) {
        const std::string wish = towardsNews();
        const auto wished = std::ranges::find(controls, wish, &test::Control::name);
        if (wished != controls.end())
            chosen = *wished;
        else if (!wish.empty())
            known.erase(wish);  // it has gone, and may come back
    }
    // For `look`, which enters the place that comes next. Drags, holds and double taps choose
    // here, too, so they are entered in the same way.
    tapped_ = {place_, chosen.name};
    return chosen;
}

// The control of this place that leads, as far as it is known, towards something untried on the least seen
// screen.
std::string RandomThumb::towardsNews() {
    // A search in breadth from the present place along the controls whose goal is known. If A has
    // been seen 16 times and B 8 times, with a stay of 8 each, they count as 2 and 1. When "x"
    // leads from A to B and both have something untried, the answer at A is "x". On a tie the
    // nearer place wins, and without anything untried the text is empty.
    std::string best;
    int leastSeen = std::numeric_limits<int>::max();
    std::deque<std::pair<std::string, std::string>> ways{
        {place_, ""}};  // a place, and the first control on the way there
    for (std::set<std::string> met{place_}; !ways.empty(); ways.pop_front()) {
        const auto [place, begin] = ways.front();
        const auto known = controlsOf_.find(place);
        if (known == controlsOf_.end()) continue;
        for (const auto& [control, leadsTo] : known->second) {
            const std::string first = begin.empty() ? control : begin;
            const int seen = seen_[place] / stayIn(place);
            // A place that has not yet had its full stay is not left by these two just because
            // they are untried.
            const bool isTooSoon = seen == 0 && (control == "#BACK" || control == "#HOME");
            if (leadsTo.empty() && seen < leastSeen && !isTooSoon) {
                leastSeen = seen;
                best = first;
            } else if (!leadsTo.empty() && met.insert(leadsTo).second) {
                // Whatever comes later on the way, the control to tap now is the first one, so it
                // is handed on.
                ways.emplace_back(leadsTo, first);
            }
        }
    }
    return best;
}

void RandomThumb::tap() {
    const auto control = choose();
    // Without a control, as when the app shows none, any point may still react.
    if (!control) {
        const ui::Point at = somewhere();
        return call({"tapAt", at.x, at.y});
    }
    // Each spot of a slider, or of a row of the score card, means another value.
    const ui::Point at = control->at.w > broad ? somewhereOn(control->at) : middle(control->at);
    call({"tapAt", at.x, at.y}, control->name);
    // If the tap has opened a field, it gets a text; elsewhere the keys show whether the screen
    // copes with them.
    type();
}

void RandomThumb::type() {
    // The tap before may have ended the app.
    if (device_.ended()) return;
    call({"key", "delete"});
    call({"type", anyOf(words)});
}

void RandomThumb::pressKeys() {
    for (unsigned left = 1 + below(6); left > 0 && !device_.ended(); --left) call({"key", anyOf(keyNames)});
}

void RandomThumb::tapTwice() {
    if (const auto control = choose()) {
        const ui::Point at = middle(control->at);
        call({"tapAt", at.x, at.y, 2}, control->name);
    }
}

ui::Point RandomThumb::somewhere() {
    return somewhereOn({0, 0, 320, 480});
}
// A rectangle at 10, 20 that is 45 wide and 30 high gives 10 to 54 across and 20 to 49 down, so
// the far edges are left out.
ui::Point RandomThumb::somewhereOn(const ui::Rect& at) {
    return {std::round(at.x) + below(unsigned(at.w)), std::round(at.y) + below(unsigned(at.h))};
}

void RandomThumb::drag() {
    const auto control = choose();
    const ui::Point from = control ? middle(control->at) : somewhere(), to = somewhere();
    call({"drag", from.x, from.y, to.x, to.y, 100 + below(1000)}, control ? control->name : "");
}

// Drags an arrow from the tray to somewhere on the face. Every other one goes to the lowest third, where the
// finger is over the tray. A hit must stay where it is let go.
void RandomThumb::shoot() {
    const std::string name = "#arrow" + std::to_string(1 + below(6));
    auto face = device_.find("#faceImage");
    const auto arrow = device_.find(name);
    // Away from the target there is nothing to shoot with, so this share adds to the taps.
    if (!face || !arrow) return tap();
    if (below(2) == 0) face = ui::Rect{face->x, face->y + face->h * 2 / 3, face->w, face->h / 3};
    const ui::Point from = middle(*arrow), to = somewhereOn(*face);
    call({"down", from.x, from.y}, "an arrow");
    for (const int step : {1, 2, 3}) {
        call({"move", from.x, from.y - 5 * step});
        call({"advance", 200});
    }
    call({"move", to.x, to.y + fingerBelowArrow});
    // Where the arrow is drawn has to be read before the finger is lifted, and only counts while
    // the enlarged face is shown. With an "M" among the texts the shot is not taken for a hit, and
    // its place is not checked.
    const auto carried = device_.find("#zoomFace") ? device_.find(name) : std::nullopt;
    const auto texts = device_.texts();
    const bool isHit = carried && std::ranges::count(texts, "M") == 0;
    call({"up"});
    const auto placed = device_.find(name);
    // Only the height is compared, with 2 units to spare; an arrow that is gone fails as well.
    if (isHit && !(placed && std::abs(middle(*placed).y - middle(*carried).y) <= 2))
        ADD_FAILURE() << "The arrow that was let go at " << to.x << ", " << to.y << " is not there";
}

void RandomThumb::hold() {
    if (const auto control = choose()) {
        const ui::Point at = middle(control->at);
        call({"hold", at.x, at.y, below(3000)}, control->name);
    }
}

void RandomThumb::wheel() {
    const ui::Point at = somewhere();
    // The cast comes before the subtraction, so that the result can be negative: 50 becomes -150.
    call({"wheel", at.x, at.y, int(below(400)) - 200});
}

void RandomThumb::goBack() {
    call({"key", "back"});
}

// Goes back until the menu is in front, and answers alerts with any button on the way, so an alert
// may return several times. The place is read from the device each time, as `place_` changes only
// in `look`. After 31 attempts without success the test fails.
void RandomThumb::goHome() {
    const std::string from = place();
    for (int steps = 0; !device_.ended() && place() != route::SceneMenu::name; ++steps) {
        if (steps > 30) {
            ADD_FAILURE() << "There is no way out of " << from;
            return;
        }
        if (const auto alert = device_.alert())
            answer(*alert);
        else
            goBack();
        call({"settle"});
    }
}

void RandomThumb::suspend() {
    call({"suspend"});
    // The app stays in the background for less than 100 seconds.
    call({"advance", below(100'000)});
    call({"resume"});
}

void RandomThumb::restart() {
    call({"restart"});
}
void RandomThumb::kill() {
    call({"kill"});
}
void RandomThumb::paint() {
    // The screen is drawn as for a picture, but no file is kept.
    call({"picture", "/dev/null"});
}

void RandomThumb::call(const Json& line, const std::string& what) {
    // Written before the input is carried out, so that the step which causes a failure is the last
    // of the path. A line looks like ["key","back"], followed by the place and the control.
    path_ += line.dump() + "  // " + place_ + " > " + what + '\n';
    test::call(device_, line);
}

// Lists how many steps were spent at each place, then the screens in the sources that were not
// met. Popups are among the places, but not among those screens.
std::string RandomThumb::sights() const {
    std::string sights = "Met, each so many steps long:\n";
    for (const auto& [place, steps] : seen_) sights += "  " + std::to_string(steps) + "  " + place + '\n';
    sights += "Never reached:\n";
    for (const std::string& screen : allScreens())
        if (!screens_.contains(screen)) sights += "  " + screen + '\n';
    return sights;
}
