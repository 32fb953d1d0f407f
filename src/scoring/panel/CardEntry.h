#pragma once

#include "display/XDisplayItem.h"
#include "platform/widgets.h"

class XLogicEnd;

namespace scoring {

// One end scored by value: a line that says how, and beneath it the score card, which scrolls.
class CardEntry final : public XDisplayItem {
public:
    struct Options {
        Required<Ptr<XLogicEnd>> setEnd;  // one that has a face and a scoring style
        Required<ui::Size> size;
        Required<double> top;  // of the score card; the line stands above it
        Required<std::function<void()>> startScoringCallback, updateCallback;
        double scrollOffset = 0;
    };
    explicit CardEntry(const Options&);

    double scrollOffset() const { return area_->offset(); }
    double rowsBottom() const { return rowsBottom_; }  // before it is scrolled

private:
    double rowsBottom_;
    Ptr<ui::ScrollView> area_;
};

}  // namespace scoring
