#pragma once

#include <string_view>

#include "data/migrations/change.h"

namespace dbMigration1100 {

inline constexpr data::ReplaceErrors newRowErrors{
    "unable to delete from roundCategory data into the DB: {code}",
    "unable to assert an new 1.1 records into  DB: {code}"};

void addPegDistances();
void addPegRounds();

// By name, whoever made the round type and in any letter case. Version 1.2 does it once more.
void fileFieldRoundsByAge(std::string_view error);

}  // namespace dbMigration1100
