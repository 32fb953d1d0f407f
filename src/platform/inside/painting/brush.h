#pragma once

#include <QBrush>

#include "platform/Paint.h"
#include "platform/geometry.h"

namespace ui {

QColor color(const Rgba&);
bool isClear(const Paint&);                      // paints nothing
QBrush brush(const Paint&, const Rect& object);  // gradients and checks reach over the object

}  // namespace ui
