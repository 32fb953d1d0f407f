#pragma once

#include "analysis/types/XDisplayGraphButton.h"

// An analysis type in a list: its picture, its name and its description.
class XDisplayAnalysisItem final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<const reports::AnalysisType*> type;
    };
    static constexpr double height = XDisplayGraphButton::side + 4;

    explicit XDisplayAnalysisItem(const Options&);

    const reports::AnalysisType& type() const { return type_; }
    void select();
    void unselect();

private:
    void addTexts(double width);

    const reports::AnalysisType& type_;
    ui::NodeRef background_;
    Ptr<XDisplayGraphButton> button_;
};
