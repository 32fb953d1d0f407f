#pragma once

#include "model/scoring/XLogicRound.h"
#include "rounds/choice/types/DescribedCard.h"

// A recent round, offered to be shot again.
class XDPickerItemRoundClone final : public rounds::DescribedCard {
public:
    XDPickerItemRoundClone(const XLogicRound& round, Options options)
        : rounds::DescribedCard(round.uuid, *round.roundType, std::move(options), 0) {}
};
