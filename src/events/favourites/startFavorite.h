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
    // Comes when the scoring screen is open; or it has refused the round, and the archer is still here.
    Required<std::function<void(const XLogicRound&)>> made;
};

// The archer chooses one of the favourites, and shoots.
void startFavorite(Scope&, const FavoriteStart&);

}  // namespace events
