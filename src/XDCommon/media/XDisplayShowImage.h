#pragma once

#include "XDCommon/media/PictureView.h"
#include "base/Uuid.h"

// Shows a profile picture large, in a black frame on a white veil.
class XDisplayShowImage final : public toolkit::PictureView {
public:
    struct Options {
        std::optional<Uuid> mediaUUID{};  // none: the placeholder shows
        double width = 150, height = 150;
    };
    explicit XDisplayShowImage(const Options&);
};
