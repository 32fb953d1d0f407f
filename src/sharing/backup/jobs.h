#pragma once

#include <functional>
#include <set>
#include <string>

#include "data/XLogicDatabase.h"

// Each job begins at once and shows its progress and its result. Then it calls `ended`, also after a failure.
namespace backup {

std::string getDropboxDirpath();  // of this edition, such as "uploads/"
std::string getDropboxDbPath();   // of the database in that folder

// Sends only new pictures, and the database last, so that the older backup stays complete until the new one
// is.
void backUp(std::set<std::string> uploadedImageNames, std::function<void()> ended);

void removeCopies();  // left by an interrupted job; not to be called during one

void restore(std::optional<XLogicDatabase::DatabaseState> expectedDatabaseState, std::function<void()> ended);
void undoRestore(std::function<void()> ended);

}  // namespace backup
