/*
 * Lists the developers' pages, one row for each, and opens that list itself as a popup. A tap on a
 * row opens a further popup, whose page is built at that moment and to the size the popup gives
 * it.
 */
#include "menu/experiments/XDExWidgetRoot.h"

#include "app/Navigation.h"
#include "data/XLogicDatabase.h"
#include "menu/experiments/XDExWidgetButtons.h"
#include "menu/experiments/XDExWidgetChangeDatabase.h"
#include "menu/experiments/XDExWidgetNotifications.h"
#include "menu/experiments/XDExWidgetScreens.h"
#include "menu/experiments/XDExWidgetTargetFace.h"
#include "menu/experiments/XDExWidgetTransientMessages.h"

XDExWidgetRoot::XDExWidgetRoot(const Options& options) : XDExWidget(options) {
    // The rows need `this` because openPage puts the new popup into the scope of this list.
    addLaunchPoint("Buttons For Everyone", "BLANK",
                   [this] { openPage<XDExWidgetButtons>("Button Inventory"); });
    addLaunchPoint("Modify DB In Play", "BLANK",
                   [this] { openPage<XDExWidgetChangeDatabase>("DB In Play"); });
    addLaunchPoint("TargetFace 2.0", "SHOOT_ARCHER",
                   [this] { openPage<XDExWidgetTargetFace>("Target Face 2.0"); });
    addLaunchPoint("Transient Messages", "BLANK",
                   [this] { openPage<XDExWidgetTransientMessages>("Transient Messages"); });
    addLaunchPoint("Notifications", "CLOUDRESYNC",
                   [this] { openPage<XDExWidgetNotifications>("Notifications"); });
    addLaunchPoint("Screens Without A Door", "BLANK",
                   [this] { openPage<XDExWidgetScreens>("Hidden Screens"); });
}

// Stands outside the class, so it has no page scope and cannot use the protected XDExWidget::open.
// It takes the scope of the caller and repeats the same popup options; a change to the look of
// these popups has to be made in both places.
void gotoExperiments(Scope& owner) {
    const auto content = [](double width, double height) {
        return std::make_shared<XDExWidgetRoot>(
            XDScrollView::Options{.maxWidth = width, .maxHeight = height});
    };
    nav().popup<XDBlockingPopup>(
        owner,
        {.padding = 8, .title = "Experiments", .userUUID = db().currentUserUUID, .contentBuilder = content});
}
