#pragma once

#include <string>
#include <vector>

// The images of "faces/" and "animals/", and the marks of "facePlotting/", which are white where they take a
// tint.
namespace facePictures {
void install();                    // from now on their names are images
std::vector<std::string> marks();  // the paths of all but the faces
}  // namespace facePictures
