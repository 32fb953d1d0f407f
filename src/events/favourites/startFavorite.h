#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"

class XLogicRound;

namespace events {

struct FavoriteStart {
    Required<Uuid> archer;
    std::optional<Uuid> event{};  // none: a new one
    Required<std::function<void(const XLogicRound&)>>
        made;  // and its scoring screen is open, unless that refused it
};

// The archer chooses one of the favourites, and shoots.
void startFavorite(Scope&, const FavoriteStart&);

}  // namespace events
