#pragma once

#include <string>
#include <vector>

// Paints the images whose names begin with "faces/", "animals/" and "facePlotting/". The last are marks of
// shots and groups, white where they take a tint.
namespace facePictures {
void install();                    // from now on `ui::image` knows their names
std::vector<std::string> marks();  // the names of all that are not faces or animals
}  // namespace facePictures
