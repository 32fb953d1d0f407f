#pragma once

#include "display/XDisplayItem.h"
#include "platform/ReleaseAction.h"
#include "platform/shapes.h"
#include "scoring/panel/endRules.h"

namespace scoring {

// The end counter, the check mark, and the buttons that lead from end to end.
class EndControls final : public XDisplayItem {
public:
    static constexpr double buttonOffsetY = 50, checkMarkSide = 32;
    static double checkMarkFromRight();  // to its middle

    struct Options {
        Required<double> width;
        Required<std::function<void()>> lastEnd, nextEnd, plusEnd, checkMarkButton, checkMarkTap;
        std::function<void()> matchPoints{};  // none: this is no match
    };
    explicit EndControls(const Options&);

    static std::vector<ui::Rect> buttonPlaces(double width, bool isMatch);  // left, right, and below that
    void show(const XLogicEnd&);

private:
    ui::NodeRef addButton(std::string_view name, const ui::Rect& place, ReleaseAction);
    void addCheckMark(double x, std::function<void()> tapped);

    Ptr<ui::Text> endString_;
    ui::NodeRef lastEndButton_, checkOn_, checkOff_;
    std::map<EndButtons::Forward, ui::NodeRef> forwardButtons_;
};

}  // namespace scoring
