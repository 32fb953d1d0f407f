#include "model/installModel.h"

#include "base/edition.h"
#include "data/queries.h"
#include "data/signals.h"
#include "data/sync/TableRules.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/journal/XLogicMedia.h"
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

// Settings can be lost alone, or stay behind when the scores move to another computer.
void takeScoresForSetUp() {
    if (!sharedSettings::setupComplete.get() && hasScoredShots()) sharedSettings::setupComplete.set(true);
}

}  // namespace

void installModel() {
    for (const Folder in : {Folder::Documents, Folder::Temporary})
        for (const char* name : {gMediaDirectoryPictures, gMediaDirectoryVideos})
            utilsFile::createFolder({name, in});

    databaseOpened.connect(appScope(), mendCurrentUser);
    databaseOpened.connect(appScope(), takeScoresForSetUp);

    tableRules("logEntry") = {.erase = eraseRecord<XLogicLogEntry>};
    tableRules("media") = {
        .store = [](const Json& record) { return XLogicMedia::createOrUpdate(record) != nullptr; },
        .erase = eraseRecord<XLogicMedia>,
        .removeFiles = XLogicMedia::deleteMediaFiles,
        .addFiles = XLogicMedia::prepMediaDAOForSerialization};
}
