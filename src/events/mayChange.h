#pragma once

#include "model/scoring/ScoredRecord.h"

namespace events {

// False for a deleted record, and for a locked one, where a toast tells the reason.
bool mayChange(const Ptr<ScoredRecord>&);

}  // namespace events
