#pragma once

#include <QString>

#include "platform/sys.h"

namespace sys {

// Copies the file as it is, with its orientation tag, if it is a whole picture of a size that can be handled.
Pick copyPicture(const QString& path, const File& to);

}  // namespace sys
