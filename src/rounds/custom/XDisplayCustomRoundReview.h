#pragma once

#include "rounds/choice/options/optionRules.h"
#include "rounds/custom/RoundDraft.h"
#include "rounds/custom/WizardPage.h"

// The last page of a wizard: the name of the round, and a Finish button, which asks how it is shot this time.
class XDisplayCustomRoundReview final : public rounds::WizardPage {
public:
    struct Options {
        Required<double> maxWidth;
        rounds::RoundDraft& draft;   // its name is edited in place
        rounds::Offer offer;         // inside-out scoring is offered where the style has it
        bool asksHowToShoot = true;  // false: Finish asks nothing and sets no options
        std::function<void(const RoundOptions&)> finished;  // once; the options name the scoring style
    };
    explicit XDisplayCustomRoundReview(const Options&);

private:
    void updateTextFields();
    void handleUpdateName();
    void askHowToShoot();
    void finish(RoundOptions);

    Options options_;
    Ptr<XDLaunchPoint> name_;
};
