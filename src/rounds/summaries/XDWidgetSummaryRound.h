#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "base/json.h"

class XDisplaySummaryRound;
class XLogicRound;

// Another archer's round in a match, for a pop-up. It is not stored.
class XDWidgetSummaryRound final : public XD {
public:
    XDWidgetSummaryRound(const Uuid& archer, const Json& serverRecord, ui::Size room);

    void refreshScores();  // fetches it from the cloud service again

private:
    void updateScores();

    const Uuid archer_;
    const ui::Size room_;
    Ptr<XLogicRound> round_;  // nullptr: the record could not be read
    Ptr<XDisplaySummaryRound> body_;
};
