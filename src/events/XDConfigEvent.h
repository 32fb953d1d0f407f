#pragma once

#include "XDCommon/rows/XDLaunchPoint.h"
#include "base/Uuid.h"

class XLogicEvent;

// Edits the place and the date of an event, and whether it is a competition. Each change is stored at once.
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
    Ptr<XLogicEvent> eventToMove() const;  // nullptr: the archer was told why not

    const Options options_;
    Ptr<XDLaunchPoint> location_, eventType_, startDate_;
};
