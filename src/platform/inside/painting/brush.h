#pragma once

#include <QBrush>
#include <QImage>

#include "platform/Paint.h"
#include "platform/geometry.h"

namespace ui {

QColor color(const Rgba&);
bool isClear(const Paint&);  // paints nothing
QImage clearImage(QSize);
QBrush brush(const Paint&, const Rect& object);  // gradients and checks reach over the object

}  // namespace ui
