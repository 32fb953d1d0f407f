#pragma once

#include <QImage>
#include <memory>

#include "platform/shapes.h"

namespace ui {

// What an image file shows, or what is painted in its place.
class Picture {
public:
    static std::shared_ptr<const Picture> of(const File&);  // nullptr: missing or damaged, which is logged

    virtual Size size() const = 0;                       // in units: the pixels of the plain file
    virtual QImage at(int width, int height) const = 0;  // in pixels
    virtual ~Picture() = default;
};

}  // namespace ui
