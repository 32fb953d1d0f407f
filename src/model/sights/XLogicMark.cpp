/*
 * Stores one mark of a sighting and gives its texts. Saving first shortens the horizontal setting,
 * which is free text, and then goes on to the base class.
 */
#include "model/sights/XLogicMark.h"

#include "base/text/shownNumber.h"
#include "base/text/validate.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"

void XLogicMark::columns(Columns& column) {
    column("sightingUUID", sightingUUID, Once);
    column("vPosition", setting.vPosition);
    column("hPosition", setting.hPosition);
    column("clickerPosition", setting.clickerPosition);
    column("extensionNotch", setting.extensionNotch);
    column("creationTimeStamp", creationTimeStamp, Once);

    // The local carries the value both ways: it is filled before the call for storing and read
    // back after it for loading. An empty one is unequal to 1, so it gives false.
    std::optional<int> reversed = setting.reversed;  // any stored value except 1 means no
    column("reversed", reversed);
    setting.reversed = reversed == 1;
}

void XLogicMark::save() {
    setting.hPosition = validate::trimHorizontalSight(setting.hPosition);
    XLogicSyncable::save();
}

std::string XLogicMark::getDisplayString() const {
    return tr("markDisplayString", shownNumber(setting.vPosition), setting.hPosition);
}

std::string XLogicMark::getDateString() const {
    return utilsDate::formatted(creationTimeStamp, utilsDate::dayPattern);
}

std::string XLogicMark::getTimeString() const {
    return utilsDate::formatted(creationTimeStamp, "%X");
}
