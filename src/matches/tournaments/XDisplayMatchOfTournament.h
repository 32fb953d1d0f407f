#pragma once

#include "display/XDisplayItem.h"
#include "display/rows/XDisplayDescriptorAndValue.h"

class XLogicMatch;

// A match among the others of its tournament, on shaded and unshaded rows in turn.
class XDisplayMatchOfTournament final : public XDisplayItem {
public:
    struct Options {
        Required<Ptr<XLogicMatch>> match;
        Required<double> maxWidth;
        bool isShaded = false;
        std::function<void()> tapCallback{}, gotoMatchSummaryCallback{};
    };
    explicit XDisplayMatchOfTournament(const Options&);

    void update();  // who takes part

private:
    void addTexts();
    void addIcons();

    const Options options_;
    Ptr<XDisplayDescriptorAndValue> archerCountDescriptor_;
    double bottom_ = 0;
};
