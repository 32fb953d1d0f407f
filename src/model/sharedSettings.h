#pragma once

#include "data/settings/Setting.h"
#include "model/SortOrder.h"

// Settings that several modules use. All others are declared beside the screen that uses them.
namespace sharedSettings {

inline const Setting<bool> setupComplete{"setupComplete", false};
inline const Setting<SortOrder> endSortOrder{"endSortOrder", SortOrder::Increasing};
inline const Setting<std::optional<Uuid>> lastSelectedRoundUUID{"lastSelectedRoundUUID"};

}  // namespace sharedSettings
