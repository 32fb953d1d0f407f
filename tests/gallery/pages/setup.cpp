/*
 * Shows the first setup, the setup tab and the detail screens behind it. The data is changed
 * before the menu opens: one page marks the setup as not done, another gives the user very long
 * details to strain the layout. The path then depends on the edition, as coaches and archers have
 * different entries.
 */
#include "app/routes/equipment.h"
#include "app/routes/menu.h"
#include "data/settings/sharedSettings.h"
#include "gallery/Sheet.h"
#include "model/people/XLogicUser.h"
#include "support/firstPages.h"

namespace {

const Page firstSetup("firstSetup", [](Sheet& sheet) {
    // Without this the menu would not offer the first setup that is pressed below.
    sharedSettings::setupComplete.set(false);
    nav().go(route::SceneMenu{});
    sheet.settle();
    sheet.snap("menu");
    sheet.press("#FIRST_SETUP");
    sheet.snap("empty");
    // Counts along with the step names: page 0 is "archer" and page 4 is "closing". Each page is
    // filled, snapped and only then left.
    int page = 0;
    for (const char* step : {"archer", "bow", "quiver", "preferences", "closing"}) {
        firstPages::fillPage(sheet, page++);
        sheet.snap(step);
        sheet.press("#ARROW_RIGHT");
    }
});

void giveLongDetails() {
    const auto user = fetchCurrentUser();
    user->name = "Maximiliana Wilhelmina de la Fontaine-Montmorency y Valdecasas";
    user->email = "maximiliana.wilhelmina.de.la.fontaine@compagnie-des-archers.example";
    user->phone = "+00 (0) 123 456 789 012 345 678";
    // Negative, 100 days before the zero of the time scale, so dates before it are shown too.
    user->dateOfBirth = -86'400 * 100;
    user->skillLevel = XEnumSkillLevel::INTERMEDIATE;
    user->gender = "Female";
    user->save();
}

const Page setupTab("setupTab", [](Sheet& sheet) {
    giveLongDetails();
    nav().go(route::SceneMenu{});
    sheet.settle();
    sheet.press("#SETUP");
    sheet.snap("panel");
    const bool isCoach = edition() == Edition::Coach;
    sheet.press({isCoach ? "#COACH" : "#ARCHER", "#GALLERY"});
    sheet.drag({20, 130}, {220, 330});
    sheet.settle();
    sheet.snap("details");
    // The gender list is opened for archers only and needs its own step back before the one that
    // leaves the details.
    if (!isCoach) {
        sheet.press("#GENDER");
        sheet.snap("gender");
        sheet.back();
    }
    sheet.back();
    sheet.press("#PREFERENCES");
    sheet.snap("preferences");
    sheet.press("#LANGUAGE");
    sheet.snap("language");
});

const Page setupDetails("setupDetails", [](Sheet& sheet) {
    using enum route::SetupOperation;
    // The step serves both as the key of the translated title and as the name of the snap, so
    // renaming one changes the other.
    for (const auto& [step, operation] :
         {std::pair{"archer", Archer}, {"coach", Coach}, {"preferences", Preferences}}) {
        nav().go(route::SceneSetupDetails{.userUUID = db().currentUserUUID,
                                          .title = tr(step),
                                          .operation = operation,
                                          .showPicture = true,
                                          .canEdit = operation != Archer});
        sheet.settle();
        sheet.snap(step);
    }
});

}  // namespace
