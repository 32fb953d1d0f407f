#pragma once

#include <string_view>

namespace dbMigration1301 {

inline constexpr std::string_view langKeyFailure =
    "unable to update 1.3 changes to tables into the DB: {code}";

void setReferenceKeys();  // for all built-in rows except round types

}  // namespace dbMigration1301
