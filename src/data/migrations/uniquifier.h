#pragma once

#include "base/Uuid.h"

// Every device starts from the same seed, and the cloud keeps the records of all users together: so the
// seeded rows get identifiers of their own before they can leave the device. All of this works within the
// caller's transaction, and past the change log and the shared records.
namespace uniquifier {

// Once for a database: locations, bows, quivers, arrows, journal entries, preferences and sample events.
void uniquifySeededRows();

// The one user gets this identifier, and owns under it all that is not built in.
void uniquifyUserUUID(const Uuid& targetUUID);

// For migration steps: rows with fixed identifiers, in the tables of their time.
void uniquifyArcherPreferenceUUID();
void uniquifyChangeUUID();
void uniquifyMicroQuiverUUID();
void uniquifyMicroQuiverWithItsArrows();  // from version 1.7 on
void uniquifyLogEntryUUID();

}  // namespace uniquifier
