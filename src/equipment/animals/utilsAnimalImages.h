#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/storage/files.h"

class XLogicAnimal;

// The pictures of 3D targets. Photos come as a pack from a server; the app draws those that are missing.
namespace utilsAnimalImages {

// Also true if this build has no address for the pack.
bool areAnimalsLoaded();

// To be called before 3D targets are shown. `successCallback` runs at once if the pack is there, or else when
// the archer has agreed to load it and it is complete.
void loadIfNecessary(Scope& owner, std::function<void()> successCallback,
                     std::function<void()> dontLoadCallback = {}, std::function<void()> failCallback = {});

enum class Image { Picture, Icon, ScoreOverlay };
File fileOf(const XLogicAnimal&, Image);
File unknownIcon();  // for a station without an animal

}  // namespace utilsAnimalImages
