#pragma once

#include <string_view>

#include "base/Uuid.h"

// The service has deleted a record. It goes with all beneath it, what is attached to it and its entries in
// the change log, and `recordChanged` is raised for it alone. false: no such table or no identifier, or the
// archer herself, without whom nothing here can be opened; and a line in the system log.
bool deleteRecord(std::string_view table, std::string_view uuid);

// The service has nothing more for this device. So what has come for a round that the archer has deleted here
// stays without it, and goes, too.
void deleteOrphans();

// What is attached to a record goes as if the archer had deleted it: the change log hears of the archer's
// own.
void deleteAssociatedMediaFiles(const Uuid& record);
void deleteAssociatedLogEntries(const Uuid& record);
