#pragma once

#include "display/XDisplayItem.h"
#include "display/layouts/XDisplayLayoutVertical.h"

// The scrolling column of one tab of `XDisplayTabbedPanels`. It is filled when it is first selected.
class XDisplayTabPanel final : public XDisplayItem {
public:
    using ColumnCallback = std::function<void(XDisplayLayoutVertical&)>;
    struct Options {
        Required<double> maxWidth, maxHeight;
        double yItemGap = 8;
        ColumnCallback renderCallback{}, onSelectCallback{};
    };
    explicit XDisplayTabPanel(const Options&);

    void select();
    void unselect() { visible(false); }

    bool handleBackKeyReleased() override { return visible() && column_->handleBackKeyReleased(); }

private:
    ColumnCallback render_, onSelect_;
    Ptr<XDisplayLayoutVertical> column_;
};
