#pragma once

#include "XDCommon/popups/XDBlocking.h"

// Plays a video of the video service in the web pop-up, or outside the app if there is none.
class XDBlockingYouTube final : public XDBlocking {
public:
    struct Options {
        XDBlocking::Options blocking{};
        Required<std::string> videoId;
    };
    explicit XDBlockingYouTube(const Options&);

    void playYoutubeVideo(const std::string& videoId);     // throws unless it is letters, digits, "-" and "_"
    static bool leadsOutside(const std::string& address);  // it is none of the player's own

private:
    void removed() override;
};
