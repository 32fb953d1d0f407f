#pragma once

#include "base/json.h"

class XLogicRound;

// The round with its end-sets, ends and shots, in the form in which the service sends rounds. An end counts
// as complete when its arrows are shot, even if the archer has not left it yet.
Json serverRecordOf(const XLogicRound&);
