#pragma once

#include "display/XDisplayItem.h"
#include "platform/shapes.h"

// Shows for a moment how a list has just been sorted. Its origin is the right end of the caption. With a
// `maxWidth` in its box it is just as wide, to cover the words that stand there.
class XDisplaySortingText : public XDisplayItem {
public:
    explicit XDisplaySortingText(Options = {});

    void updateText(const std::string&);

private:
    ui::NodeRef plate_;
    Ptr<ui::Text> caption_;
    Timer fade_{};
};
