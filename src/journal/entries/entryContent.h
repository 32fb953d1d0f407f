#pragma once

#include "display/cards/CardContent.h"

class XLogicLogEntry;

namespace journal {

// What the card of an entry says. `card` owns the view that a tap on its picture opens.
CardContent contentOf(const XLogicLogEntry&, Scope& card);

}  // namespace journal
