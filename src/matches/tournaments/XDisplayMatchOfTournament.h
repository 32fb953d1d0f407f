#pragma once

#include "display/XDisplayItem.h"
#include "display/rows/XDisplayDescriptorAndValue.h"

class XLogicMatch;

// A match in the list of its tournament, where every other row is shaded.
class XDisplayMatchOfTournament final : public XDisplayItem {
public:
    struct Options {
        Required<Ptr<XLogicMatch>> match;
        Required<double> maxWidth;
        bool isShaded = false;
        std::function<void()> tapCallback{}, gotoMatchSummaryCallback{};
    };
    explicit XDisplayMatchOfTournament(const Options&);

    void update();

private:
    void addTexts();
    void addIcons();

    const Options options_;
    Ptr<XDisplayDescriptorAndValue> archerCountDescriptor_;
    double bottom_ = 0;
};
