/*
 * Offers a row that syncs with the cloud first and then pushes local changes, whether or not the
 * sync brought any.
 */
#include "menu/experiments/XDExWidgetNotifications.h"

#include "cloud/UtilsCloud.h"

XDExWidgetNotifications::XDExWidgetNotifications(const Options& options) : XDExWidget(options) {
    addLaunchPoint("Force Sync", "CLOUDRESYNC", [] {
        const auto push = [] { cloudClient().pushChangesToCloud(); };
        cloudClient().syncMirrorWithCloud({.changes = push, .noChanges = push});
    });
}
