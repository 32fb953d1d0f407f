#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "base/json.h"

// Another archer's round in a match, for a pop-up. Nothing of it is stored.
class XDWidgetSummaryRound final : public XD {
public:
    XDWidgetSummaryRound(const Uuid& archer, const Json& serverRecord, ui::Size room);
};
