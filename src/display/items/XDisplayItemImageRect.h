#pragma once

#include "display/XDisplayItemAnchorable.h"

// A picture of a given size. It is centred on the origin until `setAnchor` is called.
class XDisplayItemImageRect : public XDisplayItemAnchorable {
public:
    struct Options {
        Box box{};
        Required<std::string> imagePath;
        Required<double> width, height;
    };
    explicit XDisplayItemImageRect(const Options&);

    void setColor(ui::Paint tint) { image_->fill(tint); }

private:
    ui::NodeRef image_;
};
