#pragma once

#include "XDCommon/media/XDPlayer.h"

class XDLayers;

// A video plays from its start as soon as it is shown; the simulator shows its icon. The transport buttons
// have no hold on it yet, and say so by their sound.
class XDPlayerVideo final : public XDPlayer {
public:
    explicit XDPlayerVideo(Options);

    void setMedia(const Ptr<XLogicMedia>&) override;
    void suspendVideoPlay();
    void resumeVideoPlay();

private:
    void showPlayPause(const std::string& layer);
    void stopVideo();
    void resume();

    Ptr<XLogicMedia> currentMedia_;
    Ptr<XDLayers> playPauseButton_;
    bool canPlayVideos_ = true;
    Timer start_{};
};
