/*
 * Makes the square icon of a group from its shape, tinted in its colour or in black while none is
 * chosen. It is made at 0, 0, so the caller has to move it.
 */
#pragma once

#include <string>

#include "app/look/appColors.h"
#include "data/enums.h"
#include "platform/shapes.h"

namespace social {

inline ui::NodeRef groupBadge(XEnumGroupIconType shape, std::optional<XEnumGroupIconColor> color,
                              double size) {
    return ui::image({.file = {iconPath(shape)},
                      .at = {0, 0, ui::TopLeft},
                      .size = ui::Size{size, size},
                      .tint = appColors::getColor(color ? stored(*color) : "BLACK")});
}

}  // namespace social
