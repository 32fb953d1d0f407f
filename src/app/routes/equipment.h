#pragma once

#include <string_view>

#include "base/Uuid.h"
#include "base/basics.h"

namespace route {

struct XDWidgetEquipment {  // a panel
    static constexpr std::string_view name = "XDWidgetEquipment";
    Required<Uuid> archerUUID;
};

}  // namespace route
