#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "base/json.h"

class XDisplaySummaryRound;
class XLogicRound;

// Another archer's round in a match, for a pop-up. Nothing of it is stored.
class XDWidgetSummaryRound final : public XD {
public:
    XDWidgetSummaryRound(const Uuid& archer, const Json& serverRecord, ui::Size room);

    void refreshScores();  // asks the service for the round as it stands by now

private:
    void updateScores();

    const Uuid archer_;
    const ui::Size room_;
    Ptr<XLogicRound> round_;  // nullptr: the record could not be read
    Ptr<XDisplaySummaryRound> body_;
};
