/*
 * Checks the cloud badge on its own, without a client or a service. The tests set the network, the
 * device state and the record counts, let a frame pass, and then look at the marks, the counter
 * text and the toasts.
 */
#include "cloud/XDisplayCloudStatus.h"

#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/signals.h"
#include "data/sync/utilsCloudState.h"
#include "support/OnScreen.h"

namespace {

struct CloudStatusBadge : testing::Test, OnScreen {
    // The visible marks on the cloud.
    std::vector<std::string> marks() {
        nextFrame();
        std::vector<std::string> seen;
        // Listed alphabetically, which is the order that the expectations below rely on.
        for (const char* name : {"DISCONNECTED", "DOWNLOADS", "UNAVAILABLE", "UPLOADS"})
            if (shows("#" + std::string(name))) seen.push_back(name);
        return seen;
    }
    XDisplayCloudStatus badge;
};

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(CloudStatusBadge, EachSituationHasItsMarks) {
    EXPECT_THAT(marks(), IsEmpty());

    badge.showNetworkAvailable();
    badge.setDisconnectedVisibility(true);
    EXPECT_THAT(marks(), ElementsAre("DISCONNECTED"));

    // Nothing is called on the badge here: the change of the device state alone replaces the mark,
    // although the disconnected mark is still switched on.
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    EXPECT_THAT(marks(), ElementsAre("DOWNLOADS", "UPLOADS"));

    badge.showNetworkUnavailable();
    badge.setDisconnectedVisibility(false);
    EXPECT_THAT(marks(), ElementsAre("UNAVAILABLE"))
        << "a connected device without a network exchanges nothing";

    badge.stop();
    EXPECT_THAT(marks(), IsEmpty());
}

TEST_F(CloudStatusBadge, TellsWhatWaits) {
    badge.showNetworkAvailable();
    uploadsWaiting(3);
    nextFrame();
    EXPECT_TRUE(shows("3-0"));
    badge.setDownloadRecordCount(12);
    nextFrame();
    EXPECT_TRUE(shows("3-12"));
    // A count that is not known is shown as 0.
    badge.setUploadRecordCount({});
    nextFrame();
    EXPECT_TRUE(shows("0-12"));
}

TEST_F(CloudStatusBadge, ATapSaysWhatItMeansAndASecondOneActs) {
    int acted = 0;
    badge.setDoubleTapAction([&] { ++acted; });
    nextFrame();
    tap("#CLOUD");
    advance(20);
    EXPECT_EQ(where().toast, "") << "nothing is known yet";

    badge.showNetworkUnavailable();
    // Enough time that the next taps do not pair with the earlier one.
    advance(1000);
    tap("#CLOUD", 2);
    advance(20);
    EXPECT_EQ(where().toast, tr("xdCloudStatus_serverUnavailable"));
    // The double tap both explains the state and acts, and it acts once.
    EXPECT_EQ(acted, 1);
    EXPECT_EQ(gotThrough, 0);

    badge.showNetworkAvailable();
    badge.setDisconnectedVisibility(true);
    utilsCloudState::setCloudDeviceState(utilsCloudState::cloudDeviceState_Authoring);
    advance(3000);
    tap("#CLOUD");
    advance(20);
    EXPECT_EQ(where().toast, tr("xdCloudStatus_serverAvailable")) << "it has joined an account meanwhile";
}

}  // namespace
