#pragma once

#include <QString>

#include "platform/sys.h"

namespace sys {

// The chosen file as it is, with its orientation tag; but only a whole picture of a size that can be handled.
Pick copyPicture(const QString& path, const File& to);

}  // namespace sys
