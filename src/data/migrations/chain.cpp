/*
 * Lists the steps that bring a database from one schema version to the next, picks those that a
 * given file needs, and runs them. The stored version alone decides where the way begins, and each
 * step stores the version it reaches in the same transaction as its work, so an interrupted way
 * goes on from the last version stored. Asking the archer, showing the splash text and vacuuming
 * are left to the caller: a step only carries the marks for them.
 */
#include "data/migrations/chain.h"

#include <algorithm>

#include "base/log.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/inside/switches.h"
#include "data/migrations/steps.h"
#include "data/settings/keys.h"
#include "data/sql/Transaction.h"

// Gives the function's qualified name as the text for the log, such as
// dbMigration1000::assertTables, along with the function itself.
#define NAMED(function) \
    { #function, function }

namespace data {

// Each piece of work gets a short name here because several rows may share it: to1513, for
// example, ends the way from 1.4, 1.5 and 1.512.
MigrationChain migrationChain() {
    using enum MigrationStep::Before;
    using enum MigrationStep::Takes;
    using enum MigrationStep::After;

    // clang-format off
    const MigrationStep::Work
        assertTables        = NAMED(dbMigration1000::assertTables),
        dataLoad            = NAMED(dbMigration1000::dataLoad),
        to1030              = NAMED(dbMigration1030::migrate),
        to1100              = NAMED(dbMigration1100::dbSchemeVersion1100),
        to1200              = NAMED(dbMigration1200::migration),
        to1301              = NAMED(dbMigration1301::migration),
        to1302              = NAMED(dbMigration1302::migration),
        to1310              = NAMED(dbMigration1310::migration),
        to1400              = NAMED(dbMigration1400::migration),
        to1500              = NAMED(dbMigration1500::migration),
        to1512              = NAMED(dbMigration1500::migration1512),
        to1513              = NAMED(dbMigration1500::migration1513),
        to1600              = NAMED(dbMigration1600::migration),
        alterShaftTable     = NAMED(dbMigration1600::alterShaftTable),
        alterEventTable     = NAMED(dbMigration1600::alterEventTable),
        alterRoundTable     = NAMED(dbMigration1600::alterRoundTable),
        alterSetTable       = NAMED(dbMigration1600::alterSetTable),
        alterEndTable       = NAMED(dbMigration1600::alterEndTable),
        alterArrowTable     = NAMED(dbMigration1600::alterArrowTable),
        alterAnalysisTable  = NAMED(dbMigration1600::alterAnalysisTable),
        alterRoundSetTable  = NAMED(dbMigration1600::alterRoundSetTable),
        alterRoundEndTable  = NAMED(dbMigration1600::alterRoundEndTable),
        alterOtherTables    = NAMED(dbMigration1600::alterOtherTables),
        createNewArrowTable = NAMED(dbMigration1600::createNewArrowTable),
        to1618              = NAMED(dbMigration1600::migration1618),
        to1622              = NAMED(dbMigration1600::migration1622),
        to1700              = NAMED(dbMigration1700::migration),
        to1711              = NAMED(dbMigration1700::migration1711),
        deleteUnshot        = NAMED(dbMigration1700::deleteUnshotPracticeShots),
        to1800              = NAMED(dbMigration1800::migration),
        to1806              = NAMED(dbMigration1800::migration1806),
        to1816              = NAMED(dbMigration1800::migration1816),
        patch1816           = NAMED(dbMigration1800::migration1816Patch),
        to1820              = NAMED(dbMigration1800::migration1820);

    // The order of the rows matters, since stepsFrom goes through them once: a row must stand
    // below those that reach its input. A row may jump over others. From 1.4, the row "1.5"
    // reaches 1.513 at once, so the rows for 1.5 and 1.512 only serve files that were left at
    // these versions. The versions must be written with the same digits wherever they meet, as
    // they are compared exactly. A new schema version needs a row at the end that takes 1.82.
    return {
        // inputs     label           before       takes             reaches after   work
        {{},          "1.0",          Nothing,     Moments,          1,      Done,   {assertTables, dataLoad}}, {
        {{1},         "1.03",         Nothing,     Moments,          1.03,   Done,   {to1030}},
        {{1.03},      "1.1",          Nothing,     Moments,          1.1,    Done,   {to1100}},
        {{1.1},       "1.2",          Nothing,     Moments,          1.2,    Done,   {to1200}},
        {{1.2},       "1.3 Part 1",   Nothing,     Minutes,          1.301,  Done,   {to1301}},
        {{1.301},     "1.3 Part 2",   Nothing,     Minutes,          1.302,  Done,   {to1302}},
        {{1.302},     "1.31",         Nothing,     Moments,          1.31,   Done,   {to1310}},
        {{1.31},      "1.4",          Nothing,     ManyMinutes,      1.4,    Done,   {to1400}},

        {{1.4},       "1.5",          Nothing,     Moments,          1.513,  Done,   {to1500, to1512, to1513}},
        {{1.5},       "1.512",        Nothing,     Moments,          1.513,  Done,   {to1512, to1513}},
        {{1.512},     "1.513",        Nothing,     Moments,          1.513,  Done,   {to1513}},

        // Only the last of these changes the version: after a kill the conversion begins again with the first.
        {{1.513},     "1.6 :: 1/13",  Question,    Moments,          1.513,  Done,   {to1600}},
        {{1.513},     "1.6 :: 2/13",  Nothing,     Moments,          1.513,  Done,   {alterShaftTable}},
        {{1.513},     "1.6 :: 3/13",  Nothing,     Moments,          1.513,  Done,   {alterEventTable}},
        {{1.513},     "1.6 :: 4/13",  Nothing,     Moments,          1.513,  Done,   {alterRoundTable}},
        {{1.513},     "1.6 :: 5/13",  Nothing,     Moments,          1.513,  Done,   {alterSetTable}},
        {{1.513},     "1.6 :: 6/13",  Nothing,     Moments,          1.513,  Done,   {alterEndTable}},
        {{1.513},     "1.6 :: 7/13",  Nothing,     Moments,          1.513,  Done,   {alterArrowTable}},
        {{1.513},     "1.6 :: 8/13",  Nothing,     Moments,          1.513,  Done,   {alterAnalysisTable}},
        {{1.513},     "1.6 :: 9/13",  Nothing,     Moments,          1.513,  Done,   {alterRoundSetTable}},
        {{1.513},     "1.6 :: 10/13", Nothing,     Moments,          1.513,  Done,   {alterRoundEndTable}},
        {{1.513},     "1.6 :: 11/13", Nothing,     Moments,          1.513,  Done,   {alterOtherTables}},
        {{1.513},     "1.6 :: 12/13", Nothing,     ManyMinutesApart, 1.513,  Done,   {createNewArrowTable}},
        {{1.513},     "1.6 :: 13/13", Nothing,     Moments,          1.622,  Vacuum, {to1618}},
        {{1.6},       "1.618",        Nothing,     Moments,          1.622,  Done,   {to1618}},
        {{1.618},     "1.622",        Nothing,     Moments,          1.622,  Done,   {to1622}},

        {{1.622},     "1.7",          Nothing,     ManyMinutes,      1.711,  Vacuum, {to1700, to1711, deleteUnshot}},
        {{1.7, 1.71}, "1.711",        Nothing,     Minutes,          1.711,  Done,   {to1711}},

        {{1.711},     "1.8",          Nothing,     ManyMinutes,      1.82,   Vacuum, {to1800}},
        {{1.8},       "1.806",        Nothing,     Moments,          1.82,   Done,   {to1806}},
        {{1.806},     "1.816",        Nothing,     Moments,          1.82,   Done,   {to1816, to1820}},
        {{1.814},     "1.816 Patch",  Nothing,     Moments,          1.82,   Done,   {patch1816, to1820}},
        {{1.816},     "1.820 Patch",  Nothing,     Moments,          1.82,   Done,   {to1820}},
    }};
    // clang-format on
}

std::vector<MigrationStep> MigrationChain::stepsFrom(double version) const {
    std::vector<MigrationStep> way;
    for (const MigrationStep& step : steps) {
        // Follows the version as if the steps had been taken. From 1.512 this gives 16 steps:
        // "1.513", the 13 parts of 1.6, "1.7" and "1.8". Parts that reach the version they start
        // from leave it at 1.513, so the next part matches too.
        if (std::ranges::count(step.inputs, version) == 0) continue;
        way.push_back(step);
        version = step.reaches;
    }
    return way;
}

void MigrationChain::buildUpTo(double version) const {
    // Has to come first: it sets the version in memory to 1, from which the next line finds the
    // steps.
    fromNothing.run();
    for (const MigrationStep& step : stepsFrom(db().dbVersion))
        if (db().dbVersion < version) step.run();
}

void MigrationStep::run() const {
    // Both switches are declared before the transaction, so they are set back only after it has
    // ended. The work must not create a KeepingDates of its own, nor call keepDates: the end of
    // that inner object would turn the triggers on for the rest of the step.
    const KeepingDates keepingDates;
    const RenamingOnlyTheTable renaming;
    Transaction transaction;
    for (const Work& part : work) {
        logit("Migrating: " + std::string(part.name));
        part.run();
    }
    // Belongs inside the transaction: stored earlier or later, a kill in between could leave a
    // version that doesn't fit the tables.
    keys::setDatabaseVersion(reaches);
    transaction.commit();
    // Only after the commit, so that when a part or the commit throws, the version in memory is
    // still the old one.
    db().dbVersion = reaches;
}

std::string MigrationStep::splashText() const {
    const std::string text = tr("xlDatabase_migration", label);
    if (takes == Moments) return text;
    // Both kinds of many minutes use the same sentence; ManyMinutesApart only sets it off with a
    // blank line.
    return text + (takes == ManyMinutesApart ? "\n\n" : "\n") +
           (takes == Minutes ? tr("xlDatabase_severalMinutes") : tr("xlDatabase_ManyManyMinutes"));
}

}  // namespace data
