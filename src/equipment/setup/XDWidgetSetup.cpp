/*
 * Offers the forms for the user's details, preferences and backup, depending on the edition and
 * the state of the cloud. The constructor goes through a constant table and adds the rows whose
 * test passes, then the cloud controls if there is an account. Pressing a row opens its form in a
 * pop-up; when that closes, updateText shows the user's name and skill again.
 */
#include "equipment/setup/XDWidgetSetup.h"

#include "app/Navigation.h"
#include "base/edition.h"
#include "base/tr.h"
#include "cloud/screens/XDCloudControls.h"
#include "data/XLogicDatabase.h"
#include "data/sync/utilsCloudState.h"
#include "display/popups/XDBlockingPopup.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "equipment/setup/detailsForm.h"
#include "model/people/XLogicUser.h"
#include "sharing/backup/UtilsDropbox.h"

namespace {

using Operation = route::SetupOperation;

bool always() {
    return true;
}
bool isArcher() {
    return edition() == Edition::Archer;
}
bool isCoach() {
    return edition() == Edition::Coach;
}
// The two tests below divide this case by whether Dropbox is set up, so an archer on a
// disconnected device sees exactly one backup row. A coach, or an archer whose device is
// connected, sees none.
bool needsBackup() {  // otherwise the cloud has all data
    return isArcher() && utilsCloudState::isDeviceDisconnected();
}
bool canBackUp() {
    return needsBackup() && UtilsDropbox::isSetUp();
}
bool keepsOwnCopies() {
    return needsBackup() && !UtilsDropbox::isSetUp();
}
// Without a cloud service, an account can only be left, even one that is not fully joined.
bool hasAccount() {
    return utilsCloudState::hasService() ? utilsCloudState::isActiveMaster()
                                         : utilsCloudState::gIsCloudEnabledAccount();
}

// One line of the table. Two rows may share an operation: both backup rows open the Dropbox form,
// under different titles. showsUser marks the row whose texts updateText fills, and at most one
// offered row should have it.
struct SetupRow {
    const char *descriptionKey, *button;
    Operation operation;
    const char* titleKey;  // of the pop-up
    bool (*isOffered)();
    bool showsUser = false;
};
// clang-format off
constexpr SetupRow setupRows[] = {
    {"sceneSetupMenuArcherDetails",   "ARCHER",      Operation::Archer,      "archer",      isArcher, true},
    {"sceneSetupMenuArcherDetails",   "COACH",       Operation::Coach,       "coach",       isCoach,  true},
    {"sceneSetupMenuPrefDescription", "PREFERENCES", Operation::Preferences, "preferences", always},
    {"sceneSetupMenuDropbox1",        "DROPBOX",     Operation::Dropbox,     "dropbox",     canBackUp},
    {"backup_ownCopies",              "EMAIL",       Operation::Dropbox,     "xdSetupDropbox_Title", keepsOwnCopies},
};
// clang-format on

}  // namespace

XDWidgetSetup::XDWidgetSetup(const Route&, ui::Size room) {
    const auto column = appendItem<XDLayoutVertical>({.maxWidth = room.w, .yItemGap = 12}, {.y = 20});
    for (const SetupRow& row : setupRows) {
        // The tests run only while the tab is built, so a later change of edition, cloud or
        // Dropbox state doesn't add or remove rows of an existing tab.
        if (!row.isOffered()) continue;
        // Only the user's row gets data lines, filled later by updateText; the others pass no
        // value for them.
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
    if (hasAccount())
        column->appendItem<XDCloudControls>({.maxWidth = room.w, .disconnected = [this] { updateText(); }});
    // Comes last, because updateText uses userLaunchpoint_, which the loop sets.
    updateText();
}

void XDWidgetSetup::updateText() {
    const auto user = XLogicUser::fetchUser(db().currentUserUUID);
    userLaunchpoint_->setData1Text(user->getDisplayString());
    // The skill level is optional; without one the second line is cleared.
    userLaunchpoint_->setData2Text(user->skillLevel ? getDisplayString(*user->skillLevel) : "");
}

void XDWidgetSetup::handleUpdateOperation(route::SetupOperation operation, const std::string& title) {
    // The user and the cloud's state are read at the press, not when the tab was built. Phone and
    // age are offered only with a cloud service.
    const route::SceneSetupDetails details{.userUUID = db().currentUserUUID,
                                           .operation = operation,
                                           .showDob = utilsCloudState::hasService(),
                                           .showPhone = utilsCloudState::hasService(),
                                           .showPicture = true};
    // The details are copied into the closure, as the local variable ends with this method.
    const auto form = [details](double width, double height) {
        return equipment::detailsForm(details, {width, height});
    };
    nav().popup<XDBlockingPopup>(scope_, {.padding = 8,
                                          .title = title,
                                          .userUUID = db().currentUserUUID,
                                          .contentBuilder = form,
                                          .exitCallback = [this] { updateText(); }});
}
