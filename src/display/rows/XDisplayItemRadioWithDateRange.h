#pragma once

#include <cstdint>

#include "display/layouts/XDisplayLayoutVertical.h"
#include "display/rows/XDisplayItemRadio.h"

class XDisplayBlockingDialog;
class XDisplayLaunchPoint;

// A radio that, while it is on, shows the first and the last day of a range and lets the archer change them.
// Each stays as it was chosen, even if the first comes after the last: the other may be changed next.
class XDisplayItemRadioWithDateRange final : public XDisplayLayoutVertical {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<std::string> title;
        std::string subtitle{}, icon{};
        bool isChecked = false;
        Required<std::int64_t> startTimeStamp, endTimeStamp;  // seconds since 1970
        std::function<void()> stateChangeCallback{};          // at each press, and for each new date
    };
    explicit XDisplayItemRadioWithDateRange(const Options&);

    // Neither calls back.
    void select() { turn(true); }
    void unselect() { turn(false); }
    bool isOn() const { return radioItem_->isOn(); }

    std::int64_t getStartTimeStamp() const { return start_.timeStamp; }
    std::int64_t getEndTimeStamp() const { return end_.timeStamp; }

private:
    struct Bound {
        std::int64_t timeStamp;
        Ptr<XDisplayLaunchPoint> row{};

        void set(std::int64_t);
    };
    void addRow(Bound&, const std::string& description);
    void askFor(Bound&);
    void chosen();
    void turn(bool on);

    std::function<void()> stateChangeCallback_;
    Ptr<XDisplayItemRadio> radioItem_;
    Bound start_, end_;
};
