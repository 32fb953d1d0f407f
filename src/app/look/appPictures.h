#pragma once

#include <string>
#include <vector>

// Paper, title, splash, plates and icons are painted rather than read from files: sharp on every screen, and
// made to its shape. Icons are in ink; plates, group shapes, the list marker and the cloud's state are white,
// and take a tint.
namespace appPictures {
void install();                    // from now on their names are images, and paper surrounds the screen
std::vector<std::string> paths();  // all but the endless "numbers/number1.png" and on
}  // namespace appPictures
