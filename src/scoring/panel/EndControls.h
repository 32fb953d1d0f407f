#pragma once

#include "display/XDisplayItem.h"
#include "platform/ReleaseAction.h"
#include "platform/shapes.h"
#include "scoring/panel/ControlPlaces.h"
#include "scoring/panel/endRules.h"

namespace scoring {

// The end counter, the check mark, and the buttons that lead from end to end.
class EndControls final : public XDisplayItem {
public:
    struct Options {
        Required<double> width;
        Required<ControlPlaces> places;
        Required<std::function<void()>> lastEnd, nextEnd, plusEnd, checkMarkButton, checkMarkTap;
        std::function<void()> matchPoints{};  // given in a match
    };
    explicit EndControls(const Options&);

    void show(const XLogicEnd&);

private:
    ui::NodeRef addButton(std::string_view name, const char* hintKey, const ui::Rect& place, ReleaseAction);
    void addCheckMark(double x, std::function<void()> tapped);

    double counterRoom_;
    Ptr<ui::Text> endString_;
    ui::NodeRef lastEndButton_, checkMark_, checkOn_, checkOff_;
    std::map<EndButtons::Forward, ui::NodeRef> forwardButtons_;
};

}  // namespace scoring
