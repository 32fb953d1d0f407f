#include "model/sights/XLogicMark.h"

#include "base/text/shownNumber.h"
#include "base/text/validate.h"
#include "base/time/Clock.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"

void XLogicMark::columns(Columns& column) {
    column("sightingUUID", sightingUUID, Once);
    column("vPosition", setting.vPosition);
    column("hPosition", setting.hPosition);
    column("clickerPosition", setting.clickerPosition);
    column("extensionNotch", setting.extensionNotch);
    column("creationTimeStamp", creationTimeStamp, Once);
    column("created_at", created_at, Never);

    std::optional<int> reversed = setting.reversed;  // any stored value except 1 means no
    column("reversed", reversed);
    setting.reversed = reversed == 1;
}

void XLogicMark::save() {
    setting.hPosition = validate::trimHorizontalSight(setting.hPosition);
    XLogicSyncable::save();
}

void XLogicMark::written(RowAction action) {
    if (action == RowAction::Insert) created_at = Clock::epoch();
    XLogicSyncable::written(action);
}

std::string XLogicMark::getDisplayString() const {
    return tr("markDisplayString", shownNumber(setting.vPosition), setting.hPosition);
}

std::string XLogicMark::getDateString() const {
    return utilsDate::formatted(created_at, utilsDate::dayPattern);
}

std::string XLogicMark::getTimeString() const {
    return utilsDate::formatted(created_at, "%X");
}
