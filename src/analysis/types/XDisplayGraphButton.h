#pragma once

#include "base/basics.h"
#include "display/XDisplayItem.h"
#include "reports/AnalysisType.h"

// The square picture of an analysis type, around its origin. It ignores touches.
class XDisplayGraphButton final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<const reports::AnalysisType*> type;
    };
    static constexpr double side = 64;

    explicit XDisplayGraphButton(const Options&);

    bool isSelected() const { return isSelected_; }
    void setSelected(bool);

private:
    void addLabel(const std::string&, double y);

    bool isSelected_ = false;
    ui::NodeRef selectedBackground_;
    Timer fade_{};
};
