/*
 * Declares the pop-up content for target rounds; the constructor adds its buttons.
 */
#pragma once

#include "rounds/choice/types/XDBlockingSelectRoundType.h"

class XDBlockingSelectRoundTypeTarget final : public XDBlockingSelectRoundType {
public:
    XDBlockingSelectRoundTypeTarget(const rounds::RoundQuestion&, ui::Size room);
};
