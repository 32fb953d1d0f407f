/*
 * Lets an event begin once the animal pictures matter no more: at once if it is not 3D or they are
 * loaded, else through the loader. The two functions differ only in how many of the loader's
 * callbacks lead to `begin`, one or three.
 */
#include "events/whenReadyFor.h"

#include "equipment/animals/utilsAnimalImages.h"

using utilsAnimalImages::loadIfNecessary;

namespace {

bool lacksPictures(XEnumCategoryType category) {
    return category == XEnumCategoryType::THREE_D && !utilsAnimalImages::areAnimalsLoaded();
}

// The load may end while the app is suspended.
std::function<void()> onceOpen(Scope& owner, std::function<void()> begin) {
    // Holds `owner` by reference, so it has to outlive the load; `begin` is kept by value.
    return [&owner, begin = std::move(begin)] { owner.afterOpen(0, begin); };
}

}  // namespace

void events::whenReadyFor(XEnumCategoryType category, Scope& owner, std::function<void()> begin) {
    if (!lacksPictures(category)) return begin();
    loadIfNecessary(owner, onceOpen(owner, std::move(begin)));
}

void events::offerPicturesFor(XEnumCategoryType category, Scope& owner, std::function<void()> begin) {
    if (!lacksPictures(category)) return begin();
    const auto beginAnyway = onceOpen(owner, std::move(begin));
    loadIfNecessary(owner, beginAnyway, beginAnyway, beginAnyway);
}
