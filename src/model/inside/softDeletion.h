#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "data/Record.h"
#include "model/Deletion.h"

// Bows, quivers, setups and locations are only marked as deleted: old events still name them.

bool isLastLiveRow(std::string_view table);  // of any owner

// Marks the row, and does `rest` in the same transaction. false: the database refused, and the archer has
// been told `failure` with the reason.
bool deleteSoftly(const Record&, std::string_view failure, const std::function<void()>& rest);

// `doDelete` runs on "yes", and answers whether it has deleted.
void confirmDeletion(Scope& owner, std::string question, std::function<bool()> doDelete, DeleteCleanup);
