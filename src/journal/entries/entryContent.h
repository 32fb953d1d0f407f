#pragma once

#include "display/cards/CardContent.h"

class XLogicLogEntry;

namespace journal {

// What the card of an entry shows. `card` owns the view that a tap on the picture opens.
CardContent contentOf(const XLogicLogEntry&, Scope& card);

}  // namespace journal
