#pragma once

#include <array>

#include "XDCommon/texts/XDText.h"
#include "display/layouts/XDisplayLayoutVertical.h"
#include "display/rows/XDisplayItemRadio.h"
#include "reports/XLogicReport.h"

class XDisplayLaunchPoint;
class XDisplaySlider;

// Chooses what a report compares: nothing, practice and competition, two setups, or the shots before and
// after a change.
class XDisplaySelectorComparison final : public XDisplayLayoutVertical {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<Uuid> archerUUID;               // whose changes are offered
        Required<Ptr<XLogicReport>> reportItem;  // changes at each press
        std::function<void()> comparisonChangedCallback{};
    };
    explicit XDisplaySelectorComparison(const Options&);

    void showComparisons() { setAvailable(true); }
    void hideComparisons() { setAvailable(false); }  // shows instead a notice that there is no choice

    void updateCounts() { drawSetups(); }
    void finish();  // stores a new number of days at once, instead of when the slider rests
    void cancel();  // drops a new number of days

private:
    using Comparison = XLogicReport::Comparison;

    void appendKind(Comparison, const char* titleKey);
    void appendSetups();
    void appendChange();
    void setAvailable(bool);

    void choose(Comparison);
    void chooseSetup(std::size_t place);
    void chooseChange();
    void setDays(double);

    void drawKind();
    void drawSetups();
    void drawChange();

    Ptr<XLogicReport> report_;
    Uuid archer_;
    std::function<void()> changed_;

    Ptr<XDText> notice_, explanation_;
    std::vector<std::pair<Comparison, Ptr<XDisplayItemRadio>>> kinds_;
    std::array<Ptr<XDisplayLaunchPoint>, 2> setups_;
    Ptr<XDisplayLaunchPoint> change_;
    Ptr<XDisplaySlider> days_;
};
