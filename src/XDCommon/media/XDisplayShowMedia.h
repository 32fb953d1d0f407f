#pragma once

#include "XDCommon/media/PictureView.h"

class XLogicMedia;

// The picture of a record on a dark veil, at its own size or as large as the screen allows.
class XDisplayShowMedia final : public toolkit::PictureView {
public:
    struct Options {
        Required<Ptr<XLogicMedia>> media;
        std::function<void()> onDismiss{};  // when it begins to close
    };
    explicit XDisplayShowMedia(const Options&);

    void doGoBack() override;  // closes it without a fade
};
