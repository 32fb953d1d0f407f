#pragma once

#include "data/XLogicDatabase.h"

// Fills the table that reports read by copying its shots over and over, each copy a day older than the last.
inline void repeatShots(int total) {
    std::string names, values;
    for (const auto& name : db().all<std::string>("SELECT name FROM pragma_table_info('analysis')")) {
        names += (names.empty() ? "" : ",") + name;
        values += (values.empty() ? "" : ",") +
                  (name == "uuid"   ? "printf('%08X-%04X-4000-8000-000000000000', shot.rowid, n)"
                   : name == "date" ? "date - (:total - n) * 3600"
                                    : name);
    }
    db().run(
        "WITH RECURSIVE days(n) AS (SELECT 1 UNION ALL SELECT n+1 FROM days WHERE n<:total) "
        "INSERT INTO analysis (" +
            names + ") SELECT " + values +
            " FROM days CROSS JOIN analysis shot "
            "LIMIT :total - (SELECT count(*) FROM analysis)",
        {{"total", total}});
}
