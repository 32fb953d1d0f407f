#pragma once

#include "XDCommon/XD.h"
#include "base/Uuid.h"

// The thumbnail of a picture that may have to come from the cloud first. Until then its plate is black.
class CloudThumbnail final : public XD {
public:
    struct Options {
        Required<Uuid> media;
        double side = 50;
        ui::Size measures{};  // of the picture; none: its file tells
    };
    explicit CloudThumbnail(const Options&);
};
