#pragma once

#include "XDCommon/XD.h"
#include "app/routes/equipment.h"

namespace equipment {

// The form of an operation, for a scene or a pop-up.
Ptr<XD> detailsForm(const route::SceneSetupDetails&, ui::Size room);

}  // namespace equipment
