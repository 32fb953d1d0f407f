#pragma once

#include "model/scoring/ScoredRecord.h"

namespace events {

bool mayChange(const Ptr<ScoredRecord>&);  // else the archer has heard why not, unless it is gone

}  // namespace events
