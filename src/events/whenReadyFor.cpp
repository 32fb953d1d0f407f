#include "events/whenReadyFor.h"

#include "equipment/animals/utilsAnimalImages.h"

void events::whenReadyFor(XEnumCategoryType category, Scope& owner, std::function<void()> begin) {
    if (category == XEnumCategoryType::THREE_D)
        utilsAnimalImages::loadIfNecessary(owner, std::move(begin));
    else
        begin();
}
