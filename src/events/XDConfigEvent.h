#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"
#include "base/Uuid.h"

class XLogicEvent;

// Where and when an event was, and whether it counted. Each answer is stored at once.
class XDConfigEvent final : public XD {
public:
    struct Options {
        Required<Uuid> event;
        Required<double> maxWidth;
    };
    explicit XDConfigEvent(const Options&);

private:
    void addRows();
    void updateTextFields();

    void editLocation();
    void editEventType(bool isCompetition);
    void editStartDate();
    Ptr<XLogicEvent> eventToMove() const;  // nullptr: the archer has heard why not

    const Options options_;
    Ptr<XDLaunchPoint> location_, eventType_, startDate_;
};
