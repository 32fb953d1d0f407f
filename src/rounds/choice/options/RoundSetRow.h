#pragma once

#include "XDCommon/XD.h"
#include "rounds/choice/options/optionRules.h"

class XDLaunchPoint;
class XLogicRoundSet;

namespace rounds {

// One set on the page of a round's options: its face, its arrows per end and its time.
class RoundSetRow final : public XD {
public:
    struct Options {
        Required<double> maxWidth;
        Ptr<XLogicRoundSet> roundSet;  // only read
        SetOptions& chosen;            // edited in place
        int number, count;
        rounds::Offer offer;
        bool listsFaces = false;  // in place of a button that asks for one
    };
    explicit RoundSetRow(Options);

    void showSeconds(bool isTimerUsual);

private:
    void addArrowsStepper();
    void addSecondsStepper();
    void addFaces();
    void update();
    void selectTargetFace();

    Options options_;
    Ptr<XD> picture_, seconds_;
    Ptr<XDLaunchPoint> row_;
    bool hasFace_;
};

}  // namespace rounds
