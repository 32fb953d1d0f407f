#pragma once

#include "base/Uuid.h"

namespace journal {

// Deletes a picture with its files, and updates the event of its end. It may be deleted already.
void erasePicture(const Uuid& media);

}  // namespace journal
