/*
 * Plays the video given last, or shows it as a still picture on the simulator. `setMedia` stops
 * the old one and starts the new one after a short wait, unless `suspendVideoPlay` was called.
 * `resumeVideoPlay` lifts that and opens the remembered media at once.
 */
#include "XDCommon/media/XDPlayerVideo.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayers.h"
#include "app/phone.h"
#include "base/Notices.h"
#include "model/journal/XLogicMedia.h"
#include "platform/widgets.h"

XDPlayerVideo::XDPlayerVideo(Options options) : XDPlayer(std::move(options)) {
    playPauseButton_ = std::make_shared<XDLayers>(XDLayers::Options{
        .layers = {{"play", XDButton::getButton("CONTROL_PLAY", [this] { showPlayPause("pause"); })},
                   {"pause", XDButton::getButton("CONTROL_PAUSE", [this] { showPlayPause("play"); })}}});
    playPauseButton_->showLayer("play");
    const auto idle = [](std::string_view name) { return XDButton::getButton(name, [] { refuse(); }); };
    build({idle("CONTROL_TOSTART"), idle("CONTROL_FASTREVERSE"), playPauseButton_,
           idle("CONTROL_FASTFORWARD"), idle("CONTROL_TOEND")});
}

void XDPlayerVideo::showPlayPause(const std::string& layer) {
    playPauseButton_->showLayer(layer);
    refuse();
}

void XDPlayerVideo::setMedia(const Ptr<XLogicMedia>& media) {
    // Kept even while playing is suspended, since `resumeVideoPlay` needs it.
    currentMedia_ = media;
    stopVideo();
    if (gIsSimulator())
        showPicture(*media);
    else if (canPlayVideos_)
        start_ = scope_.after(100, [this] { resume(); });  // those only swiped past are not opened
    showHint();
}

void XDPlayerVideo::suspendVideoPlay() {
    canPlayVideos_ = false;
    stopVideo();
}

void XDPlayerVideo::resumeVideoPlay() {
    canPlayVideos_ = true;
    // May be called before the first `setMedia`, when there is nothing to open.
    if (visible() && currentMedia_) resume();
}

void XDPlayerVideo::stopVideo() {
    scope_.cancel(start_);
    // The simulator's still picture stays up; `showPicture` replaces it.
    if (!gIsSimulator()) removeMediaGroup();
}

void XDPlayerVideo::resume() {
    if (gIsSimulator()) return;
    // `resumeVideoPlay` can get here while the wait from `setMedia` still runs, which would then
    // open the video a second time.
    scope_.cancel(start_);
    const auto video =
        newMediaGroup().add(ui::video({.size = mediaRoom(), .file = currentMedia_->getPath()}));
    video->name = "VIDEO";
    video->play();
}
