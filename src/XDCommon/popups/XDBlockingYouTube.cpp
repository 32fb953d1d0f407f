/*
 * Writes a small page with an embedded player to a temporary file and opens it in the web pop-up.
 * If that cannot open, the video's address goes to the system and this pop-up closes. Links that
 * lead away from the player are also opened outside. The web pop-up is closed when this one is
 * removed.
 */
#include "XDCommon/popups/XDBlockingYouTube.h"

#include "base/Error.h"
#include "base/Notices.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "platform/screen.h"
#include "platform/sys.h"

namespace {

constexpr char idCharacters[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";

// %1: the width of the page, %2: the side of the player, %3: its address.
constexpr char page[] = R"(<!DOCTYPE html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=%1, initial-scale=1.0, maximum-scale=1.0, user-scalable=no">
<style>
html { text-size-adjust: none; }
body { font: 300 1.1em sans-serif; text-align: center; }
h1 { font-size: 1.25em; }
p { font-size: 0.9em; }
</style>
</head>
<body><iframe width="%2" height="%2" src="%3" style="border: 0" allowfullscreen></iframe></body>
</html>
)";

std::string serviceAddress() {
    return "https://" + buildSettings().videoHost + '/';
}

// Replaces the caller's alpha, whatever it was.
XDBlocking::Options darker(XDBlocking::Options options) {
    options.alpha = .8;
    return options;
}

}  // namespace

XDBlockingYouTube::XDBlockingYouTube(const Options& options) : XDBlocking(darker(options.blocking)) {
    addBottomButton(tr("cancel"), "BUTTON_BGCOLOR_RED", [this] { exit(); });
    playYoutubeVideo(options.videoId);
}

void XDBlockingYouTube::playYoutubeVideo(const std::string& videoId) {
    // The identifier goes unescaped into the address and the page, so any other character is
    // refused before either is made.
    if (videoId.empty() || videoId.find_first_not_of(idCharacters) != std::string::npos)
        throw Error("No identifier of a video: \"" + videoId + '"');
    if (buildSettings().videoHost.empty()) {
        notices().transientWarning(tr("videoNotAvailable"), 2000, true);
        // The constructor calls this method, and `exit` needs `shared_from_this`, which does not
        // work until the object has an owner. The closing therefore waits for the timer.
        scope_.after(0, [this] { exit(); });
        return;
    }
    const std::string address = serviceAddress() + "embed/" + videoId + "?html5=1&rel=0";
    // At 320 units and 2 pixels per unit the page is 600 pixels wide and the player 580.
    const int pixels = int((ui::screen().width - 20) * ui::screen().pixelsPerUnit);
    const File file{"story.html", Folder::Temporary};
    utilsFile::overwriteFile(file, fillMarkers(page, {pixels, pixels - 20, address}));

    const auto onRequest = [](const std::string& asked) {
        if (leadsOutside(asked)) sys::openOutside(asked);
        return true;
    };
    if (sys::openWeb({file, onRequest})) return;
    sys::openOutside(address);
    scope_.after(0, [this] { exit(); });
}

bool XDBlockingYouTube::leadsOutside(const std::string& address) {
    // Only web and mail addresses can lead outside. Others, such as that of the local page, do not
    // count.
    return !address.starts_with(serviceAddress()) &&
           (address.starts_with("http:") || address.starts_with("https:") || address.starts_with("mailto:"));
}

void XDBlockingYouTube::removed() {
    sys::closeWeb();
}
