/*
 * Opens a blocking popup in which the current user counts unscored shots for their current
 * equipment setup. A user who cannot be found is an error, a missing setup only a refusal with a
 * message. The popup builds its counter through one callback and saves it through another on exit.
 */
#include "menu/gotoUnscoredShots.h"

#include "app/Navigation.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/signals.h"
#include "display/popups/XDBlockingPopup.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/people/XLogicUser.h"
#include "scoring/XDWidgetUnscoredShots.h"

void gotoUnscoredShots(Scope& owner) {
    const Uuid archer = db().currentUserUUID;
    const auto user = fetch<XLogicUser>(archer);
    if (!user) throw Error("Unable to locate the user with uuid: " + std::string(archer.text()));
    const auto setup = user->fetchCurrentEquipConfig();
    if (!setup) return refuse(tr("selectSetup"));

    const auto counter = [archer, setup = setup->uuid](double width, double height) {
        return std::make_shared<XDWidgetUnscoredShots>(XDWidgetUnscoredShots::Options{
            .currentUserUUID = archer, .setupUUID = setup, .maxWidth = width, .maxHeight = height});
    };
    // The count is saved before shotsTaken() is raised, so that whoever reacts to the signal finds
    // the new shots included.
    const auto saveAndRecount = [](XDBlockingPopup& popup) {
        popup.content<XDWidgetUnscoredShots>().saveNow();
        shotsTaken();
    };
    nav().popup<XDBlockingPopup>(
        owner, {.padding = 8,
                .title = tr("unscoredShotsTaken"),
                .subtitle = tr("labelAndValue", tr("equipmentSetup"), setup->getDisplayString()),
                .userUUID = archer,
                .contentBuilder = counter,
                .exitCallback = saveAndRecount,
                .dontExitOnMenuSuspend = true});
}
