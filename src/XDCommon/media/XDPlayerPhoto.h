/*
 * Shows each picture with the full-screen hint over it, and adds no buttons of its own.
 */
#pragma once

#include "XDCommon/media/XDPlayer.h"

class XDPlayerPhoto final : public XDPlayer {
public:
    explicit XDPlayerPhoto(Options options) : XDPlayer(std::move(options)) { build(); }

    void setMedia(const Ptr<XLogicMedia>& media) override {
        showPicture(*media);
        showHint();
    }
};
