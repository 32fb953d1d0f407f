#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/XLogicDatabase.h"
#include "data/migrations/chain.h"
#include "data/settings/Setting.h"

namespace data {

inline const Setting<bool> isVacuumDue{"doVaccuum", false};

// One `setupDB` on its way: from the file, or the seed, through the migration steps and the re-keying to a
// database that is ready. While it waits only the open file holds it, so closing that ends it.
class Opening : public std::enable_shared_from_this<Opening> {
public:
    using Done = XLogicDatabase::SetupDone;
    using Options = XLogicDatabase::SetupOptions;

    static void start(MigrationChain, Done, Options);
    Opening(MigrationChain, Done, Options);
    ~Opening();

private:
    // The stages, in their order.
    void open();
    void takeCopy(const File&);
    void bringBackOld();
    void makeFile();
    void buildFromNothing();
    void checkFile();
    void migrate();
    void askToConvert();
    void announceStep();
    void takeStep();
    void doUniquification();
    void rekey();
    void finish();
    void keepCopy();

    using Stage = void (Opening::*)();
    void enter(Stage);       // and tell the caller, if that was the end
    void enterLater(Stage);  // when the splash screen has been painted
    void giveUpCopy(const std::string& reason, const std::string& detail);
    void vacuum();

    const MigrationChain chain_;
    Done done_;
    const Options options_;

    std::vector<MigrationStep> steps_;  // that are left
    std::vector<std::string> warnings_;
    bool isFileNew_ = false, isReady_ = false;
    bool hasWaited_ = false;   // for the splash screen
    bool isMereCopy_ = false;  // the old one: a restored copy that the archer has not changed
};

}  // namespace data
