// Since 1.6 the table `arrow` holds the numbered arrows of the quivers, and a shot names the one that was
// shot.

#include "data/XLogicDatabase.h"
#include "data/migrations/change.h"
#include "data/migrations/steps.h"

using data::createIfMissing;

namespace {

// Gives each quiver a full set of numbered arrows, then points the shots and their rows of
// `analysis` at them. The existence of the table guards the whole step: if it is there, neither
// filling nor linking runs. Linking finds an arrow by quiver and number, so the rows must be
// filled in first. A number above 24 has no row here, and its link becomes NULL.
constexpr int arrowsPerQuiver = 24;

// All 24 arrows are made whatever the count, and the count only decides which are active: with 6,
// arrows 1 to 6 get isActive 1 and 7 to 24 get 0. IS TRUE turns the NULL from a missing count into
// 0, which the NOT NULL column needs.
void fillQuivers() {
    for (Query quiver("SELECT uuid, ownerUUID, arrowCount FROM quiver ORDER BY rowid"); quiver.next();)
        for (int number = 1; number <= arrowsPerQuiver; ++number)
            db().run(R"(
                INSERT INTO arrow (uuid, ownerUUID, quiverUUID, isBare, isActive, number, color,
                                   serverUpdateSeconds)
                VALUES (:uuid, :owner, :quiver, 0, (:number <= :count) IS TRUE, :number, 'GREEN', 0))",
                     {{"uuid", utilsUUID::getUUID()},
                      {"quiver", quiver[0]},
                      {"owner", quiver[1]},
                      {"count", quiver[2]},
                      {"number", number}},
                     "unable to INSERT NEW arrow: {code}  Reason: {message}");
}

// Shots do not have a quiver yet, but their rows of `analysis` do.
void linkShotsToArrows() {
    // The first index spares a scan of `analysis` for each shot, the second a scan of `arrow`. A
    // shot without a row of `analysis` has no quiver to compare with, so its arrowUUID becomes
    // NULL.
    db().run(R"(
        CREATE INDEX analysisOfShot ON analysis (shotUUID);
        CREATE INDEX arrowInQuiver ON arrow (quiverUUID, number);
        UPDATE shot SET arrowUUID = (
            SELECT uuid FROM arrow WHERE number = shot.arrowNumber
            AND quiverUUID = (SELECT quiverUUID FROM analysis WHERE shotUUID = shot.uuid))
        WHERE arrowNumber IS NOT NULL;
        DROP INDEX analysisOfShot)",
             {}, "unable to UPDATE the shot arrowUUID: {code}  Reason: {message}");
    // These rows carry their own quiver, so one lookup is enough. It still uses arrowInQuiver,
    // which is why that index is dropped only here.
    db().run(R"(
        UPDATE analysis SET arrowUUID = (
            SELECT uuid FROM arrow WHERE number = analysis.arrowNumber AND quiverUUID = analysis.quiverUUID)
        WHERE arrowNumber IS NOT NULL;
        DROP INDEX arrowInQuiver)",
             {}, "unable to UPDATE the analysis arrowUUID: {code}  Reason: {message}");
}

}  // namespace

// The scores were in a table called `arrow` until alterArrowTable rebuilt it as `shot`. That has
// to happen first: with the old table still in place, this would return at once.
void dbMigration1600::createNewArrowTable() {
    if (doesTableExist("arrow")) return;
    // clang-format off
    createIfMissing("arrow", {
        {"uuid",                "TEXT NOT NULL PRIMARY KEY"},
        {"ownerUUID",           "TEXT NOT NULL"},
        {"quiverUUID",          "TEXT NOT NULL REFERENCES quiver (uuid)"},
        {"isBare",              "INTEGER NOT NULL"},
        {"isActive",            "INTEGER NOT NULL"},
        {"number",              "INTEGER NOT NULL"},
        {"color",               "TEXT NOT NULL"},
        {"serverUpdateSeconds", "INTEGER"}});
    // clang-format on
    fillQuivers();
    // Needs `shot` under its new name and `analysis` with its column shotUUID, so both must have
    // been rebuilt before.
    linkShotsToArrows();
}
