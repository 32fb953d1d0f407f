#pragma once

#include "XDCommon/texts/XDText.h"

namespace rounds {

// The name of a round. One that could not be read if it were squeezed into one line takes several.
Ptr<XDText> nameWithin(double width, XDText::Options);

}  // namespace rounds
