/*
 * Scales a name to fit one line, but wraps it when that would shrink it below the factor
 * narrowestText.
 */
#include "rounds/choice/nameWithin.h"

#include "XDCommon/texts/oneLine.h"

Ptr<XDText> rounds::nameWithin(double width, XDText::Options name) {
    name.text = oneLine(name.text);
    if (XDText(name).measure().w * narrowestText > width)
        name.width = width;
    else
        name.scalingToWidthX = width;
    return std::make_shared<XDText>(name);
}
