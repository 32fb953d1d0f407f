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

// One call of `setupDB`: takes the file, or the one shipped with the app, through the migration steps and the
// new identifiers until it is ready. While it waits, only the open file owns it, so closing that ends it.
class Opening : public std::enable_shared_from_this<Opening> {
public:
    using Done = XLogicDatabase::SetupDone;
    using Options = XLogicDatabase::SetupOptions;

    static void start(MigrationChain, Done, Options);
    Opening(MigrationChain, Done, Options);
    ~Opening();

private:
    // The stages, in order.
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
    void enter(Stage);       // also calls `done` if that was the last stage or it failed
    void enterLater(Stage);  // after the splash screen has been painted
    void giveUpCopy(const std::string& reason, const std::string& detail);
    void vacuum();

    const MigrationChain chain_;
    Done done_;
    const Options options_;

    std::vector<MigrationStep> steps_;  // those that are still to do
    std::vector<std::string> warnings_;
    bool isFileNew_ = false, isReady_ = false;
    bool hasWaited_ = false;   // for the splash screen
    bool isMereCopy_ = false;  // the open database is a restored copy that the archer has not changed
};

}  // namespace data
