/*
 * Checks which headers the folders under src include. One test asks FloorPlan about single
 * includes, using a small table; one holds the migration steps and the catalogue to a pattern of
 * lasting headers; the last reads the real table and puts the quoted includes of each module to
 * the plan. Only a line that begins with the directive is looked at.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <sstream>

#include "FloorPlan.h"

namespace fs = std::filesystem;

TEST(FloorPlan, TellsWhatAModuleMayNotUse) {
    std::istringstream table(
        "| Folder | Holds | May use |\n"
        "|---|---|---|\n"
        "| `base` | loop | nothing |\n"
        "| `data` | records | `base` |\n"
        "| `screen` | tree | `base` |\n"
        "| `app` | routes | all above |\n");
    const FloorPlan plan(table);

    struct Case {
        const char *module, *include, *fault;
    };
    // An inner folder is open to its own module alone: app may use data, yet not
    // data/inside/rows.h.
    for (const Case& c :
         {Case{"data", "base/Loop.h", ""}, Case{"data", "data/inside/rows.h", ""},
          Case{"app", "screen/Node.h", ""}, Case{"data", "screen/Node.h", "`data` may not use `screen`"},
          Case{"base", "data/Row.h", "`base` may not use `data`"},
          Case{"app", "data/inside/rows.h", "is for `data` alone"},
          Case{"data", "Row.h", "begins with no module"}})
        EXPECT_EQ(plan.fault(c.module, c.include), c.fault) << c.module << " includes " << c.include;
}

// A shipped migration step must always do the same, so it may only use code that never changes. The one
// exception is the device's name.
TEST(Sources, OfStepsOfTheDatabaseUseWhatLasts) {
    // The word boundary keeps longer names out: "data/sql/ passes, "data/sqlite does not. Because
    // of the lookahead, base headers whose names begin with appConstants are refused.
    const std::regex lasting(
        R"rx(#include (<|"base/(?!appConstants)|"data/(migrations|catalogue|constants|sql|XLogicDatabase)\b)rx"
        R"rx(|"data/sync/utilsCloudState).*)rx");
    for (const char* folder : {"src/data/migrations/steps", "src/data/catalogue"})
        for (const fs::path& file : fs::recursive_directory_iterator(folder)) {
            std::ifstream source(file);
            for (std::string line; std::getline(source, line);)
                EXPECT_TRUE(!line.starts_with("#include") || std::regex_match(line, lasting))
                    << file << ": " << line;
        }
}

// Runs in the project's root.
TEST(Sources, KeepToTheFloorPlan) {
    std::ifstream text("src/README.md");
    const FloorPlan plan(text);
    const std::string include = "#include \"";

    int includes = 0;
    for (const auto& folder : fs::directory_iterator("src")) {
        if (!folder.is_directory()) continue;
        const std::string module = folder.path().filename();
        // An unnamed module is reported once and skipped, rather than once for each of its
        // includes.
        if (!plan.has(module)) {
            ADD_FAILURE() << "src/README.md does not name the module `" << module << "`";
            continue;
        }
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            if (!file.is_regular_file()) continue;
            std::ifstream source(file.path());
            int number = 0;
            for (std::string line; std::getline(source, line);) {
                ++number;
                if (!line.starts_with(include)) continue;
                ++includes;
                // The prefix has 10 characters. In #include "base/Loop.h" the last quote stands at
                // 21, so the 11 characters between them are the path.
                const std::string path = line.substr(include.size(), line.rfind('"') - include.size());
                EXPECT_EQ(plan.fault(module, path), "")
                    << file.path().string() << ":" << number << ": " << path;
            }
        }
    }
    // Without this, a run that found no includes at all would pass.
    EXPECT_GT(includes, 0);
}
