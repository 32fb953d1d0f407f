/*
 * Turns touches and typed keys on the rows of a card into the scores of one end. The card keeps
 * the ids of the set and the end, not the end itself, and fetches it for each touch or key, so
 * `updateActiveEnd` has to say which one is meant. A touch becomes a stroke on one strip and
 * reaches `take` on release; typing finds its row and reaches `take` through `choose`. Whatever is
 * stored passes through `enter`, which also records the row in `recent`, reports the change and
 * moves the mark to the next row.
 */
#include "scoring/card/XDisplayScoreCard.h"

#include <algorithm>
#include <cmath>

#include "base/Notices.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/scoring/TeamEnd.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/shots/XLogicShot.h"
#include "platform/press.h"
#include "platform/typing.h"
#include "scoring/card/ScoreStrip.h"
#include "scoring/quiver/trays.h"

using scoring::ScoreStrip;

namespace {

constexpr double betweenRows = 5, doubleTapMs = 500, nextDigitMs = 1500;

// These limits are wider than a finger strays while it chooses a value.
bool isSwipeUpOrDown(const ui::Touch& touch) {
    // A movement of 5 across and 16 down is a swipe; 10 across and 18 down is not, as it would
    // need more than 20.
    return std::abs(touch.y - touch.yStart) > std::max(15., 2 * std::abs(touch.x - touch.xStart));
}

// The result is looked up among the columns, so it must be spelled as they are. A score of 10
// gives "X" if its string is "X", and "10" otherwise.
std::string valueOf(const XLogicShot& shot) {  // as the columns are named
    if (!shot.score) return "-";
    if (shot.score == 0) return "M";
    return shot.scoreString == "X" ? "X" : std::to_string(*shot.score);
}

// Empty if arrows are numbered and the shot's arrow is not known; callers must allow for that.
std::optional<int> rowOf(const XLogicShot& shot) {
    if (!shot.setEnd()->set()->numberedArrows) return shot.shotInEnd;
    const auto arrow = shot.arrow();
    return arrow ? std::optional(arrow->number) : std::nullopt;
}

Ptr<XLogicArrow> arrowInQuiver(const XLogicShot& shot, int number) {
    const auto quiver = quiverFor(shot, number);
    return quiver ? quiver->arrow(number) : nullptr;
}

// A scored shot without a known arrow gets a free row, as it gets a free slot below the face.
Ptr<XLogicShot> scoredIn(const XLogicEnd& end, int row) {
    if (end.set()->numberedArrows) return scoring::shotsBySlot(end)[row];
    for (const auto& shot : end.shots())
        if (shot->score && shot->shotInEnd == row) return shot;
    return nullptr;
}

// A numbered arrow that is in no quiver cannot be scored: its value would appear in another row.
Ptr<XLogicShot> shotToScore(XLogicEnd& end, int row) {
    // A complete end is closed to corrections too, not just to new values.
    if (end.isLocked() || end.isComplete) return nullptr;
    if (auto scored = scoredIn(end, row)) return scored;
    // A shot without a score is accepted if it belongs to this row already, or if the quiver has
    // an arrow of this number, which `enter` can then give to it.
    const auto shot = end.getUnshotShot(row);
    return shot && (rowOf(*shot) == row || arrowInQuiver(*shot, row)) ? shot : nullptr;
}

void refuseRow(XLogicEnd& end, int row) {
    refuse();
    // The order matters: in a locked or complete end `shotToScore` finds nothing for any row, so
    // the later tests would blame the quiver or say that all is scored.
    if (const auto reason = end.whyLocked())
        notices().transientWarning(*reason, 1800, true);
    else if (end.isComplete)
        notices().transientWarning(tr("xdScoreCard_EndComplete"));
    else if (!shotToScore(end, row) && end.getUnshotShot(row))
        notices().transientWarning(tr("xdScoreCard_needsQuiver"), 1800, true);
    else
        notices().transientWarning(tr("xdScoreCard_allScored"), 1800, true);
}

}  // namespace

XDisplayScoreCard::XDisplayScoreCard(Options options) : options_(std::move(options)) {
    // From here on `recent` is used without a test for null. A record that is passed in is shared,
    // so that it can outlive this card.
    if (!options_.recent) options_.recent = std::make_shared<scoring::RecentEntries>();
    // Rows count from 1 and are added in order, so row n is `strips_[n - 1]`. Other functions
    // index by this rule.
    for (int row = 1; row <= options_.slotsToBuild; ++row) {
        const ui::Size room{options_.maxStripWidth, options_.rowPitch - betweenRows};
        const auto strip = add(std::make_shared<ScoreStrip>(row, options_.possibleStates, room));
        strip->set(ui::Prop::Y, options_.rowPitch * (row - 1));
        strip->segments().onTouch(
            [this, &own = *strip](const ui::Touch& event) { return touch(own, event); });
        // A key that reaches a strip carries that strip as the framed one; those caught below
        // carry none and go to the next free row.
        strip->segments().onKey([this, &own = *strip](const ui::Key& key) { return type(key, &own); });
        strips_.push_back(strip);
    }
    scope_.keep(ui::onTyping(*this, [this](const ui::Key& key) { return type(key); }));
}

void XDisplayScoreCard::updateActiveEnd(const XLogicEnd& end) {
    // A stroke that is under way belongs to the former end. It is dropped before the ids change,
    // and nothing is stored for it.
    if (stroke_) completeTouching();
    setUUID_ = end.setUUID;
    endUUID_ = end.uuid;
    // Two taps on the first row must not count as a double tap if the end has changed between
    // them.
    firstRowSetAt_.reset();
    for (const auto& strip : strips_) {
        const int column = storedColumn(end, strip->row);
        strip->light(column);
        if (column > 0) strip->pulse();
    }
    markNextRow();
    // An empty row number compares as less than any number, so a shot whose arrow is unknown does
    // not set off this warning.
    const auto isBeyondCard = [this](auto& shot) {
        return shot->score && rowOf(*shot) > std::ssize(strips_);
    };
    if (std::ranges::any_of(end.shots(), isBeyondCard))
        notices().transientWarning(tr("xdScoreCard_shotsNotShown"), 1000, true);
}

bool XDisplayScoreCard::touch(ScoreStrip& strip, const ui::Touch& event) {
    // While a stroke is running, a second finger starts no other one. Its events on another strip
    // stop at the next line.
    if (event.phase == ui::Phase::Began && !stroke_) beginTouching(strip);
    if (!stroke_ || stroke_->strip != &strip) return event.beganHere;
    if (event.phase == ui::Phase::Moved && isSwipeUpOrDown(event) && ui::Scroller::offer(strip, event))
        return true;

    const Stroke stroke = *stroke_;
    // Without a column the branches below put the stored value back, and nothing is taken at the
    // end. A cancelled touch and a closed database are both handled in this way.
    const bool isVoid = event.phase == ui::Phase::Cancelled || !db().isOpen();
    const auto column = isVoid ? std::nullopt : strip.columnAt({event.x, event.y});
    if (column && stroke.canScore) {
        strip.preview(*column);
    } else if (stroke.canScore && strip.isPreviewing()) {
        strip.light(stroke.storedColumn);
        strip.pulse();
    }
    if (event.phase == ui::Phase::Began || event.phase == ui::Phase::Moved) return true;

    // The stroke ends before the value is taken, so the rows are not left dimmed if storing fails.
    completeTouching();
    // This happens for a row that cannot be scored as well: `take` then refuses it and tells why.
    if (column) take(strip, *column, event.ms);
    return true;
}

// Typed values fill one row after the other; only the first may go into a row that the keyboard's frame is
// around. A second digit, as in 10, goes into the row of the first.
bool XDisplayScoreCard::type(const ui::Key& key, ScoreStrip* framed) {
    // Keys are ignored while a finger is down. The test for strips also protects `columnTyped`,
    // which reads the first one.
    const auto end = stroke_ || strips_.empty() ? nullptr : activeEnd();
    if (!end) return false;
    const bool isMinus = key.kind == ui::Key::Sign && key.letter == '-';
    if (key.kind == ui::Key::Delete || (isMinus && framed)) return takeBack(*end, framed), true;
    if (key.kind == ui::Key::Sign) return isMinus;  // French keyboards have it where others have the 6

    // The waiting digit is taken out whatever comes next, so a letter between two digits keeps
    // them from being joined.
    const auto first = std::exchange(options_.recent->digit, {});
    const char sign = key.kind == ui::Key::Digit ? char('0' + key.digit) : key.letter;
    ScoreStrip* strip = framed ? framed : nextRow(*end);
    int column = columnTyped({sign});
    if (key.kind == ui::Key::Digit) {
        // If 1 is a value, typing 1 fills row 4 at once, and a 0 within 1500 ms turns that row
        // into 10. If 2 is no value by itself, it waits for its second digit without a time limit.
        const bool isSecond = first && first->row.end == endUUID_ &&
                              (!first->isValue || Clock::ms() - first->ms < nextDigitMs) &&
                              (!framed || framed->row == first->row.number);
        // Column 0 means that the two digits make no value. After 1 and 5 with no column 15, the 5
        // is treated as a new first digit.
        if (const int both = isSecond ? columnTyped({first->digit, sign}) : 0) {
            strip = stripOf(first->row);
            column = both;
        } else {
            options_.recent->digit = {sign, column > 0, {endUUID_, strip ? strip->row : 0}, Clock::ms()};
            options_.recent->digitBefore = isSecond ? first : std::nullopt;
        }
    }
    // A digit without a column is still consumed, as it may be the first of two. An unknown letter
    // is left to others.
    if (column == 0) return key.kind == ui::Key::Digit;
    if (framed) ui::removeFrame();
    // There is no row to fill; row 1 merely serves to find the reason for the message.
    if (!strip) return refuseRow(*end, 1), true;
    choose(*strip, column);
    if (const auto* const next = nextRow(*end)) ui::bringIntoView(*next);
    return true;
}

int XDisplayScoreCard::columnTyped(const std::string& value) const {
    // A lone 0 is a miss, while the 0 in 10 is untouched because the whole string is compared. The
    // strips have the same values, so the first can answer for all.
    return strips_[0]->columnOf(value == "0" ? "M" : value);
}

// Suppose 1 went into row 4 and a mistaken 5 into row 5. Deleting empties row 5 and makes the 1
// wait again, with its time renewed, so a 0 typed soon after makes row 4 a 10.
void XDisplayScoreCard::takeBack(const XLogicEnd& end, ScoreStrip* framed) {
    const auto digit = std::exchange(options_.recent->digit, {});
    const auto before = std::exchange(options_.recent->digitBefore, {});
    if (digit && digit->row.number > 0 && before && !framed) {  // 1, a slip, and then the 0
        options_.recent->digit = before;
        options_.recent->digit->ms = Clock::ms();
    }
    // Dropping the waiting digit is the whole correction here; going on would empty a row that was
    // filled earlier.
    if (digit && !digit->isValue) return;  // it was not in any row yet
    ScoreStrip* const strip = framed ? framed : latestRow(end);
    if (!strip) return;
    choose(*strip, 0);
    ui::bringIntoView(*strip);
}

void XDisplayScoreCard::choose(ScoreStrip& strip, int column) {
    // The callback is taken out before it is called, so it runs once at most, whether scoring
    // starts by touch or by key.
    if (const auto started = std::exchange(options_.startScoringCallback, {})) started();
    // `take` does not light the column when it succeeds. A touch has done so in its preview, but a
    // typed value has not.
    strip.light(column);
    firstRowSetAt_.reset();  // a digit typed twice must not count as a double tap
    take(strip, column, Clock::ms());
    // Without this, a tap on the first row soon after a typed value would fill the other rows.
    firstRowSetAt_.reset();
}

void XDisplayScoreCard::beginTouching(ScoreStrip& strip) {
    // A touch ends a typed pair: the next digit starts afresh.
    options_.recent->digit.reset();
    if (const auto started = std::exchange(options_.startScoringCallback, {})) started();
    const auto end = activeEnd();
    if (!end) return;
    // The stored column is remembered so that the row can show it again when the finger leaves.
    // Whether the row can be scored is decided once for the preview, and again in `take`.
    stroke_ = Stroke{&strip, shotToScore(*end, strip.row) != nullptr, storedColumn(*end, strip.row)};
    strip.grab();
    for (const auto& other : strips_)
        if (other.get() != &strip) other->dim();
}

void XDisplayScoreCard::completeTouching() {
    stroke_.reset();
    for (const auto& strip : strips_) strip->letGo();
}

// Null if the database is closed, or if the set or the end is not found. Callers have to test for
// it.
Ptr<XLogicEnd> XDisplayScoreCard::activeEnd() const {
    const auto set = db().isOpen() ? XLogicSet::fetchSetIfExists(setUUID_) : nullptr;
    return set ? set->findEndWithUUID(endUUID_) : nullptr;
}

// The end is fetched again, because the cloud service may have changed it while the finger was down.
void XDisplayScoreCard::take(ScoreStrip& strip, int column, double ms) {
    const auto end = activeEnd();
    if (!end) return;
    const auto shot = shotToScore(*end, strip.row);
    if (!shot) {
        // The preview may still show the chosen value, so the stored one is lit again before the
        // refusal.
        strip.light(storedColumn(*end, strip.row));
        return refuseRow(*end, strip.row);
    }
    const bool isNew = valueOf(*shot) != (*options_.possibleStates)[column];
    // Only taps on the first row are timed. A 9 set there at 1000 ms is new and is stored; the
    // same 9 at 1300 ms is not new, and 300 is less than 500, so the empty rows get a 9 too.
    const auto before = strip.row == 1 ? std::exchange(firstRowSetAt_, ms) : std::nullopt;
    if (isNew)
        enter(*shot, strip, column);
    else if (options_.canDoubleTap && before && ms - *before < doubleTapMs)
        fillEmptyRows(*end, column);
}

void XDisplayScoreCard::fillEmptyRows(XLogicEnd& end, int column) {
    for (const auto& strip : strips_) {
        // The shot is looked up row by row, after the previous one has been stored, because
        // storing changes which shots are still free.
        const auto shot = shotToScore(end, strip->row);
        if (!shot || shot->score) continue;
        strip->light(column);
        enter(*shot, *strip, column);
    }
}

// A corrected value keeps its arrow. A numbered one that is entered anew may be of another quiver by now.
void XDisplayScoreCard::enter(XLogicShot& shot, ScoreStrip& strip, int column) {
    // The arrow is kept if the shot is in this row already and either has a score or needs no
    // numbered arrow. In the other cases it gets the quiver's arrow of this number, if there is
    // one.
    const bool keepsArrow = rowOf(shot) == strip.row && (shot.score || !shot.setEnd()->set()->numberedArrows);
    if (const auto arrow = keepsArrow ? nullptr : arrowInQuiver(shot, strip.row))
        shot.arrowUUID = arrow->uuid;
    // This must be read before the shot is changed, or the card could not go back to it after a
    // failure.
    const int former = strip.columnOf(valueOf(shot));
    try {
        shot.enter((*options_.possibleStates)[column]);
    } catch (...) {
        strip.light(former);  // the card must not show what was not stored
        throw;
    }
    const scoring::RecentEntries::Row row{endUUID_, strip.row};
    // Removing the row first keeps it from being listed twice and moves it to the end: after rows
    // 1, 2, 3, correcting 1 gives 2, 3, 1. An emptied row is just removed.
    std::erase(options_.recent->rows, row);
    if (column > 0) options_.recent->rows.push_back(row);
    notices().playSound("click");
    options_.updateCallback();
    markNextRow();
}

// The row must be on the card. A result of 0 means no scored shot, or a value that has no column.
int XDisplayScoreCard::storedColumn(const XLogicEnd& end, int row) const {
    const auto shot = scoredIn(end, row);
    return shot ? strips_[row - 1]->columnOf(valueOf(*shot)) : 0;
}

ScoreStrip* XDisplayScoreCard::nextRow(XLogicEnd& end) const {
    const auto next = std::ranges::find_if(strips_, [&](const auto& strip) {
        const auto shot = shotToScore(end, strip->row);
        // `shotToScore` also returns shots that can be corrected, so those with a score must be
        // passed over. In a locked, complete or full end no row is left.
        return shot && !shot->score;
    });
    return next == strips_.end() ? nullptr : next->get();
}

// The quiver may have fewer arrows by now.
ScoreStrip* XDisplayScoreCard::stripOf(const scoring::RecentEntries::Row& row) const {
    const bool isOnCard = row.end == endUUID_ && row.number > 0 && row.number <= std::ssize(strips_);
    return isOnCard ? strips_[row.number - 1].get() : nullptr;
}

// It may have been emptied since, by another device.
ScoreStrip* XDisplayScoreCard::latestRow(const XLogicEnd& end) const {
    const auto& rows = options_.recent->rows;
    const auto latest = std::find_if(rows.rbegin(), rows.rend(), [&](const auto& row) {
        // `stripOf` has to be asked first: it rules out rows of other ends and rows beyond the
        // card, which `storedColumn` could not index.
        return stripOf(row) && storedColumn(end, row.number) > 0;
    });
    return latest == rows.rend() ? nullptr : stripOf(*latest);
}

void XDisplayScoreCard::markNextRow() {
    const auto end = activeEnd();
    // Without an end nothing matches, so the mark disappears from all rows.
    const auto* const next = end ? nextRow(*end) : nullptr;
    for (const auto& strip : strips_) strip->markAsNext(strip.get() == next);
}
