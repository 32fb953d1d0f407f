/*
 * A details page that offers arrows per end, except for NFAS field rounds.
 */
#pragma once

#include "model/rounds/XLogicRoundType.h"
#include "rounds/choice/details/RoundTypeDetails.h"

class XDisplayRoundTypeConfigField final : public rounds::RoundTypeDetails {
public:
    explicit XDisplayRoundTypeConfigField(const Options& options)
        : RoundTypeDetails(options, !options.roundType->isNFASFieldRound()) {}
};
