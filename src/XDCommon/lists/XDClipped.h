#pragma once

#include "XDCommon/XD.h"

// Cuts its items off at its edges. It has a unit to spare on every side for a border, so it measures 2 more
// each way than its options say. A change inside does not move what is around it.
class XDClipped : public XD {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth, maxHeight;
    };
    explicit XDClipped(Options);

    double maxWidth() const { return *box().maxWidth; }
    double maxHeight() const { return *box().maxHeight; }
    bool handleBackKeyReleased() override { return content_->handleBackKeyReleased(); }

protected:
    void append(ui::NodeRef item, Slot slot) override { content_->appendItem(std::move(item), slot); }
    XD& content() const { return *content_; }

private:
    Ptr<XD> content_;
};
