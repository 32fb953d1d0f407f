#pragma once

#include "rounds/choice/types/XDBlockingSelectRoundType.h"

class XDBlockingSelectRoundTypeTarget final : public XDBlockingSelectRoundType {
public:
    XDBlockingSelectRoundTypeTarget(const RoundQuestion&, ui::Size room);
};
