#pragma once

#include <functional>

#include "base/Uuid.h"
#include "base/basics.h"

class BrowserCard;

// What a browser passes to the cards of rounds, end-sets and ends.
struct RoundCardHost {
    Required<Uuid> currentArcherUUID;
    Required<std::function<void(BrowserCard&, const Uuid& endSet)>> onDispatchToEndSetCallback;
    std::function<void(const Uuid&)> deleteRoundCallback{}, deleteEndCallback{};  // none: no such button
};
