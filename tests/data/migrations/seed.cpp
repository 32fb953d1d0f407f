/*
 * Checks the sample databases of both editions against the layout, and checks that the archer's
 * can be made again with exactly the same rows. Each sample replaces the database file of a
 * running test, so an `OldDatabase` has to exist first.
 */
#include <clocale>

#include "data/OldDatabase.h"
#include "data/migrations/layout.h"
#include "data/settings/keys.h"
#include "support/DesktopLocale.h"

using testing::ElementsAre, testing::IsEmpty;

namespace {

void openSeed(const std::string& edition) {
    // The file is closed before it is replaced and opened afterwards, so no connection goes on
    // with the old content.
    db().close();
    db().replace(db().dbFile, File{edition + "/archerySample.db"});
    db().open(db().dbFile, {});
}

// Lists rows by table and rowid with all their columns, so a different order or date counts as a
// difference too.
std::vector<std::string> everyRow() {
    std::vector<std::string> rows;
    for (const auto& table :
         db().all<std::string>("SELECT name FROM sqlite_master WHERE type='table' ORDER BY 1"))
        for (const auto& row : OldDatabase::rows("SELECT * FROM " + quotedName(table) + " ORDER BY rowid"))
            rows.push_back(table + ": " + row);
    return rows;
}

}  // namespace

TEST(Seed, HasTheLayoutAndTheRowsOfItsEdition) {
    for (const Edition edition : {Edition::Archer, Edition::Coach}) {
        const bool isCoach = edition == Edition::Coach;
        const OldDatabase run(1, {.edition = edition});
        openSeed(isCoach ? "coach" : "archer");

        EXPECT_EQ(keys::getDatabaseVersion(), currentVersion());
        EXPECT_THAT(differencesFromLayout(RowCounts::Compared), IsEmpty());
        EXPECT_THAT(db().all<std::string>("SELECT type FROM user"),
                    ElementsAre(isCoach ? "COACH" : "ARCHER"));
        // The archer's current setup must lead to an existing bow and quiver; the joins drop it
        // otherwise.
        EXPECT_EQ(db().first<int>("SELECT count(*) FROM user JOIN equipConfig setup "
                                  "ON setup.uuid = currentEquipConfigUUID JOIN bow ON bow.uuid = bowUUID "
                                  "JOIN quiver ON quiver.uuid = quiverUUID"),
                  isCoach ? 0 : 1);
    }
}

// An archer's devices may come from different builds, and shots on all of them refer to the same round
// arrows.
TEST(Seed, IsTheSameFromEveryBuildInEveryLanguage) {
    const DesktopLocale turkish("tr_TR");
    ASSERT_NE(std::setlocale(LC_CTYPE, "tr_TR"), nullptr);
    // Fixed time and seed make dates and random values repeatable.
    const OldDatabase again(currentVersion(), {.epoch = 1'420'070'400, .seed = 1});
    // The locale holds for the whole process, so it is set back for the tests that follow.
    std::setlocale(LC_CTYPE, "C");
    const auto made = everyRow();
    openSeed("archer");
    EXPECT_TRUE(everyRow() == made);
}
