/*
 * Builds the database of an old version by running the migration chain up to it, fills it from SQL
 * scripts, writes the picture files that its rows name, and closes it. The scripts put their rows
 * into temporary tables `told_*`, and these are copied into whatever tables and columns that
 * version has, so one story serves for each version. After that, `meanwhile` can change the closed
 * file, and `start` opens it as the app does, with the conversion. `shotsTold` keeps what the
 * shots were before it, for comparison.
 */
#pragma once

#include <cstdio>
#include <fstream>
#include <regex>
#include <sstream>

#include "base/text/UtilsTranslation.h"
#include "data/XLogicDatabase.h"
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/migrations/chain.h"
#include "data/migrations/schema.h"
#include "support/PlainRun.h"

// A device with the closed database and the pictures that an old version has left: the story in the folder
// `oldArcher`, as that version kept it.
class OldArcher : public PlainRun {
public:
    // Each text is used twice: as a number for the chain, and as the name of a script, such as
    // 1.513.sql.
    static constexpr const char* versions[] = {"1.2", "1.4", "1.513", "1.622", "1.711", "1.814"};

    // `more` is SQL that adds to the story.
    explicit OldArcher(const std::string& version, const std::string& more = {}, RunOptions options = {})
        : PlainRun(std::move(options)) {
        db().open(db().dbFile, {.create = true});
        // SQLite then does not wait for the disk at each commit. The setting belongs to the
        // connection and is not stored in the file.
        db().run("PRAGMA synchronous = OFF");
        data::migrationChain().buildUpTo(std::stod(version));

        // The story is told as a migration step: that stores the version, and no trigger changes the dates.
        data::MigrationStep telling{};
        telling.reaches = std::stod(version);
        // The order matters: the story makes the `told_*` tables, `more` can still change them,
        // then their rows are copied, and the script of the version comes last, when the real
        // tables are filled.
        telling.work = {{"story", [&] { tell(".read story.sql\n" + more); }},
                        {"rows", storeWhatIsTold},
                        {"version", [&] { tell(".read " + version + ".sql"); }}};
        telling.run();
        leavePictures();
        // This must be read before the database is closed, because temporary tables end with their
        // connection.
        shotsTold = db().all<std::string>(std::string("SELECT ") + shotFacts + " FROM told_shot ORDER BY 1");
        db().close();
    }

    // Changes the closed file.
    void meanwhile(const std::string& sql) {
        // The database must be closed before this, and is closed again after it, so that `start`
        // can follow.
        db().open(db().dbFile, {});
        tell(sql);
        db().close();
    }

    // A start of the app, with "yes" to the long conversion: "open", or why not.
    std::string start() {
        std::string outcome;
        db().setupDB([&](bool success, const std::string& reason) { outcome = success ? "open" : reason; });
        advance(0);
        // Neither an outcome nor an error means that the opening waits for the answer to its
        // question. Button 1 lets it go on.
        if (outcome.empty() && errors.empty()) {
            notices.answer(1);
            advance(0);
        }
        // An error that was caught goes before the outcome, even if the database has opened.
        return errors.empty() ? outcome : errors.front();
    }

    // The hash of the word is spread over the usual 8-4-4-4-12 digits, 36 characters and the
    // closing zero. A hash of 0123456789ABCDEF gives 01234567-0000-4000-CDEF-0123456789AB. The
    // same word gives the same identifier throughout a run of the tests, but `std::hash` promises
    // nothing beyond that, so a test should call this and not write the result down.
    static std::string idOf(const std::string& word) {  // the identifier that the story calls @word
        const std::size_t hash = std::hash<std::string>()(word);
        char text[37];
        std::snprintf(text, sizeof text, "%08zX-0000-4000-%04zX-%012zX", hash >> 32, hash & 0xFFFF,
                      hash >> 16);
        return text;
    }

    // The facts of a shot as one line of text. It can be selected from any table that has these
    // columns, so shots can be compared before and after a conversion.
    static constexpr char shotFacts[] =
        "printf('%s of %s: %s %s at %.2f, %.2f on %d', uuid, roundUUID, quote(score), quote(scoreString), "
        "angle, distance, date)";
    std::vector<std::string> shotsTold;

private:
    // Puts the content of a file in place of each line that begins with ".read ", which is six
    // characters long. Such a file may read others in the same way.
    static std::string withFilesRead(std::istream&& lines) {
        std::string sql;
        for (std::string line; std::getline(lines, line);)
            sql += line.starts_with(".read ")
                       ? withFilesRead(std::ifstream("tests/support/oldArcher/" + line.substr(6)))
                       : line + '\n';
        // A file that could not be opened fails at the first line without reaching an end, while
        // an empty one does reach it.
        if (!lines.eof()) throw Error("A file of the old archer is missing");
        return sql;
    }

    static void tell(const std::string& script) {
        using namespace databaseConstants;
        using catalogue::operator""_id;
        // Files are read in first, so that the @words within them are replaced, too. The search
        // begins anew after each replacement, and ends because an identifier has no @ in it. The
        // names in the list below are bound as values, as in :recurve.
        std::string sql = withFilesRead(std::istringstream(script));
        for (std::smatch word; std::regex_search(sql, word, std::regex("@(\\w+)"));)
            sql.replace(word.position(), word.length(), "'" + idOf(word[1]) + "'");
        // clang-format off
        db().run(sql, {
            {"recurve",      bowTypeRecurveUUID},        {"starter",       initialBow_MyCompound},
            {"shaft",        shaftMidsizeUUID},          {"starterQuiver", initialQuiver_Midsized},
            {"fixed",        distanceTypeFixedUUID},     {"at18m",         distance18M_UUID},
            {"fita",         faceGroupFitaUUID},         {"animalFaces",   faceGroupAnimalNfaaUUID},
            {"tenZone",      scoreStyleZeroToTenXUUID},  {"animalStyle",   scoringStyleAnimalNfaa_UUID},
            {"face40",       faceFita40_UUID},           {"backyard",      initialLocation_BackyardRangeUUID},
            {"competition",  eventTypeCompetitionUUID},  {"practice",      eventTypePracticeUUID},
            {"target",       eventCategoryTargetUUID},   {"mixed",         eventCategoryMixedUUID},
            {"fita18",       0x0001_id},                 {"fita18Set",     0x0002_id},
            {"animal280",    0x0251_id},                 {"animal280Set",  0x021F_id},
            {"session",      genericRoundTypeUUID},      {"customTarget",  roundCategoryCustomTarget},
            {"eventNote",    noteTypeEventUUID},         {"locationNote",  noteTypeLocationUUID},
            {"bowNote",      noteTypeBowUUID},           {"intermediate",  skillLevelIntermediateUUID}});
        // clang-format on
    }

    // A version without the table `shot` keeps its shots in `arrow`. There, `told_shot` goes to
    // `arrow`, and `told_arrow` is left out, since its rows are no shots. Otherwise the name
    // without "told_" is the table, and what this version has no table for is skipped.
    static void storeWhatIsTold() {
        const bool shotsAreArrows = !doesTableExist("shot");
        for (const std::string& told : db().all<std::string>(
                 "SELECT name FROM sqlite_temp_master WHERE name GLOB 'told_*' ORDER BY rowid")) {
            if (told == "told_arrow" && shotsAreArrows) continue;
            const std::string table = told == "told_shot" && shotsAreArrows ? "arrow" : told.substr(5);
            if (doesTableExist(table)) copyRows(told, table);
        }
    }

    // Copies the columns that both tables have. Columns for the archer are filled with the initial
    // archer, even if the story has none, and an old `analysis` gets its own `uuid` as
    // `arrowUUID`. For the columns uuid, ownerUUID and name, the values read "uuid, :archer,
    // name". At least one column must match, because each list starts with a comma that
    // `substr(1)` cuts off, and that throws on an empty text.
    static void copyRows(const std::string& told, const std::string& table) {
        std::string columns, values;
        for (const auto& name :
             db().all<std::string>("SELECT name FROM pragma_table_info(:it)", {{"it", table}})) {
            const bool isArcher = name == "ownerUUID" || name == "archerUUID";
            const bool isShot = name == "arrowUUID" && table == "analysis" && !doesTableExist("shot");
            if (!isArcher && !isShot && !doesTableHaveColumn(told, name)) continue;
            columns += ',' + quotedName(name);
            values += ',' + (isArcher ? ":archer" : isShot ? "uuid" : quotedName(name));
        }
        db().run("INSERT INTO " + quotedName(table) + " (" + columns.substr(1) + ") SELECT " +
                     values.substr(1) + " FROM " + told,
                 {{"archer", databaseConstants::initialArcherUUID}});
    }

    // Each file holds only its size, such as 640x480, which is what `PlainMachine::pictureSize`
    // reads. Versions with the table `media` also have a folder for its pictures and icons, and it
    // is made before the files in it.
    static void leavePictures() {
        const auto leave = [](const std::string& table, const std::string& prefix) {
            for (Query row("SELECT uuid, width || 'x' || height FROM " + table); row.next();)
                utilsFile::overwriteFile({prefix + row[0].as<std::string>() + ".jpg", Folder::Documents},
                                         row[1].as<std::string>());
        };
        leave("image", "image");
        if (!doesTableExist("media")) return;
        utilsFile::createFolder({"pictures", Folder::Documents});
        leave("media", "pictures/image");
        leave("media", "pictures/icon");
    }

    UtilsTranslation texts_{"en"};
    XLogicDatabase database_;
};
