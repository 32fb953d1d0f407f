#pragma once

#include "rounds/custom/WizardPage.h"

namespace rounds {
struct TargetDraft;
}

// The first page of a custom target round: its faces, its scoring and the number of its distances.
class XDisplayCustomRoundStart final : public rounds::WizardPage {
public:
    struct Options {
        Required<double> maxWidth;
        rounds::TargetDraft& draft;  // edited in place
    };
    explicit XDisplayCustomRoundStart(const Options&);
};
