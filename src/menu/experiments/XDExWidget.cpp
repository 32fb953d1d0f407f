/*
 * Gives the developers' pages their two tools: rows with a button and an action, and popups whose
 * content a builder makes to the size it is given.
 */
#include "menu/experiments/XDExWidget.h"

#include "XDCommon/rows/XDLaunchPoint.h"
#include "app/Navigation.h"
#include "data/XLogicDatabase.h"

void XDExWidget::addLaunchPoint(const std::string& description, std::string_view button,
                                std::function<void()> action) {
    appendItem<XDLaunchPoint>({.maxWidth = availableContentWidth(),
                               .description = description,
                               .buttonName = std::string(button),
                               .releaseAction = std::move(action)})
        ->name = description;
}

void XDExWidget::open(const std::string& title, Content page) {
    // Opened in the scope of this page, not of the whole app, and shown for the current user.
    nav().popup<XDBlockingPopup>(
        scope_,
        {.padding = 8, .title = title, .userUUID = db().currentUserUUID, .contentBuilder = std::move(page)});
}
