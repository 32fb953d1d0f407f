#include "model/installModel.h"

#include <nlohmann/json.hpp>

#include "base/edition.h"
#include "data/keepDates.h"
#include "data/queries.h"
#include "data/settings/Key.h"
#include "data/settings/sharedSettings.h"
#include "data/signals.h"
#include "data/sync/TableRules.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/journal/XLogicMedia.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/targets/XLogicScoringStyle.h"

namespace {

template <class T>
bool eraseRecord(const Uuid& uuid) {
    const auto record = fetch<T>(uuid);
    if (record) record->erase();
    return record != nullptr;
}

// No screen can open if the current user's row is unreadable.
void repairCurrentUser() {
    db().run(R"(UPDATE user SET ownerUUID=uuid, type=:type
                WHERE uuid=:me AND (ownerUUID IS NOT uuid OR type NOT IN ('ARCHER', 'COACH')))",
             {{"me", db().currentUserUUID},
              {"type", edition() == Edition::Coach ? XEnumUserType::COACH : XEnumUserType::ARCHER}});
}

// Spares an archer the first pages if the settings were lost, or left behind on another computer. Whoever has
// completed them has scores, or a setup with a bow of their own.
void recoverSetupComplete() {
    if (sharedSettings::setupComplete.get()) return;
    const auto isPastFirstPages = [] {
        return db().first<int>(R"(
            SELECT 1 FROM equipConfig JOIN bow ON bow.uuid=bowUUID
            WHERE equipConfig.ownerUUID=:me AND langKey IS NULL LIMIT 1)",
                               {{"me", db().currentUserUUID}});
    };
    if (hasScoredShots() || isPastFirstPages()) sharedSettings::setupComplete.set(true);
}

// Corrects totals of early versions, which did not count Xs.
void sumOldEvents() {
    constexpr Key<bool> areOldEventsSummed{"areOldEventsSummed", false};
    if (areOldEventsSummed.get()) return;
    Json withX = Json::array();
    for (const auto& style : load<XLogicScoringStyle>("TRUE"))
        if (style->fetchCanScoreX()) withX.push_back(style->uuid.text());
    const auto events = db().all<Uuid>(R"(
        SELECT DISTINCT event.uuid FROM event JOIN round ON eventUUID=event.uuid
        WHERE round.shotsTaken>0 AND event.xCount IS NULL AND
            scoringStyleUUID IN (SELECT value FROM json_each(:withX)))",
                                       {{"withX", withX}});
    keepDates([&events] { XLogicEvent::recomputeTotals({events.begin(), events.end()}); });
    areOldEventsSummed.set(true);
}

// Corrects events of later versions, which left out the ends that a decided match had to spare. Each device
// does so by itself: the service gets the sum with the next change of an event.
void sumShotsOfOldEvents() {
    constexpr Key<bool> areShotsOfOldEventsSummed{"areShotsOfOldEventsSummed", false};
    if (areShotsOfOldEventsSummed.get()) return;
    Transaction transaction;
    keepDates([] {
        db().run(R"(UPDATE event SET maxShots=shots
                    FROM (SELECT eventUUID, sum(maxShots) AS shots FROM round GROUP BY eventUUID)
                    WHERE uuid=eventUUID AND maxShots<>shots)");
    });
    areShotsOfOldEventsSummed.set(true);
    transaction.commit();
}

}  // namespace

void installModel() {
    for (const Folder in : {Folder::Documents, Folder::Temporary})
        for (const char* name : {gMediaDirectoryPictures, gMediaDirectoryVideos})
            utilsFile::createFolder({name, in});

    databaseOpened.connect(appScope(), repairCurrentUser);
    databaseOpened.connect(appScope(), recoverSetupComplete);
    databaseOpened.connect(appScope(), sumOldEvents);
    databaseOpened.connect(appScope(), sumShotsOfOldEvents);

    tableRules("logEntry") = {.erase = eraseRecord<XLogicLogEntry>};
    tableRules("media") = {
        .store = [](const Json& record) { return XLogicMedia::createOrUpdate(record) != nullptr; },
        .erase = eraseRecord<XLogicMedia>,
        .removeFiles = XLogicMedia::deleteMediaFiles,
        .addFiles = XLogicMedia::prepMediaDAOForSerialization};
}
