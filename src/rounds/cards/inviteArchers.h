#pragma once

#include "base/Uuid.h"
#include "base/basics.h"
#include "platform/ReleaseAction.h"

class XLogicRound;

// An action that lets the owner of the round's match invite friends. Empty for everybody else.
ReleaseAction inviteArchersTo(const Ptr<XLogicRound>&, const Uuid& currentArcher);
