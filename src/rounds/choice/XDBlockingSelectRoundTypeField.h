/*
 * The chooser that chooseRound() opens for the field category.
 */
#pragma once

#include "rounds/choice/XDBlockingSelectRoundType.h"

class XDBlockingSelectRoundTypeField final : public XDBlockingSelectRoundType {
public:
    XDBlockingSelectRoundTypeField(const RoundQuestion&, ui::Size room);
};
