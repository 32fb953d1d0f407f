#include "model/installModel.h"

#include "base/edition.h"
#include "data/queries.h"
#include "data/settings/Key.h"
#include "data/signals.h"
#include "data/sync/TableRules.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/journal/XLogicMedia.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/sharedSettings.h"

namespace {

template <class T>
bool eraseRecord(const Uuid& uuid) {
    const auto record = fetch<T>(uuid);
    if (record) record->erase();
    return record != nullptr;
}

// No screen opens without the current user.
void mendCurrentUser() {
    db().run(R"(UPDATE user SET ownerUUID=uuid, type=:type
                WHERE uuid=:me AND (ownerUUID IS NOT uuid OR type NOT IN ('ARCHER', 'COACH')))",
             {{"me", db().currentUserUUID},
              {"type", edition() == Edition::Coach ? XEnumUserType::COACH : XEnumUserType::ARCHER}});
}

// Settings can be lost alone, or stay behind when the scores move to another computer. The first pages end
// with a setup whose bow is the user's own.
void takeForSetUp() {
    if (sharedSettings::setupComplete.get()) return;
    const auto isPastFirstPages = [] {
        return db().first<int>(R"(
            SELECT 1 FROM equipConfig JOIN bow ON bow.uuid=bowUUID
            WHERE equipConfig.ownerUUID=:me AND langKey IS NULL LIMIT 1)",
                               {{"me", db().currentUserUUID}});
    };
    if (hasScoredShots() || isPastFirstPages()) sharedSettings::setupComplete.set(true);
}

// In earlier versions a match that was decided before its last end left its event open.
void sumOpenMatches() {
    constexpr Key<bool> areMatchesSummed{"areMatchesSummed", false};
    if (areMatchesSummed.get()) return;
    const auto events = db().all<Uuid>(
        "SELECT DISTINCT event.uuid FROM event JOIN round ON eventUUID=event.uuid "
        "JOIN roundType ON roundType.uuid=roundTypeUUID "
        "WHERE matchType<>:none AND round.shotsTaken>0 AND event.shotsTaken<event.maxShots",
        {{"none", XEnumMatchType::VOID}});
    XLogicEvent::sumAnew({events.begin(), events.end()});
    areMatchesSummed.set(true);
}

}  // namespace

void installModel() {
    for (const Folder in : {Folder::Documents, Folder::Temporary})
        for (const char* name : {gMediaDirectoryPictures, gMediaDirectoryVideos})
            utilsFile::createFolder({name, in});

    databaseOpened.connect(appScope(), mendCurrentUser);
    databaseOpened.connect(appScope(), takeForSetUp);
    databaseOpened.connect(appScope(), sumOpenMatches);

    tableRules("logEntry") = {.erase = eraseRecord<XLogicLogEntry>};
    tableRules("media") = {
        .store = [](const Json& record) { return XLogicMedia::createOrUpdate(record) != nullptr; },
        .erase = eraseRecord<XLogicMedia>,
        .removeFiles = XLogicMedia::deleteMediaFiles,
        .addFiles = XLogicMedia::prepMediaDAOForSerialization};
}
