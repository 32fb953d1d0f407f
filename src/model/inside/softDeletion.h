#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "data/Record.h"
#include "model/Deletion.h"

// Bows, quivers, setups and locations are only marked as deleted, since old events still show them.

bool isLastLiveRow(std::string_view table);  // counting those of all owners

// Marks the row and runs `rest` in the same transaction. false: this failed, and the archer has been told.
bool deleteSoftly(const Record&, std::string_view failure, const std::function<void()>& rest);

// `doDelete` runs after "yes", and returns whether it has deleted something.
void confirmDeletion(Scope& owner, std::string question, std::function<bool()> doDelete, DeleteCleanup);
