/*
 * Drives the wizard for 3D courses by pressing its controls and checks the course that reaches the
 * database. open shows it afresh with a callback that keeps the stored type and options; finish
 * needs that callback to have run, since it looks the course up by type->uuid. shapeOf then
 * condenses the course into a short text to compare.
 */
#include "rounds/course/XDWidgetCustomRound3D.h"
#include "model/rounds/XLogicRoundSet.h"

#include <gmock/gmock.h>

#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "data/settings/keys.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/RoundOptions.h"
#include "support/OnScreen.h"
#include "support/samples/journalEntries.h"

using namespace databaseConstants;
using entries::step;
using testing::ElementsAre;

namespace {

class CourseWizard : public testing::Test, public OnScreen {
protected:
    void open(bool useTemplates) {
        const auto stored = [this](const Uuid& uuid, const RoundOptions& chosen) {
            type = XLogicRoundType::fetchRoundType(uuid);
            options = chosen;
        };
        // Purging the page lets a test open the wizard repeatedly with no earlier one left for a
        // press to hit.
        page->purgeContainedItems();
        show<XDWidgetCustomRound3D>({ui::Size{270, 340}, useTemplates, stored});
    }
    Ptr<XLogicRoundType> finish() {
        press({"#ARROW_RIGHT", "Finish", "OK"});
        // With the cache emptied, the course comes back from what was stored, not from the object
        // the callback received.
        db().uncacheAll();
        return XLogicRoundType::fetchRoundType(type->uuid);
    }
    static std::string shapeOf(const XLogicRoundType& course) {  // "20 x 1 marked, ..."
        std::string shape;
        for (const auto& set : course.roundSets) {
            // The first end speaks for its whole set, so a set without ends makes at() throw.
            const Uuid distance = *set->roundEnds.at(0)->distanceUUID;
            shape += std::to_string(set->roundEnds.size()) + " x " + std::to_string(*set->shotsPerEnd) +
                     (distance == distanceTBDUUID       ? " marked, "
                      : distance == distanceUNKNOWNUUID ? " unmarked, "
                                                        : " ?, ");
        }
        return shape;
    }

    Ptr<XLogicRoundType> type;
    RoundOptions options;
};

TEST_F(CourseWizard, StoresAFreeCourseAmongTheArchersOwn) {
    open(false);
    press("#ARROW_LEFT");
    const auto course = finish();
    EXPECT_EQ(shapeOf(*course), "20 x 1 marked, ");
    EXPECT_EQ(course->name, "My 3D course #1");
    EXPECT_EQ(course->roundCategoryUUID, roundCategoryCustom3D);
    EXPECT_EQ(course->roundSets[0]->getDisplayString(), "20 stations × 1 (Marked): 20 arrows");
    EXPECT_EQ(options.scoringStyleUUID, scoringStyle3DIBO_UUID);
}

TEST_F(CourseWizard, StoresTheTemplateThatWasPickedLast) {
    const std::pair<const char*, const char*> templates[] = {
        {"threeD_predefined_ibo_r100_name", "50 x 1 unmarked, 50 x 1 unmarked, "},
        {"threeD_predefined_asa_tournament_name", "20 x 1 unmarked, 20 x 1 marked, "}};
    // Each pass first tries to go on without a template, then picks one and goes back to replace
    // it, so a leftover of the first pick would show in the shape or the name.
    for (const auto& [key, shape] : templates) {
        open(true);
        press("#ARROW_RIGHT");
        EXPECT_TRUE(find(tr("sceneCreateCustom3DRound_makeChoice")));
        advance(5000);
        press({tr("threeD_predefined_ibo_nationals_name"), "#ARROW_RIGHT"});
        EXPECT_TRUE(find("IBO Nationals (Nov 14, 2023)"));
        press({"#ARROW_LEFT", tr(key)});
        const auto course = finish();
        EXPECT_EQ(shapeOf(*course), shape);
        EXPECT_EQ(course->name, tr(key) + " (Nov 14, 2023)");
        EXPECT_EQ(course->roundCategoryUUID, roundCategoryOneTime3D);
    }
    // type and options now hold the second template's values, as the callback has overwritten
    // those of the first.
    EXPECT_EQ(type->faceGroupUUID, faceGroup3DASAUUID);
    EXPECT_EQ(keys::last3DFaceGroupUUID.get(), faceGroup3DASAUUID);
    EXPECT_EQ(options.scoringStyleUUID, scoringStyle3DASA_UUID);
}

TEST_F(CourseWizard, NfasHasOneArrowAtAStationAndTheOthersTheirs) {
    open(false);
    // Two steps raise 1 arrow to 3. The NFAS face hides the control, and the 3 is back once ASA is
    // chosen.
    step(*this, 2, "#ARROWS");
    press({"#TARGETSIZE", "3D NFAS", "OK"});
    EXPECT_FALSE(find("#ARROWS"));
    press({"#TARGETSIZE", "3D ASA", "OK", "Unmarked"});
    EXPECT_TRUE(find("3 arrows per station"));
    // Both steps overshoot: 30 down end at 1 station, and 120 up from there end at 100.
    step(*this, -30, "#STATIONS");
    EXPECT_TRUE(find("1 station"));
    step(*this, 120, "#STATIONS");
    EXPECT_EQ(shapeOf(*finish()), "100 x 3 unmarked, ");
}

}  // namespace
