#pragma once

#include "XDCommon/XD.h"

namespace toolkit {

enum class ScrollAxis { Horizontal, Vertical };

}  // namespace toolkit

// Shows which part of a list is in view and where its selected card lies, and leads there when it is dragged.
// It pales when left alone.
class XDScrollBar final : public XD {
public:
    static constexpr double thickness = 5;

    struct Options {
        Required<toolkit::ScrollAxis> orientation;
        Required<double> size;
    };
    explicit XDScrollBar(Options);

    std::function<void(double offset)> onDrag;  // where the thumb is to begin

    // In units along the bar.
    void updateThumb(double length, double offset);
    void updateSelectedMarker(double length, double offset);
    void hideSelectedMarker() { selectedMarker_->visible(false); }

private:
    void stretch(ui::Node&, double length, double offset) const;
    bool touched(const ui::Touch&);

    Options options_;
    ui::NodeRef thumb_, selectedMarker_;
    double offset_ = 0, length_ = 0;  // of the thumb
    double grip_ = 0;                 // where on it the finger came down
};
