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
    // Called with the new round, after the scoring screen has opened or refused it.
    Required<std::function<void(const XLogicRound&)>> made;
};

// Lets the archer choose a favourite, and starts a round of it.
void startFavorite(Scope&, const FavoriteStart&);

}  // namespace events
