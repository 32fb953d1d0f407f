/*
 * Reads the built-in shafts and makes their display text. The records are for reading only, as
 * save() always throws. Looking up a single shaft never gives nullptr: it falls back to the
 * midsize shaft or throws.
 */
#include "model/equipment/XLogicShaft.h"

#include "base/Error.h"
#include "base/text/numbers.h"
#include "base/text/shownNumber.h"
#include "data/XLogicSyslog.h"
#include "data/constants/databaseConstants.h"
#include "model/builtInName.h"

Ptr<XLogicShaft> XLogicShaft::fetchShaft(const Uuid& uuid) {
    if (auto shaft = fetch<XLogicShaft>(uuid)) return shaft;
    const std::string missing = "Unable to locate the shaft with uuid: " + std::string(uuid.text());
    auto midsize = fetch<XLogicShaft>(databaseConstants::shaftMidsizeUUID);
    if (!midsize) throw Error(missing);
    // Logged only when the midsize shaft can stand in. If that was itself the one asked for, the
    // second fetch finds nothing either, and the error above names its UUID.
    XLogicSyslog::warnOnce(missing);
    return midsize;
}

std::vector<Ptr<XLogicShaft>> XLogicShaft::fetchAllShafts() {
    // The condition 1 is true for every row, so nothing is filtered out.
    return load<XLogicShaft>("1 ORDER BY rowid", {}, Sharing::Shared);
}

void XLogicShaft::columns(Columns& column) {
    column("name", name);
    column("langKey", langKey);
    column("diameter", diameter);
}

void XLogicShaft::save() {
    throw Error("A shaft is built in, and cannot be saved");
}

std::string XLogicShaft::getDisplayString() const {
    return builtInName(langKey, name) + " :: " + shownNumber(diameter) + " cm";
}
