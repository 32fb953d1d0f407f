/*
 * Declares a final kind of blocking round type selection, built from a question and the room it
 * may take.
 */
#pragma once

#include "rounds/choice/types/XDBlockingSelectRoundType.h"

class XDBlockingSelectRoundType3D final : public XDBlockingSelectRoundType {
public:
    XDBlockingSelectRoundType3D(const rounds::RoundQuestion&, ui::Size room);
};
