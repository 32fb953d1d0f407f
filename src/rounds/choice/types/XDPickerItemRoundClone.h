#pragma once

#include "model/scoring/XLogicRound.h"
#include "rounds/choice/types/DescribedCard.h"

// A round that was shot lately, offered as the pattern for a new one.
class XDPickerItemRoundClone final : public rounds::DescribedCard {
public:
    XDPickerItemRoundClone(const XLogicRound& round, Options options)
        : rounds::DescribedCard(round.uuid, *round.roundType, std::move(options), 0) {}
};
