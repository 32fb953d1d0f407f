#pragma once

#include "rounds/choice/options/optionRules.h"
#include "rounds/custom/RoundDraft.h"
#include "rounds/custom/WizardPage.h"

// The last page of a wizard: what the round is called, and Finish, which asks how it is shot this time.
class XDisplayCustomRoundReview final : public rounds::WizardPage {
public:
    struct Options {
        Required<double> maxWidth;
        rounds::RoundDraft& draft;   // its name is edited in place
        rounds::Offer offer;         // inside-out scoring is offered where the style has it
        bool asksHowToShoot = true;  // else Finish is done at once, without any of the options
        std::function<void(const RoundOptions&)> finished;  // called once; the options name the scoring style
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
