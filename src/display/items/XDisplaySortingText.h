#pragma once

#include "display/XDisplayItem.h"
#include "platform/shapes.h"

// Flashes the order that a list has just been sorted in. Its origin is the right end of the caption. With a
// `maxWidth` in its box it takes just that room, in place of the words that stand there.
class XDisplaySortingText : public XDisplayItem {
public:
    explicit XDisplaySortingText(Options = {});

    void updateText(const std::string&);

private:
    ui::NodeRef plate_;
    Ptr<ui::Text> caption_;
    Timer fade_{};
};
