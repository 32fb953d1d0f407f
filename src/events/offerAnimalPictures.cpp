/*
 * Begins at once unless a 3D event lacks its animal pictures. Otherwise the loader gets the same
 * function for its three callbacks, so each of them leads to `begin`.
 */
#include "events/offerAnimalPictures.h"

#include "equipment/animals/utilsAnimalImages.h"

void events::offerAnimalPictures(XEnumCategoryType category, Scope& owner, std::function<void()> begin) {
    if (category != XEnumCategoryType::THREE_D || utilsAnimalImages::areAnimalsLoaded()) return begin();
    // The download may end while the app is suspended.
    const auto onceOpen = [&owner, begin = std::move(begin)] { owner.afterOpen(0, begin); };
    utilsAnimalImages::loadIfNecessary(owner, onceOpen, onceOpen, onceOpen);
}
