/*
 * Stores the places that an archer can choose, beside two built-in ones that stand for no place.
 * Locations from the service come in through createOrUpdate, which goes past the ownership check
 * that save() makes. A deletion must pass the checks for the owner and for the last live row, then
 * the archer's confirmation, and in the end only marks the row.
 */
#include "model/people/XLogicLocation.h"

#include "base/Notices.h"
#include "base/text/validate.h"
#include "data/queries.h"
#include "data/settings/keys.h"
#include "model/builtInName.h"
#include "model/inside/ownership.h"
#include "model/inside/softDeletion.h"

using databaseConstants::locationUnspecifiedUUID, databaseConstants::locationVirtualUUID;
using model::Deletion;

std::vector<Ptr<XLogicLocation>> XLogicLocation::fetchAllLocationRows() {
    // SQL does not take NULL<>1 as true, so a row without a value in isDeleted would be left out
    // too. The unspecified location is not excluded here.
    return load<XLogicLocation>("isDeleted<>1 AND uuid<>:virtual ORDER BY rowid",
                                {{"virtual", locationVirtualUUID}}, Sharing::Shared);
}

Ptr<XLogicLocation> XLogicLocation::createOrUpdate(const Received& received) {
    auto location = fetch<XLogicLocation>(received.uuid);
    if (!location) {
        location = create<XLogicLocation>();
        location->uuid = received.uuid;
        location->ownerUUID = received.ownerUUID;
    }
    // A new location must be saved even if its name is empty and so equals the initial value of
    // the field. The received name is trimmed before the comparison, so that blanks around it
    // cause no needless save.
    if (const auto name = validate::trimName(received.name); location->isNew() || location->name != name) {
        location->name = name;
        location->XLogicSyncable::save();  // even if it is someone else's
    }
    return location;
}

bool XLogicLocation::takesNotes(const Uuid& location) {
    return location != locationUnspecifiedUUID && location != locationVirtualUUID;
}

void XLogicLocation::columns(Columns& column) {
    column("name", name);
    column("isDeleted", isDeleted, Once);
}

void XLogicLocation::save() {
    demandOwn(*this);
    name = validate::trimName(name);
    XLogicSyncable::save();
}

Deletion XLogicLocation::canDelete() const {
    return isLastLiveRow(table()) ? Deletion::IsLast : Deletion::Allowed;
}

void XLogicLocation::deleteLocation(Scope& owner, DeleteCleanup deleteCleanup) {
    if (!isOwnElseTell(*this)) return deleteCleanup(false);
    if (canDelete() == Deletion::IsLast) {
        notices().infoMessage(tr("xlLocation_finalLocation"));
        return deleteCleanup(false);
    }
    // Not entered in the change log, so other devices keep the location.
    const auto doDelete = [this, alive = shared_from_this()] {
        // The captured `alive` keeps this object in existence until the archer has answered. The
        // assignment makes the field follow the outcome, which is also what the caller gets. If
        // this was the last location used, that setting moves on to the most recent one.
        return isDeleted = deleteSoftly(*this, "Unable to execute delete location.", [this] {
                   if (keys::getLastLocationUUID() == uuid)
                       keys::setLastLocationUUID(mostRecentLocationUUID());
               });
    };
    confirmDeletion(owner, tr("xlLocation_deleteWarning", getDisplayString()), doDelete,
                    std::move(deleteCleanup));
}

std::string XLogicLocation::getDisplayString() const {
    if (uuid == locationUnspecifiedUUID) return tr("unspecifiedLocation");
    return uuid == locationVirtualUUID ? tr("virtualLocation") : translatedName(name);
}
