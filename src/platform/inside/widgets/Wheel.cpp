/*
 * Builds a wheel from drums that stand side by side, one for each column, and reports the row of
 * each. Touches, keys and a mouse's wheel all end in `runTo`, which animates `place_`, the row in
 * the middle, through `turn`. `aim_` is the row where the drum will stop, so it is ahead of
 * `place_` during a run. Rows count from 0 inside a drum and from 1 outside it.
 */
#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <cstdlib>
#include <optional>

#include "base/Error.h"
#include "base/time/Clock.h"
#include "platform/Trail.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/inside/widgets/Fling.h"
#include "platform/inside/widgets/parts.h"
#include "platform/widgets.h"

namespace ui {

namespace {

constexpr int rowsShown = 5;
constexpr double nextDigitMs = 1000;
constexpr double mouseRow = 40;  // units of a mouse's wheel for a row: one notch
// The width of a wheel in which a column without a width takes what the others leave.
constexpr double wholeWidth = 320;

// One column of a wheel: labels on a drum that a finger turns.
class Drum final : public Group {
public:
    Drum(double x, const Column& column, const WheelOptions& look)
        : Group({.x = x, .clip = Size{column.width, rowsShown * look.rowHeight}}),
          labels_(column.labels),
          rowHeight_(look.rowHeight) {
        scrolls.down = true;
        constexpr double margin = 10;
        // The share of the room that lies left of the anchor, used for the position and for the
        // anchor itself. In a column 100 wide, a right-aligned label has its right edge at 10 + 1
        // * 80 = 90.
        const double part = column.align == Align::Left ? 0 : column.align == Align::Right ? 1 : .5;
        room_ = column.width - 2 * margin;
        add(box(
            {.at = {0, 0, TopLeft}, .size = {column.width, rowsShown * rowHeight_}, .fill = parts::clear}));
        for (auto& text : texts_)
            text = add(ui::text({.at = {margin + part * room_, 0, {part, .5}},
                                 .font = look.font,
                                 .fontSize = look.fontSize,
                                 .color = parts::ink}));
        // `start` counts from 1, so 3 becomes row 2. A start outside the labels goes to the
        // nearest end, and an empty drum stays at 0.
        aim_ = std::clamp(column.start - 1., 0., last());
        turn(aim_);
        parts::control(*this, [this](const Touch& touch) { return touched(touch); });
        onWheel([this](double units) {
            focus();
            // Parts of a notch add up here. From row 0, 10 units give .25 and the drum stays; 10
            // more give .5, which rounds to 1, and it runs to the next row.
            aim_ = std::clamp(aim_ + units / mouseRow, 0., last());
            choose(std::round(aim_));
            return true;
        });
        onKey([this](const Key& key) { return pressed(key); });
    }

    void focus() {
        if (auto* const keys = KeyFocus::orNone()) keys->giveTo(*this);
    }

    // The chosen one, though it may still be on its way into the middle.
    int row() const { return labels_.empty() ? 0 : int(std::round(isChosen_ ? aim_ : place_)) + 1; }
    // An empty drum has no row to index, hence the empty text; otherwise `row()` is at least 1.
    std::string label() const { return labels_.empty() ? "" : labels_[row() - 1]; }

private:
    // Subtracting a double gives -1 for an empty drum, where an unsigned 0 - 1 would wrap round to
    // a huge number.
    double last() const { return std::max(0., labels_.size() - 1.); }

    // `place`: the row in the middle, counted from 0, also between two.
    void turn(double place) {
        place_ = place;
        const int middle = int(std::round(place));
        // One row more than fits on each side, so that labels can slide in and out at the edges.
        // That makes seven rows, as many as there are texts.
        for (int row = middle - rowsShown / 2 - 1; row <= middle + rowsShown / 2 + 1; ++row) {
            // Seven rows in succession fall on seven different texts, and a row keeps its text
            // while the drum turns. Near the top, rows can be negative: -3 + 7 gives text 4.
            ui::Text& text = *texts_[(row + texts_.size()) % texts_.size()];
            const bool isRow = row >= 0 && row < int(labels_.size());
            text.visible(isRow);
            if (!isRow) continue;
            text.text(labels_[row]);
            // Labels shrink and fade away from the middle: two rows off, the size is .86 and the
            // opacity .36.
            const double away = std::abs(row - place), size = 1 - .07 * away;
            text.set(Prop::Y, (row - place + rowsShown / 2.) * rowHeight_);
            text.set(Prop::Alpha, std::max(0., 1 - .32 * away));
            constexpr double narrowest = .85;  // a label that is wider still gets smaller
            // The label must be set before it is measured. The lower limit of 1 avoids a division
            // by zero for an empty label.
            const double fit = std::min(1., room_ / std::max(1., text.size().w));
            text.set(Prop::XScale, size * fit);
            // Up to `narrowest` only the width shrinks, then the height follows. With a room of
            // 80, a label 100 wide gets a fit of .8, so its height is multiplied by .8 / .85,
            // about .94.
            text.set(Prop::YScale, size * std::min(1., fit / narrowest));
        }
    }

    bool pressed(const Key& key) {
        if (key.kind == Key::Up || key.kind == Key::Down) {
            // Steps start at the aim and not at the place, so two quick presses move two rows even
            // while the drum still runs.
            choose(std::round(aim_) + (key.kind == Key::Up ? -1 : 1));
            return true;
        }
        if (key.kind != Key::Digit) return false;
        const bool goesOn = Clock::ms() - typedMs_ <= nextDigitMs;
        typedMs_ = Clock::ms();
        const std::string digit = std::to_string(key.digit), all = (goesOn ? typed_ : "") + digit;
        // If no row fits the longer number, the new digit starts another one: with rows 1 to 10,
        // typing 1 and then 2 selects 2.
        typed_ = rowOf(all) ? all : digit;
        if (const auto row = rowOf(typed_)) choose(*row);
        return true;
    }

    // The row that reads or begins like this; in a wheel of names, the one with that number.
    std::optional<int> rowOf(const std::string& digits) const {
        const auto startsSo = [&](const std::string& label) { return label.starts_with(digits); };
        const auto isNumber = [&](const std::string& label) {
            // A label that equals the digits has its terminating null character at this index,
            // which is not a digit. So 1 finds "1" before "10", whatever their order.
            return startsSo(label) && !std::isdigit(label[digits.size()]);
        };
        auto found = std::ranges::find_if(labels_, isNumber);
        if (found == labels_.end()) found = std::ranges::find_if(labels_, startsSo);
        if (found != labels_.end()) return int(found - labels_.begin());
        // Numbers count rows only if no label starts with a digit. In a list of names, 3 gives
        // index 2.
        const bool hasNames =
            std::ranges::none_of(labels_, [](const auto& label) { return std::isdigit(label[0]); });
        const int number = std::atoi(digits.c_str());
        if (!hasNames || number < 1 || number > std::ssize(labels_)) return {};
        return number - 1;
    }

    bool touched(const Touch& touch) {
        const double y = fromStage({touch.x, touch.y}).y;
        switch (touch.phase) {
            case Phase::Began:
                takeFocus();
                focus();
                // A finger that stops a running drum only catches it; lifting it then settles the
                // drum instead of choosing the row under the finger.
                wasRunning_ = place_ != std::round(place_);
                hasMoved_ = isChosen_ = false;
                // The old run would otherwise keep turning the drum against the finger.
                scope_.cancel(run_);
                // This sum stays fixed during the drag. With rows 40 high, place 2 and y 100 give
                // 180; moving up to y 60 gives (180 - 60) / 40 = 3.
                grip_ = place_ * rowHeight_ + y;
                trail_.clear();
                trail_.add(y, touch.ms);
                break;
            case Phase::Moved:
                hasMoved_ = true;
                trail_.add(y, touch.ms);
                turn(std::clamp((grip_ - y) / rowHeight_, 0., last()));
                break;
            case Phase::Ended:
                if (hasMoved_ || wasRunning_) {
                    // Negated because the place grows as the finger moves up and y falls.
                    const Fling fling(-trail_.speed(touch.ms));
                    runTo(std::round(place_ + fling.distance() / rowHeight_), fling);
                } else {
                    // Finds the row under a tap. With rows 40 high and row 2 in the middle, y 140
                    // gives floor(2 + .5 + 1) = 3, the row below.
                    choose(std::floor(place_ + .5 + (y / rowHeight_ - rowsShown / 2.)));
                }
                break;
            case Phase::Cancelled:
                runTo(std::round(place_), Fling(0));
        }
        return true;
    }

    void choose(double row) {
        isChosen_ = true;
        runTo(row, Fling(0));
    }

    void runTo(double row, Fling fling) {
        scope_.cancel(run_);
        row = std::clamp(row, 0., last());
        // An aim that already rounds to this row keeps its fraction, or a slowly turned mouse's
        // wheel would never reach the next one.
        if (row != std::round(aim_)) aim_ = row;
        // Bends the fling to end exactly on a row, measured from where the drum is now.
        fling.endAt((row - place_) * rowHeight_);
        if (fling.distance() == 0) return;
        run_ = scope_.run(
            fling.ms(),
            [this, fling, from = place_](double part) { turn(from + fling.way(part) / rowHeight_); },
            [this, row] { turn(row); });
    }

    std::vector<std::string> labels_;
    std::array<std::shared_ptr<ui::Text>, rowsShown + 2> texts_;
    double rowHeight_, room_ = 0, place_ = 0;
    double aim_ = 0;  // where it runs or stands; between two rows when a mouse's wheel has turned in part
    bool isChosen_ = false;  // by a key, a tap or a mouse's wheel, not by a finger that turns the drum

    double grip_ = 0;
    bool hasMoved_ = false, wasRunning_ = false;
    Trail trail_;
    std::string typed_;  // digits in quick succession are one number
    double typedMs_ = 0;
    Timer run_ = Timer::None;
};

class DrumWheel final : public Wheel {
public:
    explicit DrumWheel(WheelOptions options) {
        // Must come first: the size of the wheel and the drums are made from these widths.
        shareWidth(options.columns);
        Size size{0, rowsShown * options.rowHeight};
        for (const Column& column : options.columns) size.w += column.width;

        constexpr double frame = 1.6, corner = 5;
        Group& content = parts::addContent(*this, options.at, size);
        content.add(box({.at = {frame / 2, frame / 2, TopLeft},
                         .size = {size.w - frame, size.h - frame},
                         .corner = corner,
                         .line = parts::ink,
                         .lineWidth = frame}));
        content.add(box({.at = {size.w / 2, size.h / 2},
                         .size = {size.w - 2 * frame, options.rowHeight},
                         .fill = parts::faded(parts::chosen, .5)}));
        for (double side : {-.5, .5})
            content.add(box({.at = {size.w / 2, size.h / 2 + side * options.rowHeight},
                             .size = {size.w - 2 * frame, 2},
                             .fill = parts::rule}));
        double x = 0;
        for (const Column& column : options.columns) {
            drums_.push_back(content.add(std::make_shared<Drum>(x, column, options)));
            x += column.width;
        }
    }

    int row(int column) const override { return drum(column).row(); }
    std::string label(int column) const override { return drum(column).label(); }
    // Expects at least one column; the first gets the keys.
    void focus() override { drums_.front()->focus(); }

private:
    // Columns without a width share what the others leave.
    static void shareWidth(std::vector<Column>& columns) {
        double rest = wholeWidth;
        int sharing = 0;
        for (const Column& column : columns) {
            rest -= column.width;
            // Widths of 0 mark the columns that share. For 0, 100 and 0, the rest is 220 and each
            // gets 110. None gets less than 40, even if the wheel then grows wider than
            // `wholeWidth`.
            sharing += column.width == 0;
        }
        for (Column& column : columns)
            if (column.width == 0) column.width = std::max(rest / sharing, 40.);
    }

    // Columns count from 0, unlike the rows that their drums return.
    const Drum& drum(int column) const {
        if (column < 0 || column >= int(drums_.size()))
            throw Error("no column " + std::to_string(column) + " in a wheel of " +
                        std::to_string(drums_.size()));
        return *drums_[column];
    }

    std::vector<std::shared_ptr<Drum>> drums_;
};

}  // namespace

std::shared_ptr<Wheel> wheel(WheelOptions options) {
    return std::make_shared<DrumWheel>(std::move(options));
}

}  // namespace ui
