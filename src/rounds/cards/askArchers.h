#pragma once

#include "base/Uuid.h"
#include "base/basics.h"
#include "platform/ReleaseAction.h"

class XLogicRound;

// Opens the friends whom the owner of a round's match can invite. Nobody else gets an action.
ReleaseAction askArchersTo(const Ptr<XLogicRound>&, const Uuid& currentArcher);
