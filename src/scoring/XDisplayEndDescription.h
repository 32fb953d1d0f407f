#pragma once

#include "display/XDisplayItem.h"
#include "platform/shapes.h"

// Tells what an end or a station asks for, on a dark box around its origin. It begins hidden, and any touch
// on it hides it again.
class XDisplayEndDescription final : public XDisplayItem {
public:
    explicit XDisplayEndDescription(Options = {});

    void setDescription(const std::string&);
    void keepBetween(double top, double bottom);  // what lies there stays in reach; the upper the first
    bool fitsBetween(double top, double bottom) const;
    void showDescription() { visible(true); }
    void hideDescription() { visible(false); }

private:
    ui::NodeRef plate_, cross_;
    Ptr<ui::Text> text_;
};
