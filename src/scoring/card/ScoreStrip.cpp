/*
 * Draws one row of values in two layers: a drawing of all segments, and above it a drawing of the
 * lit one, which can be moved and magnified by itself. Both paint from `column_` and `isLifted_`,
 * so `light` and `setLifted` ask for a repaint when these change. During a touch the owner calls
 * `grab`, then `preview` as the finger moves, and finally `letGo`, which lowers the lit segment
 * without changing its column. Storing a value is left to the owner.
 */
#include "scoring/card/ScoreStrip.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/look/fonts.h"
#include "platform/transitions.h"

namespace scoring {

namespace {

constexpr double corner = 5;
constexpr double stripLeft = 14;
constexpr double liftedHeight = 25, lift = 31;  // of a value under the finger, before it is magnified
constexpr double rim = 1;                       // around a drawing, for the outer half of its lines
constexpr ui::Rgba cream{1, .99, .95}, orange{1, .58, .24}, grey{.9, .9, .9};

// Walks round the segment from the lower right corner to the lower left, upper left and upper
// right. A corner is rounded only at an outer end of the strip, with 7 points; a square one has a
// single point. The first of several segments thus has 16 points, and one in the middle has 4.
std::vector<ui::Point> outline(const ui::Rect& segment, bool isFirst, bool isLast) {
    std::vector<ui::Point> points;
    for (int quarter = 0; quarter < 4; ++quarter) {
        const bool isRight = quarter == 0 || quarter == 3, isLow = quarter < 2;
        const double radius = (isRight ? isLast : isFirst) ? corner : 0;
        const ui::Point centre{segment.x + (isRight ? segment.w - radius : radius),
                               segment.y + (isLow ? segment.h - radius : radius)};
        const int steps = radius > 0 ? 6 : 0;
        for (int step = 0; step <= steps; ++step) {
            // The divisor is a floating-point number, as whole division would give 0 for the steps
            // before the last. With a radius of 0 the angle has no effect, and the point is the
            // corner itself.
            const double angle = (quarter + step / 6.) * std::numbers::pi / 2;
            points.push_back({centre.x + radius * std::cos(angle), centre.y + radius * std::sin(angle)});
        }
    }
    return points;
}

// Two-digit values side by side, as for an animal, would read as one long number.
bool isCrowded(const std::vector<std::string>& values) {
    // One long value is not enough: with a single 10 the digits may take .8 of the width. With 11
    // and 10 in segments 20 wide, the size drops from 16 to 12.4.
    return std::ranges::count_if(values, [](const std::string& value) { return value.size() > 1; }) > 1;
}

void scale(ui::Node& node, double factor) {
    node.set(ui::Prop::XScale, factor);
    node.set(ui::Prop::YScale, factor);
}

}  // namespace

// The members are initialised in the order of their declaration, and the widths are computed from
// `values_`, so it must stay declared before them. There must be at least one value, as the room
// is divided by their number. A room of 300 for 11 values gives 27 each, and 3 are left over.
ScoreStrip::ScoreStrip(int row, std::vector<std::string> values, ui::Size room)
    : row(row),
      values_(std::move(values)),
      height_(room.h),
      segmentWidth_(std::floor(room.w / values_.size())),
      twoDigitsSize_(std::min(16., segmentWidth_ * (isCrowded(values_) ? .62 : .8))) {
    const int count = int(values_.size());
    mark_ = add(ui::box({.size = {24, 24}, .corner = 12, .fill = "ORANGE", .line = "VERY_DARK_ORANGE"}));
    mark_->name = "NEXT" + std::to_string(row);
    number_ = add(ui::text({.text = std::to_string(row),
                            .font = ItalicFontName,
                            .fontSize = row < 10 ? 22. : 18.,
                            .color = "DARK_ORANGE"}));
    segments_ =
        add(ui::drawing({.at = {stripLeft - rim, 0, ui::Left},
                         .size = {count * segmentWidth_ + 2 * rim, height_ + 2 * rim},
                         .paint = [this, count](ui::Pen& pen) {
                             // A lifted value leaves its place empty here; otherwise it would be
                             // seen both in the row and above the finger.
                             for (int column = 0; column < count; ++column)
                                 if (!isLifted_ || column != column_)
                                     paintSegment(pen, column,
                                                  {rim + column * segmentWidth_, rim, segmentWidth_, height_},
                                                  false);
                         }}));
    lit_ =
        add(ui::drawing({.size = {segmentWidth_ + 2 * rim, height_ + 2 * rim}, .paint = [this](ui::Pen& pen) {
                             // The height is read from the node, because it differs from `height_`
                             // while the value is lifted and while `letGo` animates it back.
                             const double height = lit_->size().h - 2 * rim;
                             paintSegment(pen, column_, {rim, rim, segmentWidth_, height}, true);
                         }}));
    segments_->name = "ROW" + std::to_string(row);
    lit_->name = "LIT" + std::to_string(row);
    lit_->overlapsOnPurpose = true;
    markAsNext(false);
    // Both drawings must exist by now, since this places one and may repaint the other.
    light(0);
}

// The finger may stray half a segment beyond either end, and one row up or down.
std::optional<int> ScoreStrip::columnAt(ui::Point onStage) const {
    const ui::Point own = fromStage(onStage);
    const double along = (own.x - stripLeft) / segmentWidth_, count = double(values_.size());
    if (std::abs(own.y) > 1.5 * height_ || along <= -.5 || along >= count + .5) return {};
    // Clamping brings a stray finger to the nearest column. With ten segments of 25, an x of 274
    // is 10.4 segments along and gives column 9.
    return int(std::clamp(along, 0., count - 1));
}

int ScoreStrip::columnOf(const std::string& value) const {
    const auto found = std::ranges::find(values_, value);
    return found == values_.end() ? 0 : int(found - values_.begin());
}

// The column is set first because `placeLit` computes the position from it. This also ends a
// preview.
void ScoreStrip::light(int column) {
    column_ = column;
    lit_->changed();
    placeLit(0, 1, height_);
    setLifted(false);
}

// Call this after `light`, not before: placing the segment cancels the animation whose handle is
// kept here.
void ScoreStrip::pulse() {
    litMove_ = ui::from(scope_, *lit_, {.xScale = 1.4, .yScale = 1.4, .ms = 500});
}

void ScoreStrip::preview(int column) {
    // A finger that rests on the lit value lifts nothing, and moving within a column does not
    // place it again.
    if (column == column_) return;
    light(column);
    constexpr double room = 44;  // twice what lies between the card and either edge of the screen
    // Magnifying spreads the extra width to both sides, 22 each at most. Segments 22 wide are
    // doubled, but those 88 wide grow only by half.
    placeLit(-lift, std::min(2., 1 + room / segmentWidth_), liftedHeight);
    setLifted(true);
}

void ScoreStrip::grab() {
    segments_->takeFocus();
    toFront();
    scale(*number_, row < 10 ? 2 : 1.3);  // two digits must stay between the screen's edge and the strip
    // The mark is made transparent and not invisible, so that `markAsNext` can still change its
    // visibility while the row is grabbed.
    mark_->set(ui::Prop::Alpha, 0);
    scope_.cancel(undimming_);
    set(ui::Prop::Alpha, 1);
}

void ScoreStrip::dim() {
    // A fade left from the last `letGo` would otherwise bring the row back to full strength under
    // the finger.
    scope_.cancel(undimming_);
    set(ui::Prop::Alpha, .3);
}

// This must suit grabbed and dimmed rows alike, as the card calls it on all of them when a touch
// ends.
void ScoreStrip::letGo() {
    segments_->releaseFocus();
    scale(*number_, 1);
    mark_->set(ui::Prop::Alpha, 1);
    undimming_ = ui::to(scope_, *this, {.alpha = 1, .ms = 300});
    // Ask this before the flag is cleared below. The row's own segment is painted again at once,
    // while the lit one is still coming down onto it.
    if (isLifted_)
        litMove_ =
            ui::to(scope_, *lit_, {.y = 0, .xScale = 1, .yScale = 1, .height = height_ + 2 * rim, .ms = 400});
    setLifted(false);
}

void ScoreStrip::markAsNext(bool isNext) {
    mark_->visible(isNext);
    number_->fill(isNext ? "BLACK" : ui::Color("DARK_ORANGE"));
}

void ScoreStrip::paintSegment(ui::Pen& pen, int column, const ui::Rect& at, bool isLit) const {
    // Column 0 stands for no value, so it is grey when lit and has pale text when it is not.
    const bool isBlank = column == 0;
    const ui::Rgba litFill = isBlank ? grey : orange;
    pen.shape(outline(at, isBlank, column + 1 == std::ssize(values_)), isLit ? litFill : cream,
              {"VERY_DARK_ORANGE", isLit ? 1 : .55}, isLit ? 1.6 : .7);
    pen.text(
        {.text = values_[column],
         .at = {at.x + at.w / 2, at.y + at.h / 2},
         .font = BoldFontName,
         .fontSize = values_[column].size() > 1 ? twoDigitsSize_ : 18,  // two digits must not touch the lines
         .color = isBlank && !isLit ? "GRAY_MEDIUM" : ui::Color("BLACK")});
}

void ScoreStrip::placeLit(double y, double factor, double height) {
    // A running animation would go on changing the values that are set here.
    scope_.cancel(litMove_);
    // The lit drawing is placed by its centre: column 3 with segments of 25 lies at 14 + 87.5 =
    // 101.5.
    lit_->set(ui::Prop::X, stripLeft + (column_ + .5) * segmentWidth_);
    lit_->set(ui::Prop::Y, y);
    lit_->set(ui::Prop::Height, height + 2 * rim);
    scale(*lit_, factor);
}

void ScoreStrip::setLifted(bool isLifted) {
    // Only a real change costs a repaint of the whole row.
    if (std::exchange(isLifted_, isLifted) != isLifted) segments_->changed();
}

}  // namespace scoring
