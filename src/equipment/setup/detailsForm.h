#pragma once

#include "XDCommon/XD.h"
#include "app/routes/equipment.h"

namespace equipment {

Ptr<XD> detailsForm(const route::SceneSetupDetails&, double width);  // for a scene or a pop-up

}
