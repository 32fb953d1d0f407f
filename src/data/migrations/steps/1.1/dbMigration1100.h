#pragma once

#include <string_view>

#include "data/migrations/change.h"

namespace dbMigration1100 {

inline constexpr data::ReplaceErrors newRowErrors{
    "unable to delete from roundCategory data into the DB: {code}",
    "unable to assert an new 1.1 records into  DB: {code}"};

void addPegDistances();
void addPegRounds();

// Finds round types by name in any letter case, including those of archers. Version 1.2 repeats it.
void fileFieldRoundsByAge(std::string_view error);

}  // namespace dbMigration1100
