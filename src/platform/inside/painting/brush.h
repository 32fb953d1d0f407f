#pragma once

#include <QBrush>
#include <QImage>

#include "platform/Paint.h"
#include "platform/geometry.h"

namespace ui {

QColor color(const Rgba&);
bool isClear(const Paint&);  // paints nothing
QImage clearImage(QSize);
QImage rawImage(QSize, QImage::Format);          // with random pixels; a format of 32 bits a pixel
QBrush brush(const Paint&, const Rect& object);  // gradients and checks reach over the object

}  // namespace ui
