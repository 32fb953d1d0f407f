#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/storage/files.h"

class XLogicAnimal;

// The pictures of 3D targets. Makers' photos come in a pack from the server; what it lacks is drawn by us.
namespace utilsAnimalImages {

// True too while the address of the pack is not set.
bool areAnimalsLoaded();

// Whatever begins something 3D goes on in `successCallback`: at once if the pack is there, else when the
// archer has agreed to load it and it has arrived whole.
void loadIfNecessary(Scope& owner, std::function<void()> successCallback,
                     std::function<void()> dontLoadCallback = {}, std::function<void()> failCallback = {});

enum class Image { Picture, Icon, ScoreOverlay };
File fileOf(const XLogicAnimal&, Image);
File unknownIcon();  // of a station that has no animal yet

}  // namespace utilsAnimalImages
