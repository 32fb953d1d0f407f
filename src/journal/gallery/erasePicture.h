#pragma once

#include "base/Uuid.h"

namespace journal {

// With its files. If it was the picture of an end, the event learns of it. One that is gone is no error.
void erasePicture(const Uuid& media);

}  // namespace journal
