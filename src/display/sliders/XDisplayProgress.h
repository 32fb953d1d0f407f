#pragma once

#include "display/XDisplayItem.h"
#include "platform/widgets.h"

// A progress bar under a text that counts the work done. It is as wide as the screen; its owner sets its y.
class XDisplayProgress final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<std::string> langKey;  // of a text with "%1" for what is done and "%2" for all
        int maxValue = 1, currentValue = 0;
    };
    explicit XDisplayProgress(const Options&);

    void setLangKey(const std::string&);
    void setCurrentValue(int);  // from 0 to the maximum
    void incrementProgress(int by) { setCurrentValue(currentValue_ + by); }
    void setMaxValue(int);  // the bar begins anew
    void incrementMax(int by);

private:
    void updateProgress();
    void moveBar();

    std::string wording_;
    int maxValue_, currentValue_;
    Ptr<ui::Text> text_;
    Ptr<ui::Progress> bar_;
    bool isBarPausing_ = false, isBarBehind_ = false;
};
