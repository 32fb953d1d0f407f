#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/basics.h"
#include "data/journalKinds.h"

namespace route {

struct XDJournal {  // a panel
    static constexpr std::string_view name = "XDJournal";
    Required<Uuid> ownerUUID;
    std::vector<JournalKind> creatableTypes{};                 // empty: nothing can be added
    std::optional<RecordTypeToUUIDMap> recordTypeToUUIDMap{};  // none: the owner's entries, with a filter
    std::string addButtonTitle{};                              // empty: the usual one

    static XDJournal notesOnArcher(const Uuid& archer, const Uuid& writer) {
        return {.ownerUUID = writer,
                .creatableTypes = journalKindsOf(fetchArcherEnums()),
                .recordTypeToUUIDMap = RecordTypeToUUIDMap{{XEnumLogEntryType::ARCHER, {archer}}}};
    }
};

struct SceneMedia {
    static constexpr std::string_view name = "sceneMedia";
    Required<Uuid> archerUUID;
};

struct XDWidgetEndSetMedia {  // a panel
    static constexpr std::string_view name = "XDWidgetEndSetMedia";
    Required<Uuid> setEnd, archerUUID;
};

}  // namespace route
