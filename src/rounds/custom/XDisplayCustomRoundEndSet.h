#pragma once

#include "rounds/custom/TargetDraft.h"
#include "rounds/custom/WizardPage.h"

// The page for one distance of a custom target round.
class XDisplayCustomRoundEndSet final : public rounds::WizardPage {
public:
    struct Options {
        Required<double> maxWidth;
        rounds::TargetDraft::RoundSet& roundSet;  // edited in place
        int roundSetIndex;                        // from 1
        Uuid faceGroup;
    };
    explicit XDisplayCustomRoundEndSet(const Options&);

private:
    void addCounters(double width);
    void addSeconds(double width);
    void updateTextFields();
    void handleUpdateFace();
    void handleUpdateDistance();

    rounds::TargetDraft::RoundSet& roundSet_;
    Uuid faceGroup_;
    Ptr<XDLaunchPoint> face_, distance_;
};
