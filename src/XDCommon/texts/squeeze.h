#pragma once

#include "platform/Node.h"

// Draws it narrower if it is wider than `limit`, else as it is. Texts are squeezed, never cut.
void squeeze(ui::Node&, double limit);
