/*
 * Declares the pop-up content for field rounds; the constructor adds its buttons.
 */
#pragma once

#include "rounds/choice/types/XDBlockingSelectRoundType.h"

class XDBlockingSelectRoundTypeField final : public XDBlockingSelectRoundType {
public:
    XDBlockingSelectRoundTypeField(const rounds::RoundQuestion&, ui::Size room);
};
