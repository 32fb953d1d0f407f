/*
 * Keeps a quiver together with its arrow records. The first save writes the quiver and then a full
 * set of numbered arrows in one transaction, and loaded() reads them back in the same order. How
 * many are in use is told by arrowCount alone, so a change of that number needs no arrows to be
 * added or removed. Deletion works as for a bow: canDelete() gives the verdict and askToDelete()
 * acts on it.
 */
#include "model/equipment/XLogicQuiver.h"

#include <algorithm>

#include "base/Error.h"
#include "base/appConstants.h"
#include "base/text/validate.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicShaft.h"
#include "model/inside/ownership.h"
#include "model/inside/softDeletion.h"
#include "model/people/XLogicUser.h"

using model::Deletion;

// The new quiver has no arrows yet; they appear with its first save, which also gives them its
// UUID.
Ptr<XLogicQuiver> XLogicQuiver::newFor(const Uuid& archerUUID) {
    const auto quiver = create<XLogicQuiver>();
    quiver->archerUUID = archerUUID;
    return quiver;
}

std::vector<Ptr<XLogicQuiver>> XLogicQuiver::fetchActiveQuiversOwnedBy(const Uuid& archerUUID) {
    // A NULL in isDeleted counts as not deleted. Names are compared byte by byte, so capitals come
    // first, and rowid settles equal names.
    return load<XLogicQuiver>("ownerUUID=:owner AND isDeleted IS NOT 1 ORDER BY name COLLATE BINARY, rowid",
                              {{"owner", archerUUID}}, Sharing::Shared);
}

std::optional<std::string> XLogicQuiver::isQuiverNameValid(std::string_view newName,
                                                           const std::optional<Uuid>& current) {
    return freeName("quiver", newName, current);
}

void XLogicQuiver::columns(Columns& column) {
    column("archerUUID", archerUUID, Once);
    column("langKey", langKey, Never);
    column("shaftUUID", shaftUUID);
    column("arrowCount", arrowCount);
    column("isSample", isSample, Once);
}

void XLogicQuiver::loaded() {
    arrows = load<XLogicArrow>("quiverUUID=:quiver ORDER BY number", {{"quiver", uuid}}, Sharing::Shared);
}

void XLogicQuiver::save() {
    if (isReadOnly) return;
    demandOwn(*this);
    if (archerUUID.isEmpty()) throw Error("Cannot create a new quiver without providing the archer");
    // Shortens a name that is too long instead of refusing it, and turns a missing name into an
    // empty one.
    name = std::string(validate::cutTo(name.value_or(""), validate::maxLengthName));
    Transaction transaction;
    // Must be read before the row is saved, since afterwards the quiver is no longer new and would
    // get no arrows.
    const bool wasNew = isNew();
    Equipment::save();
    if (wasNew) makeArrows();
    // Quiver and arrows become permanent together: if one arrow fails to save, the exception skips
    // this line, and no quiver is left with half its arrows.
    transaction.commit();
}

void XLogicQuiver::makeArrows() {
    arrows.clear();  // they may remain from a save that was rolled back
    for (int number = 1; number <= appConstants::maxArrowsPerQuiver; ++number) {
        XLogicArrow& arrow = *arrows.emplace_back(create<XLogicArrow>());
        arrow.quiverUUID = uuid;
        arrow.number = number;
        // With an arrowCount of 12, arrows 1 to 12 are active and the rest are created inactive,
        // ready for a larger count later.
        arrow.isActive = number <= arrowCount;
        arrow.save();
    }
}

Deletion XLogicQuiver::canDelete() const {
    // Comes before the check for the current setup, so the only quiver gives IsLast even if it is
    // in use there.
    if (isLastLiveRow(table())) return Deletion::IsLast;
    const auto setup = fetchCurrentUser()->fetchCurrentEquipConfig();
    return setup && setup->quiverUUID == uuid ? Deletion::IsCurrent : Deletion::Allowed;
}

void XLogicQuiver::deleteQuiver(Scope& owner, DeleteCleanup deleteCleanup) {
    askToDelete(owner, canDelete(),
                {"xlBow_finalQuiver", "xlQuiver_deleteCurrentQuiver", "xlQuiver_deleteVerify"},
                std::move(deleteCleanup));
}

Ptr<XLogicShaft> XLogicQuiver::shaft() const {
    // Never nullptr: an unknown UUID gives the midsize shaft, and if that is missing too,
    // fetchShaft() throws.
    return XLogicShaft::fetchShaft(shaftUUID);
}

Ptr<XLogicArrow> XLogicQuiver::arrow(int number) const {
    // Searches by number instead of using it as an index, so 0 or a number that is too high gives
    // nullptr. An arrow beyond arrowCount is still found: in a quiver of 12, arrow(15) returns its
    // record.
    const auto found = std::ranges::find(arrows, number, &XLogicArrow::number);
    return found == arrows.end() ? nullptr : *found;
}

std::string XLogicQuiver::getNameAndCount() const {
    return getDisplayString() + " (" + std::to_string(arrowCount) + ")";
}

std::vector<JournalKind> XLogicQuiver::fetchJournalingPossible() const {
    return {{XEnumLogEntryType::QUIVER_COMMENT}};
}

RecordTypeToUUIDMap XLogicQuiver::fetchLogEntryRecordTypeToUUIDMap() const {
    return {{XEnumLogEntryType::QUIVER_COMMENT, {uuid}}};
}
