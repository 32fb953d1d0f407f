#pragma once

#include <functional>
#include <set>
#include <string>

#include "data/XLogicDatabase.h"

// Each job begins at once and shows its progress and its result. Then it calls `ended`, also after a failure.
namespace backup {

std::string getDropboxDirpath();  // of this edition, such as "uploads/"
std::string getDropboxDbPath();   // of the database in that folder

// Sends the database first: the host may have no room for everything. Of the pictures, only new ones are
// sent.
void backUp(std::set<std::string> uploadedImageNames, std::function<void()> ended);
bool lacksPictures(const std::set<std::string>& uploadedImageNames);  // that are on this device

void removeCopies();  // left by an interrupted job; not to be called during one

void restore(std::optional<XLogicDatabase::DatabaseState> expectedDatabaseState, std::function<void()> ended);
void undoRestore(std::function<void()> ended);

}  // namespace backup
