/*
 * Asks first, then closes the database and sets it up from scratch behind a splash screen, and at
 * last runs the caller's `done`.
 */
#include "menu/databaseReset.h"

#include "app/UtilsSplashScreen.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"
#include "data/settings/sharedSettings.h"

namespace {

void resetDatabase(std::function<void()> done) {
    sharedSettings::setupComplete.set(false);
    const auto cover = std::make_shared<Hold>(splash().showSplashScreen(tr("databaseReset_running")));
    db().close();
    db().setupDB(
        [done, cover](bool success, const std::string& reason) {
            // The cover goes before the result is looked at, so a failure is not left behind the
            // splash screen. `done` runs after a success alone.
            cover->reset();
            if (!success) throw Error("The database could not be reset: " + reason);
            done();
        },
        {.forceFromScratch = true});
}

}  // namespace

void offerDatabaseReset(Scope& owner, std::function<void()> done) {
    confirm(owner, tr("databaseReset_question"),
            [done = owner.guard(std::move(done))] { resetDatabase(done); });
}
