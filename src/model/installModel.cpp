#include "model/installModel.h"

#include "base/edition.h"
#include "data/sync/TableRules.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/journal/XLogicMedia.h"

namespace {

template <class T>
bool eraseRecord(const Uuid& uuid) {
    const auto record = fetch<T>(uuid);
    if (record) record->erase();
    return record != nullptr;
}

}  // namespace

void installModel() {
    for (const Folder in : {Folder::Documents, Folder::Temporary})
        for (const char* name : {gMediaDirectoryPictures, gMediaDirectoryVideos})
            utilsFile::createFolder({name, in});

    tableRules("logEntry") = {.erase = eraseRecord<XLogicLogEntry>};
    tableRules("media") = {
        .store = [](const Json& record) { return XLogicMedia::createOrUpdate(record) != nullptr; },
        .erase = eraseRecord<XLogicMedia>,
        .removeFiles = XLogicMedia::deleteMediaFiles,
        .addFiles = XLogicMedia::prepMediaDAOForSerialization};
}
