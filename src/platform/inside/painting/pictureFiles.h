#pragma once

#include <array>
#include <optional>

#include "base/storage/files.h"

class QImage;
class QSize;
class QString;

// What `Machine` knows of picture files.
namespace ui {

std::optional<std::array<int, 2>> pictureSize(const File&);      // pixels, as shown upright
bool makeIcon(const File& picture, const File& icon, int side);  // fitted on black, as JPEG

QSize uprightSize(const QString& path);  // in pixels, whatever way the photo was taken; empty: no picture

bool saveJpeg(const QImage&, const File&, int quality);  // 0 to 100; replaces the file in one step

}  // namespace ui
