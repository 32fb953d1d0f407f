/*
 * Checks that a watcher gathers record changes and reports them once things are quiet, by moving
 * the run's clock by hand. Changes enter through recordChanged, pass the concerns filter and end
 * as one entry in told.
 */
#include "data/RecordWatcher.h"

#include <gmock/gmock.h>

#include "support/PlainRun.h"

using testing::ElementsAre, testing::IsEmpty;

namespace {

struct Watching : testing::Test {
    static void change(const char* table, RowAction action = RowAction::Update) {
        recordChanged({action, table, {}});
    }

    PlainRun run;
    std::vector<bool> told;  // whether there was a deletion
    bool isBusy = false;
    // Declared last, so it is destroyed before the members its callbacks use.
    std::optional<RecordWatcher> watcher{
        RecordWatcher::Options{.concerns = [](const RecordChange& change) { return change.table == "shot"; },
                               .changed = [this](bool wasDeletion) { told.push_back(wasDeletion); },
                               .isBusy = [this] { return isBusy; }}};
};

TEST_F(Watching, TellsOnceOfABurstAndWhetherItHeldADeletion) {
    change("shot", RowAction::Delete);
    run.advance(1500);
    change("shot");
    run.advance(1500);
    // 3000 ms after the first change nothing is told, since the second one at 1500 restarted the
    // wait.
    EXPECT_THAT(told, IsEmpty());
    run.advance(500);
    change("bow", RowAction::Delete);
    run.advance(5000);
    change("shot");
    run.advance(5000);
    EXPECT_THAT(told, ElementsAre(true, false));
}

TEST_F(Watching, WaitsWhileTheScreenIsBusyOrTheDatabaseClosed) {
    bool isOpen = true;
    gate([&isOpen] { return isOpen; });
    isBusy = true;
    change("shot");
    run.advance(9000);
    isBusy = isOpen = false;
    run.advance(9000);
    EXPECT_THAT(told, IsEmpty());
    isOpen = true;
    run.advance(2000);
    EXPECT_THAT(told, ElementsAre(false));
    // Replaces the gate that refers to the local isOpen.
    gate([] { return true; });
}

}  // namespace
