#pragma once

#include "display/XDisplayItem.h"
#include "platform/widgets.h"

class XLogicEnd;

namespace scoring {

struct RecentEntries;

// Scores one end by value, on a score card that scrolls below a line of instruction.
class CardEntry final : public XDisplayItem {
public:
    struct Options {
        Required<Ptr<XLogicEnd>> setEnd;  // must have a face and a scoring style
        Required<ui::Size> size;
        Required<double> top;  // of the score card; the instruction stands above it
        Required<std::function<void()>> startScoringCallback, updateCallback;
        double scrollOffset = 0;
        Ptr<RecentEntries> recent{};
    };
    explicit CardEntry(const Options&);

    void updateInstruction(const XLogicEnd&);  // the end was completed or reopened
    double scrollOffset() const { return area_->offset(); }
    double rowsBottom() const { return rowsBottom_; }  // while nothing is scrolled

private:
    double rowsBottom_;
    Ptr<ui::Text> instruction_;
    Ptr<ui::ScrollView> area_;
};

}  // namespace scoring
