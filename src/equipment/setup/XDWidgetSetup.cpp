#include "equipment/setup/XDWidgetSetup.h"

#include "app/Navigation.h"
#include "base/edition.h"
#include "base/tr.h"
#include "cloud/screens/XDCloudControls.h"
#include "data/sync/utilsCloudState.h"
#include "display/popups/XDBlockingPopup.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "equipment/setup/detailsForm.h"
#include "model/people/XLogicUser.h"

namespace {

using Operation = route::SetupOperation;

struct SetupRow {
    const char *descriptionKey, *button;
    Operation operation;
    const char* titleKey;  // of its pop-up
    std::optional<Edition> onlyIn;
    bool showsUser;
};
// clang-format off
constexpr SetupRow setupRows[] = {
    {"sceneSetupMenuArcherDetails",   "ARCHER",      Operation::Archer,      "archer",      Edition::Archer, true},
    {"sceneSetupMenuArcherDetails",   "COACH",       Operation::Coach,       "coach",       Edition::Coach,  true},
    {"sceneSetupMenuPrefDescription", "PREFERENCES", Operation::Preferences, "preferences", {},              false},
};
// clang-format on

}  // namespace

XDWidgetSetup::XDWidgetSetup(const Route& route, ui::Size room) : currentUserUUID_(*route.currentUserUUID) {
    const auto column = appendItem<XDLayoutVertical>({.maxWidth = room.w, .yItemGap = 12}, {.y = 20});
    for (const SetupRow& row : setupRows) {
        if (row.onlyIn.value_or(edition()) != edition()) continue;
        const auto line = row.showsUser ? std::optional<std::string>("") : std::nullopt;
        const auto launchPoint = column->appendItem<XDisplayLaunchPoint>(
            {.maxWidth = room.w,
             .description = tr(row.descriptionKey),
             .data1Text = line,
             .data2Text = line,
             .buttonName = row.button,
             .releaseAction = [this, &row] { handleUpdateOperation(row.operation, tr(row.titleKey)); }});
        if (row.showsUser) userLaunchpoint_ = launchPoint;
    }
    if (utilsCloudState::getCloudDeviceRole() == utilsCloudState::cloudDeviceRole_Master)
        column->appendItem<XDCloudControls>({.maxWidth = room.w, .disconnected = [this] { updateText(); }});
    updateText();
}

void XDWidgetSetup::updateText() {
    const auto user = XLogicUser::fetchUser(currentUserUUID_);
    userLaunchpoint_->setData1Text(user->getDisplayString());
    userLaunchpoint_->setData2Text(user->skillLevel ? getDisplayString(*user->skillLevel) : "");
}

void XDWidgetSetup::handleUpdateOperation(route::SetupOperation operation, const std::string& title) {
    const route::SceneSetupDetails details{.userUUID = currentUserUUID_,
                                           .operation = operation,
                                           .showDob = gCloudEnabled,
                                           .showPhone = gCloudEnabled,
                                           .showPicture = true};
    const auto form = [details](double width, double) { return equipment::detailsForm(details, width); };
    nav().popup<XDBlockingPopup>(scope_, {.padding = 8,
                                          .title = title,
                                          .userUUID = currentUserUUID_,
                                          .contentBuilder = form,
                                          .exitCallback = [this] { updateText(); }});
}
