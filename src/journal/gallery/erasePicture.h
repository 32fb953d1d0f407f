#pragma once

#include "base/Uuid.h"

namespace journal {

// Deletes a picture with its files. If it belongs to an end, the event is updated. It may be deleted already.
void erasePicture(const Uuid& media);

}  // namespace journal
