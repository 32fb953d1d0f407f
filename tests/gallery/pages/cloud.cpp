/*
 * Pictures the badge of the cloud's status in one state after another, by calling its methods
 * directly rather than waiting for a real connection to change.
 */
#include "cloud/XDisplayCloudStatus.h"
#include "gallery/Sheet.h"

namespace {

const Page badge(
    "cloudStatus",
    [](Sheet& sheet) {
        const auto badge = std::make_unique<XDisplayCloudStatus>();
        const auto snap = [&](const char* step) {
            sheet.settle();
            sheet.snap(step);
        };
        snap("starting");
        badge->showNetworkUnavailable();
        snap("unavailable");
        badge->showNetworkAvailable();
        badge->setDisconnectedVisibility(true);
        snap("disconnected");
        badge->setDisconnectedVisibility(false);
        badge->setUploadRecordCount(1204);
        badge->setDownloadRecordCount(318);
        snap("connected");
        badge->animateUploadArrow();
        // Doesn't settle first, unlike the steps before: the arrow is to be caught 100 ms into its
        // movement.
        sheet.advance(100);
        sheet.snap("uploading");
    },
    480, allServices);

}  // namespace
