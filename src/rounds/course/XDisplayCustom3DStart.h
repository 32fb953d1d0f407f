#pragma once

#include "rounds/custom/WizardPage.h"

namespace rounds {
struct CourseDraft;
}

// The first page of a custom 3D course: its targets, their scoring and the number of stations.
class XDisplayCustom3DStart final : public rounds::WizardPage {
public:
    struct Options {
        Required<double> maxWidth;
        rounds::CourseDraft& course;  // of one part; edited in place
    };
    explicit XDisplayCustom3DStart(const Options&);

private:
    void addDetails(double width);
    void handleUpdateTargetGroup();

    rounds::CourseDraft& course_;
    Ptr<StepperRow> arrows_;
    std::optional<int> lastArrowStepperValue_;  // kept while the rules allow only one arrow
};
