#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "rounds/choice/options/optionRules.h"

class XDLaunchPoint;

namespace rounds {

class RoundSetRow;

// Shows on one page all that an archer may change in a round on a course. The round type stays as it is.
class RoundTypeDetails : public XDLayoutVertical {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Ptr<XLogicRoundType>> roundType;  // with a face group
    };

    const RoundOptions& roundOptions() const { return options_; }
    void timerEnableTouched(bool useTimer);  // shows the seconds of an end, or hides them

protected:
    RoundTypeDetails(const Options&, bool splitsArrows);  // `splitsArrows`: arrows per end can be changed

private:
    void addTitle(const XLogicRoundType&);
    void addScoring(const XLogicRoundType&);
    Ptr<XDLaunchPoint> addHeading(const std::string&);

    RoundOptions options_;
    std::vector<Ptr<RoundSetRow>> sets_;
};

}  // namespace rounds
