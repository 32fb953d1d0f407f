#pragma once

#include "app/routes/equipment.h"
#include "equipment/setup/SetupForm.h"

namespace equipment {

Ptr<SetupForm> detailsForm(const route::SceneSetupDetails&, double width);  // for a scene or a pop-up

}
