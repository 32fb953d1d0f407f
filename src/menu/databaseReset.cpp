#include "menu/databaseReset.h"

#include <nlohmann/json.hpp>

#include "app/Navigation.h"
#include "app/UtilsSplashScreen.h"
#include "app/routes/events.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "base/storage/Store.h"
#include "base/tr.h"
#include "data/XLogicDatabase.h"

namespace {

void resetDatabase(std::function<void()> done) {
    settings().set("setupComplete", false);
    settings().save();
    nav().drop<route::SceneBrowserEvent>();  // it keeps its list
    splash().showSplashScreen("Resetting Database.");
    db().close();
    db().setupDB(
        [done](bool success, const std::string& reason) {
            splash().hideSplashScreen();
            if (!success) throw Error("The database could not be reset: " + reason);
            done();
        },
        {.forceFromScratch = true});
}

}  // namespace

void offerDatabaseReset(std::function<void()> done) {
    enum Button { Yes = 1, No };
    notices().ask(tr("warning"),
                  "All data will be eliminated from the app.\n\nAre you sure you want to reset the DB?",
                  {tr("yes"), tr("no")}, [done](int button) {
                      if (button == Yes) resetDatabase(done);
                  });
}
