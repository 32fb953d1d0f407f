/*
 * Passes its options on to the base launch point field by field and adds the three measures that
 * give the rows of this family their indents.
 */
#include "display/rows/XDisplayLaunchPoint.h"

#include "platform/screen.h"

// A missing `maxWidth` is replaced here by the width that the screen has at construction. A width
// of 0 counts as given and is passed on as it is.
XDisplayLaunchPoint::XDisplayLaunchPoint(const Options& options)
    : XDLaunchPoint({.box = options.box,
                     .maxWidth = options.maxWidth.value_or(ui::screen().width),
                     .description = options.description,
                     .data1Text = options.data1Text,
                     .data2Text = options.data2Text,
                     .buttonName = options.buttonName,
                     .releaseAction = options.releaseAction,
                     .textClickable = options.textClickable,
                     .showLock = options.showLock,
                     .buttonSize = options.buttonSize,
                     .buttonColor = options.buttonColor,
                     .buttonImage = options.buttonImage,
                     .number = options.number,
                     .descriptionFontSize = options.descriptionFontSize,
                     .data2FontSize = options.data2FontSize,
                     .text2FontName = options.text2FontName},
                    {.dot = 5, .heading = 10, .text = 16}) {}
