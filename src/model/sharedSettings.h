#pragma once

#include "data/settings/Setting.h"
#include "model/SortOrder.h"

// The settings that several modules use. Any other stands beside its screen.
namespace sharedSettings {

inline const Setting<bool> setupComplete{"setupComplete", false};
inline const Setting<SortOrder> endSortOrder{"endSortOrder", SortOrder::Increasing};
inline const Setting<std::optional<Uuid>> lastSelectedRoundUUID{"lastSelectedRoundUUID"};

}  // namespace sharedSettings
