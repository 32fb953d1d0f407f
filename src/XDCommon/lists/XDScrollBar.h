#pragma once

#include "XDCommon/XD.h"

namespace toolkit {

enum class ScrollAxis { Horizontal, Vertical };

}  // namespace toolkit

// Shows which part of a list is in view and where the selected card lies. Dragging it scrolls the list. It
// turns pale when the list rests.
class XDScrollBar final : public XD {
public:
    static constexpr double thickness = 5;

    struct Options {
        Required<toolkit::ScrollAxis> orientation;
        Required<double> size;
    };
    explicit XDScrollBar(Options);

    std::function<void(double offset)> onDrag;  // gets the place where the thumb shall begin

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
    double grip_ = 0;                 // where on the thumb the finger came down
};
