#pragma once

#include <string_view>

#include "base/Uuid.h"

// Deletes a record that the service has deleted, with everything beneath it, what is attached to it and the
// entries of all of these in the change log. `recordChanged` is raised for the record alone. false: there is
// no such table, this is no identifier, or it is the archer of this device, without whom the app cannot
// start; the system log gets a line.
bool deleteRecord(std::string_view table, std::string_view uuid);

// Deletes what has come for rounds and ends that the archer has deleted here, as long as the service does not
// know that yet. Other parts may come before their whole, so they wait for it. Call it when the service has
// sent everything.
void deleteOrphans();

// Delete what is attached to a record as if the archer had done it, so the archer's own enter the change log.
void deleteAssociatedMediaFiles(const Uuid& record);
void deleteAssociatedLogEntries(const Uuid& record);
