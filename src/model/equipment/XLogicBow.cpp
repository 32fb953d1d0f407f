/*
 * Adds to the shared equipment behaviour what is particular to a bow: its columns, its defaults
 * and its checks before a save or a deletion. A successful save leaves the type and hand of the
 * bow in two settings, and the next new bow starts with them. To delete one, canDelete() gives the
 * verdict, and the shared askToDelete() takes it from there with the text keys for a bow.
 */
#include "model/equipment/XLogicBow.h"

#include "base/Error.h"
#include "base/text/validate.h"
#include "data/settings/keys.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/inside/ownership.h"
#include "model/inside/softDeletion.h"
#include "model/people/XLogicUser.h"

using model::Deletion;

Ptr<XLogicBow> XLogicBow::newFor(const Uuid& archerUUID) {
    const auto bow = create<XLogicBow>();
    bow->archerUUID = archerUUID;
    bow->bowTypeEnum = keys::lastBowType.get();
    bow->handednessTypeEnum = keys::lastHandednessType.get();
    return bow;
}

std::vector<Ptr<XLogicBow>> XLogicBow::fetchActiveBowsOwnedBy(const Uuid& archerUUID) {
    // IS NOT 1 also accepts a row whose isDeleted is NULL, which <>1 would drop. BINARY puts
    // capitals before small letters, so "Zen" comes before "arc"; rowid settles equal names.
    return load<XLogicBow>("ownerUUID=:owner AND isDeleted IS NOT 1 ORDER BY name COLLATE BINARY, rowid",
                           {{"owner", archerUUID}}, Sharing::Shared);
}

std::optional<std::string> XLogicBow::isBowNameValid(std::string_view newName,
                                                     const std::optional<Uuid>& current) {
    return freeName("bow", newName, current);
}

void XLogicBow::columns(Columns& column) {
    column("archerUUID", archerUUID, Once);
    column("langKey", langKey, Never);
    column("bowType", bowTypeEnum);
    column("handednessType", handednessTypeEnum);
    column("isSample", isSample, Once);
}

void XLogicBow::save() {
    if (isReadOnly) return;
    demandOwn(*this);
    if (archerUUID.isEmpty()) throw Error("Cannot create a new bow without providing the archer");
    name = validate::trimName(name.value_or(""));
    Transaction transaction;
    Equipment::save();
    // Reached only if the row was saved: after an exception above, the next new bow still gets the
    // earlier defaults.
    keys::lastBowType.set(bowTypeEnum);
    keys::lastHandednessType.set(handednessTypeEnum);
    transaction.commit();
}

Deletion XLogicBow::canDelete() const {
    // Tested first, so an only bow that is also in the current setup gives IsLast, not IsCurrent.
    // Without a current setup, a bow that is not the last is Allowed.
    if (isLastLiveRow(table())) return Deletion::IsLast;
    const auto setup = fetchCurrentUser()->fetchCurrentEquipConfig();
    return setup && setup->bowUUID == uuid ? Deletion::IsCurrent : Deletion::Allowed;
}

void XLogicBow::deleteBow(Scope& owner, DeleteCleanup deleteCleanup) {
    askToDelete(owner, canDelete(), {"xlBow_finalBow", "xlBow_deleteCurrentBow", "xlBow_deleteVerify"},
                std::move(deleteCleanup));
}

std::vector<JournalKind> XLogicBow::fetchJournalingPossible() const {
    return {{XEnumLogEntryType::BOW_COMMENT}};
}

RecordTypeToUUIDMap XLogicBow::fetchLogEntryRecordTypeToUUIDMap() const {
    return {{XEnumLogEntryType::BOW_COMMENT, {uuid}}};
}
