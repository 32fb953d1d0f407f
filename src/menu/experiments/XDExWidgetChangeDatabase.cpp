/*
 * Stores another database name and device UUID in the shared settings, for the next start to find.
 * Choosing a persona also ends the app after a second, while going back to the default leaves the
 * restart to the developer.
 */
#include "menu/experiments/XDExWidgetChangeDatabase.h"

#include "app/LifeCycle.h"
#include "base/Notices.h"
#include "data/settings/sharedSettings.h"

namespace {

struct Persona {
    std::string name, file, device;
};
// The rows keep references to these entries, so they must live as long as the program.
const Persona personas[] = {
    {"New Archer", "archeryNewArcher.db", "newArcher-db-deviceUUID"},
    {"Club Archer", "archeryClubArcher.db", "clubArcher-db-deviceUUID"},
    {"Field Archer", "archeryFieldArcher.db", "fieldArcher-db-deviceUUID"},
    {"Busy Archer", "archeryBusyArcher.db", "busyArcher-db-deviceUUID"},
    {"First Friend", "archeryFirstFriend.db", "firstFriend-db-deviceUUID"},
    {"Second Friend", "archerySecondFriend.db", "secondFriend-db-deviceUUID"},
};

void tell(const std::string& name) {
    notices().transientWarning("DB now set to " + name + " ... restart");
}

void change(const Persona& persona) {
    // File and device change together, or one persona's database would run under the device of
    // another.
    sharedSettings::currentDatabaseName.set(persona.file);
    sharedSettings::deviceUUID.set(persona.device);
    tell(persona.name);
    // Timed in the scope of the app, so closing this page within the second does not stop the
    // exit. The delay leaves time to read the message.
    appScope().after(1000, [] { lifeCycle().doExitApp(); });
}

}  // namespace

XDExWidgetChangeDatabase::XDExWidgetChangeDatabase(const Options& options) : XDExWidget(options) {
    addLaunchPoint("Set to Default DB", "BLANK", [] {
        sharedSettings::currentDatabaseName.set({});
        sharedSettings::deviceUUID.set({});
        tell("Default.");
    });
    for (const Persona& persona : personas)
        addLaunchPoint("Set to " + persona.name, "BLANK", [&persona] { change(persona); });
}
