#include "model/installModel.h"

#include <span>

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

// What lies beneath an event and beneath a round type, with the column that names the row above.
struct Level {
    const char *table, *above;
};
constexpr Level scores[] = {{"round", "eventUUID"},
                            {"endSet", "roundUUID"},
                            {"end", "setUUID"},
                            {"shot", "endUUID"},
                            {"shotMetric", "shotUUID"}};
constexpr Level roundParts[] = {
    {"roundSet", "roundTypeUUID"}, {"roundEnd", "roundSetUUID"}, {"roundArrow", "roundEndUUID"}};

std::string topAbove(std::span<const Level> levels) {  // the row :uuid of the last of them
    std::string uuid = ":uuid";
    for (auto level = levels.rbegin(); level != levels.rend(); ++level)
        uuid = "(SELECT " + quotedName(level->above) + " FROM " + quotedName(level->table) +
               " WHERE uuid=" + uuid + ")";
    return uuid;
}

void tellWhoHoldsWhat() {
    for (std::size_t depth = 1; depth <= std::size(scores); ++depth)
        tableRules(scores[depth - 1].table).heldBy = {
            {"event", "SELECT " + topAbove(std::span(scores).first(depth))}};

    const std::string eventsOf = "SELECT eventUUID FROM round WHERE roundTypeUUID=";
    tableRules("roundType").heldBy = {{"event", eventsOf + ":uuid"}};
    for (std::size_t depth = 1; depth <= std::size(roundParts); ++depth) {
        const std::string roundType = topAbove(std::span(roundParts).first(depth));
        tableRules(roundParts[depth - 1].table).heldBy = {{"roundType", "SELECT " + roundType},
                                                          {"event", eventsOf + roundType}};
    }
    tableRules("arrow").heldBy = {{"quiver", "SELECT quiverUUID FROM arrow WHERE uuid=:uuid"}};
}

}  // namespace

void installModel() {
    for (const Folder in : {Folder::Documents, Folder::Temporary})
        for (const char* name : {gMediaDirectoryPictures, gMediaDirectoryVideos})
            utilsFile::createFolder({name, in});

    tellWhoHoldsWhat();

    tableRules("logEntry") = {.erase = eraseRecord<XLogicLogEntry>};
    tableRules("media") = {
        .store = [](const Json& record) { return XLogicMedia::createOrUpdate(record) != nullptr; },
        .erase = eraseRecord<XLogicMedia>,
        .removeFiles = XLogicMedia::deleteMediaFiles,
        .addFiles = XLogicMedia::prepMediaDAOForSerialization};
}
