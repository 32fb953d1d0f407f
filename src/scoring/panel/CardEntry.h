#pragma once

#include "display/XDisplayItem.h"

class XLogicEnd;

// One end scored by value: a line that says how, and beneath it the score card, which scrolls.
class CardEntry final : public XDisplayItem {
public:
    struct Options {
        Required<Ptr<XLogicEnd>> setEnd;  // one that has a face and a scoring style
        Required<ui::Size> size;
        Required<std::function<void()>> startScoringCallback, updateCallback;
    };
    explicit CardEntry(const Options&);
};
