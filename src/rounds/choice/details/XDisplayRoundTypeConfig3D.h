/*
 * A details page on which arrows per end cannot be changed.
 */
#pragma once

#include "rounds/choice/details/RoundTypeDetails.h"

class XDisplayRoundTypeConfig3D final : public rounds::RoundTypeDetails {
public:
    explicit XDisplayRoundTypeConfig3D(const Options& options) : RoundTypeDetails(options, false) {}
};
