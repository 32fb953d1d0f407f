#pragma once

#include "base/basics.h"
#include "platform/shapes.h"

namespace scoring {

// One row of the score card: its number, at the origin, and a segment for each value, one of which is lit.
// Columns count from 0.
class ScoreStrip final : public ui::Group {
public:
    ScoreStrip(int row, std::vector<std::string> values, ui::Size room);

    ui::Node& segments() const { return *segments_; }  // takes the touches; tests find it as "#ROW3"
    std::optional<int> columnAt(ui::Point onStage) const;
    int columnOf(const std::string& value) const;  // 0 if no column has it

    void light(int column);
    void pulse();
    void preview(int column);  // lights another value and lifts it above the finger
    bool isPreviewing() const { return isLifted_; }
    void markAsNext(bool);  // this row is the next to fill in

    // While a finger is on the card, one row is grabbed and the others are dimmed.
    void grab();
    void dim();
    void letGo();

    const int row;

private:
    void paintSegment(ui::Pen&, int column, const ui::Rect& at, bool isLit) const;
    void placeLit(double y, double scale, double height);
    void setLifted(bool);

    std::vector<std::string> values_;
    double height_, segmentWidth_, twoDigitsSize_;
    int column_ = 0;
    bool isLifted_ = false;
    ui::NodeRef mark_, number_;
    Ptr<ui::Drawing> segments_, lit_;
    Timer litMove_{}, undimming_{};
};

}  // namespace scoring
