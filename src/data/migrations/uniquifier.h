#pragma once

#include "base/Uuid.h"

// Every device starts with the same rows, and the service keeps the records of all users in one place, so
// these rows need new identifiers before they are sent. The functions need a transaction of the caller, and
// tell neither the change log nor the shared records.
namespace uniquifier {

// For locations, bows, quivers, arrows, journal entries, preferences and sample events; once for a database.
void uniquifySeededRows();

// Gives the user this identifier, and changes it wherever it stands as an owner or archer.
void uniquifyUserUUID(const Uuid& targetUUID);

// For migration steps: rows with fixed identifiers, in tables of old versions.
void uniquifyArcherPreferenceUUID();
void uniquifyChangeUUID();
void uniquifyMicroQuiverUUID();
void uniquifyMicroQuiverWithItsArrows();  // from version 1.7 on
void uniquifyLogEntryUUID();

}  // namespace uniquifier
