#pragma once

#include "XDCommon/XD.h"

namespace toolkit {

enum class ScrollAxis { Horizontal, Vertical };

}  // namespace toolkit

// Shows which part of a list is in view and where its selected card lies. It pales when left alone.
class XDScrollBar final : public XD {
public:
    static constexpr double thickness = 5;

    struct Options {
        Required<toolkit::ScrollAxis> orientation;
        Required<double> size;
    };
    explicit XDScrollBar(Options);

    // In units along the bar.
    void updateThumb(double length, double offset);
    void updateSelectedMarker(double length, double offset);
    void hideSelectedMarker() { selectedMarker_->visible(false); }

private:
    void stretch(ui::Node&, double length, double offset) const;

    Options options_;
    ui::NodeRef thumb_, selectedMarker_;
};
