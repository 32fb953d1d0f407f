#pragma once

#include "XDCommon/texts/XDText.h"

namespace rounds {

// The name of a round. It takes several lines if it could not be read on one.
Ptr<XDText> nameWithin(double width, XDText::Options);

}  // namespace rounds
