#pragma once

#include "XDCommon/media/XDPlayer.h"

class XDLayers;

// Plays a video from its start as soon as it is shown. The simulator shows its icon instead. The buttons to
// pause and wind do not work yet, and refuse with a sound.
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
