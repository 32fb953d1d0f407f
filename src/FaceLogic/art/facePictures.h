#pragma once

#include <string>
#include <vector>

// Paints the images "faces/…", "animals/…" and "facePlotting/…". The last are marks of shots and groups,
// white where they take a tint.
namespace facePictures {
void install();                    // makes them known to `ui::image`
std::vector<std::string> marks();  // the names in "facePlotting/"
}  // namespace facePictures
