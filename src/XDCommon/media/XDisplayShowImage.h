#pragma once

#include "XDCommon/media/PictureView.h"
#include "base/Uuid.h"

// Enlarges a profile picture: in a black frame on a white veil.
class XDisplayShowImage final : public toolkit::PictureView {
public:
    struct Options {
        std::optional<Uuid> mediaUUID{};  // none: the placeholder of a user
        double width = 150, height = 150;
    };
    explicit XDisplayShowImage(const Options&);
};
