// Makes the database that the first start of an edition copies. The build runs it.

#include <filesystem>
#include <iostream>

#include "base/Run.h"
#include "base/text/UtilsTranslation.h"
#include "data/XLogicDatabase.h"
#include "data/migrations/chain.h"

using data::migrationChain;

int main(int count, char** arguments) try {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    if (words.size() != 2 || (words[0] != "archer" && words[0] != "coach")) {
        std::cerr << "usage: seed archer|coach RESOURCES\n";
        return 2;
    }
    // Devices exchange the identifiers of built-in rows, so all builds must make the same.
    const Run run({.resources = words[1],
                   .documents = words[1] + "/" + words[0],
                   .epoch = 1'420'070'400,
                   .seed = 1,
                   .steppedClock = true,
                   .edition = words[0] == "coach" ? Edition::Coach : Edition::Archer});
    const UtilsTranslation texts("en");
    XLogicDatabase database;

    const File made{"archerySample.new", Folder::Documents};
    utilsFile::fileRemove(made);
    db().open(made, {.create = true});
    migrationChain().buildUpTo();
    db().vacuumDatabase();
    db().run("PRAGMA journal_mode = DELETE");  // so that it can be read where nobody may write
    db().close();

    // All users of the computer may read the database, but a run makes its folder private.
    using std::filesystem::perms;
    std::filesystem::permissions(
        words[1] + "/" + words[0],
        perms::group_read | perms::group_exec | perms::others_read | perms::others_exec,
        std::filesystem::perm_options::add);
    return utilsFile::rename(made, "archerySample.db") ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "seed: " << error.what() << '\n';
    return 1;
}
