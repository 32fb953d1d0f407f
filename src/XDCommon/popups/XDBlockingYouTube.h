#pragma once

#include "XDCommon/popups/XDBlocking.h"

// Plays a video of the video service in the web pop-up; on a device without one, outside the app.
class XDBlockingYouTube final : public XDBlocking {
public:
    struct Options {
        XDBlocking::Options blocking{};
        Required<std::string> videoId;
    };
    explicit XDBlockingYouTube(const Options&);

    void playYoutubeVideo(const std::string& videoId);     // letters, digits, "-" and "_"; else an error
    static bool leadsOutside(const std::string& address);  // of those that the player asks for

private:
    void removed() override;
};
