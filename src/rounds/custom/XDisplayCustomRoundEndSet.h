#pragma once

#include "rounds/custom/TargetDraft.h"
#include "rounds/custom/WizardPage.h"

// The page for one distance of a custom target round.
class XDisplayCustomRoundEndSet final : public rounds::WizardPage {
public:
    struct Options {
        Required<double> maxWidth;
        rounds::TargetDraft& draft;  // edited in place
        int roundSetIndex;           // from 0
    };
    explicit XDisplayCustomRoundEndSet(const Options&);

private:
    void addSteppers(double width);
    void updateTextFields();
    void handleUpdateFace();
    void handleUpdateDistance();
    rounds::TargetDraft::RoundSet& roundSet() const {
        return options_.draft.roundSets.at(options_.roundSetIndex);
    }

    Options options_;
    Ptr<XDLaunchPoint> face_, distance_;
};
