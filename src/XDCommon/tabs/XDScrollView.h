#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"

// A column that scrolls under an orange line. Appended items go into that column.
class XDScrollView : public XD {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth, maxHeight;
        double borderSize = 0;  // around the scrolling area
    };
    explicit XDScrollView(const Options&);

    double availableContentWidth() const { return column_->availableContentWidth(); }
    XDLayoutVertical& column() const { return *column_; }  // e.g. to remove the items

    ui::Size measure() const override { return size_; }
    bool handleBackKeyReleased() override { return column_->handleBackKeyReleased(); }

private:
    void append(ui::NodeRef item, Slot slot) override { column_->appendItem(std::move(item), slot); }

    ui::Size size_;
    Ptr<XDLayoutVertical> column_;
};
