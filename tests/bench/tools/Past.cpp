/*
 * Makes a long shooting history through the app's own model, keeps it in a folder beside the
 * program, and gives each object a private copy of it. The constructor asks kept() for the folder,
 * and kept() runs live() only if there is none for this number of events. live() moves the
 * device's clock on by 35 hours after each event, so the history ends at Past::end whatever its
 * length.
 */
#include "bench/tools/Past.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>

#include "app/routes/analysis.h"
#include "model/targets/XLogicFaceGroup.h"
#include "reports/XLogicReport.h"
#include "support/OnScreen.h"
#include "support/samples/journalEntries.h"
#include "support/samples/placedShots.h"

namespace fs = std::filesystem;

namespace {

constexpr int secondsBetweenEvents = 35 * 3600;

// Ten rounds repeat: five of 72 arrows, three of 144 and two of 30 make 852, thus 85 for each
// event on average. The seed comes from the event's number alone, so it is the same whenever a
// past is made.
void shootEvent(int number) {
    constexpr const char* season[] = {"FITA 720", "FITA Men Senior", "Vegas 300",       "FITA 720",
                                      "FITA 720", "Vegas 300",       "FITA Men Senior", "FITA 720",
                                      "FITA 720", "FITA Men Senior"};
    const auto round = shooting::newRound(season[number % std::size(season)]);
    for (const auto& set : round->endSets())
        for (const auto& end : set->ends()) shooting::place(*end, 6, {.seed = unsigned(number) * 1000});
}

// Four of five events have a note with a picture, and one has two notes without.
void writeNotes(int number, const XLogicMedia& photo) {
    // The journal benchmark waits until it can read "anchor lower" on the screen, so these words
    // must stay.
    const std::string comment = "Day " + std::to_string(number) + ": anchor lower, and keep the bow arm up.";
    const auto note = entries::write({.comment = comment});
    if (number % 5 < 4)
        storeAgain(photo, note->uuid);
    else
        entries::write({.comment = comment + " Twice."});
}

// Shows the reports once, so that their figures are stored.
void askSixReports(OnScreen& device) {
    // The benchmarks press "Report 1" by its title and look for the reports of the current user,
    // so both must stay as they are here.
    const auto face = XLogicFaceGroup::fetchFaceGroup(databaseConstants::faceGroupFitaUUID);
    for (int i = 1; i <= 6; ++i)
        XLogicReport::about(*face, db().currentUserUUID, "Report " + std::to_string(i))->setIndex(i);
    nav().go(route::SceneAnalysis{.archer = db().currentUserUUID});
    device.settle();
}

void live(const std::string& folder, int events) {
    // The clock starts as many intervals before the end as there are events: for one event,
    // 126,000 seconds before it.
    OnScreen device({.folder = folder, .epoch = Past::end - std::int64_t(events) * secondsBetweenEvents});
    const auto photo = storedMedia(1296, 976);
    for (int number = 0; number < events; ++number) {
        Transaction transaction;
        shootEvent(number);
        writeNotes(number, *photo);
        transaction.commit();
        // Otherwise what was cached for one event could stay in memory for the thousands after it.
        db().uncacheAll();
        // The device counts in milliseconds, hence the factor.
        device.advance(secondsBetweenEvents * 1e3);
    }
    askSixReports(device);
    goHome();
    device.settle();
}

// Renames the folder last, so that an interrupted run leaves none that looks complete.
fs::path kept(int events) {
    // The place depends on the program and not on the working directory. The name holds only the
    // number of events, so after a change to what live() writes, the folder must be deleted to be
    // made anew.
    const fs::path folder =
        fs::read_symlink("/proc/self/exe").parent_path() / "pasts" / std::to_string(events);
    if (fs::exists(folder)) return folder;
    std::fprintf(stderr, "Shooting %d events, once for all runs ...\n", events);
    const fs::path unfinished = folder.string() + ".unfinished";
    fs::remove_all(unfinished);
    // The device in live() is gone when it returns, so the folder is renamed only after that.
    live(unfinished, events);
    fs::rename(unfinished, folder);
    return folder;
}

}  // namespace

// The pictures are only linked, because the app never changes them.
Past::Past(int events) {
    const fs::path from = kept(events);
    // A directory comes before what is in it, so the target of each copy or link already has its
    // parent.
    for (const auto& entry : fs::recursive_directory_iterator(from)) {
        const fs::path to = copy_.path / entry.path().lexically_relative(from);
        if (entry.is_directory())
            fs::create_directories(to);
        else if (entry.path().extension() == ".jpg")
            fs::create_symlink(entry.path(), to);
        else
            fs::copy_file(entry.path(), to);
    }
}

void Past::leaveMemory() const {
    for (const auto& entry : fs::recursive_directory_iterator(copy_.path)) {
        // Linked pictures count as regular files too, so their originals also leave the memory.
        // Directories get -1, like files that cannot be opened.
        const int file = entry.is_regular_file() ? open(entry.path().c_str(), O_RDONLY) : -1;
        if (file < 0) continue;
        fsync(file);  // what is not yet written cannot be dropped
        posix_fadvise(file, 0, 0, POSIX_FADV_DONTNEED);
        close(file);
    }
}
