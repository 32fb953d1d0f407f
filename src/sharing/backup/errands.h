#pragma once

#include <functional>
#include <set>
#include <string>

#include "data/XLogicDatabase.h"

// What the archer can have done with the backup. Each begins at once, shows how it gets on, and says what has
// come of it; `ended` follows in every case.
namespace backup {

std::string getDropboxDirpath();  // of this edition: "uploads/"
std::string getDropboxDbPath();   // of the copy of its database

// Pictures that are there already are not sent again. The database comes last, so that the older backup is
// whole until the new one is.
void backUp(std::set<std::string> uploadedImageNames, std::function<void()> ended);

void removeCopies();  // that a kill of the app has left; not while one of these runs

void restore(std::optional<XLogicDatabase::DatabaseState> expectedDatabaseState, std::function<void()> ended);
void undoRestore(std::function<void()> ended);

}  // namespace backup
