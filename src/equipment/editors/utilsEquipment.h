#pragma once

#include <functional>
#include <string>

#include "base/Scope.h"
#include "data/journalKinds.h"
#include "equipment/editors/Gear.h"

// Actions on a bow, a quiver or a setup, for the panel and the cards. `changed` is called after a change.
namespace utilsEquipment {

using Changed = std::function<void()>;

void handleEditName(Scope& owner, const equipment::Gear&, const std::string& title, Changed);
void handleCamera(Scope& owner, const equipment::Gear&, Changed);
void handleJournal(Scope& owner, const equipment::Gear&, Changed);
void handleJournal2(Scope& owner, std::vector<JournalKind> creatableTypes, RecordTypeToUUIDMap,
                    const std::string& subtitle, Changed);

}  // namespace utilsEquipment
