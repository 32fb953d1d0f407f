/*
 * Drives the dialog for picking a report's analysis and checks the button that carries an
 * analysis's name. The picker fixtures open the dialog through the navigation and keep the id its
 * callback hands over. The tests press what is on the screen, then read that id and whether the
 * popup is still open. The two fixtures differ only in the services they start with, which decides
 * whether cloud analyses are offered.
 */
#include <gmock/gmock.h>

#include "analysis/types/XDisplayBlockingDialogAnalysisPicker.h"
#include "analysis/types/XDisplayGraphButton.h"
#include "reports/cloud/XLogicReportMgrCloud.h"
#include "support/OnScreen.h"

namespace {

using reports::AnalysisType, reports::findAnalysisType;
using testing::IsEmpty;

struct AnalysisPicker : testing::Test, OnScreen {
    explicit AnalysisPicker(const StartOptions& options = {}) : OnScreen(options) {}
    // Clears the last choice first, so an empty string afterwards means that this dialog handed
    // nothing over. Time then runs on before the caller presses anything.
    void open(const char* current) {
        chosen = "";
        nav().popup<XDisplayBlockingDialogAnalysisPicker>(
            nav().showing(), {.currentAnalysis = findAnalysisType(current),
                              .reportMgr = reports::newReportManager(),
                              .chosen = [this](const AnalysisType& type) { chosen = type.id; }});
        advance(600);
    }
    std::string chosen;
};
struct AnalysisPickerBesideACloud : AnalysisPicker {
    AnalysisPickerBesideACloud() : AnalysisPicker({.services = allServices}) {}
};

// OK on the unchanged analysis closes the dialog without calling back. Another row needs OK, or
// two presses in place of it.
TEST_F(AnalysisPicker, HandsOverAnotherChoiceOnly) {
    open("shotScoreVsEnd");
    press(tr("ok"));
    EXPECT_THAT(chosen, IsEmpty());
    EXPECT_FALSE(nav().isPopupOpen());

    open("shotScoreVsEnd");
    press({findAnalysisType("percentByShotScore")->name(), tr("ok")});
    EXPECT_EQ(chosen, "percentByShotScore");

    open("shotFacePlot");
    press(findAnalysisType("shotByEndFacePlot")->name(), 2);
    EXPECT_EQ(chosen, "shotByEndFacePlot");
    EXPECT_FALSE(nav().isPopupOpen());
}

// The first click scrolls the list.
TEST_F(AnalysisPicker, ADoubleClickTakesWhatItBeganOn) {
    open("shotScoreVsEnd");
    const AnalysisType* last = nullptr;
    for (const AnalysisType& type : reports::analysisTypes())
        if (find(type.name())) last = &type;
    // The spot is worked out once, before the first tap. The second tap lands on the same point
    // although the rows have moved, and the row first hit must still win.
    const ui::Rect at = find(last->name()).value();
    for (const double pause : {250., 600.}) {
        tapAt({at.x + at.w / 2, at.y + at.h / 2});
        advance(pause);
    }
    EXPECT_EQ(chosen, last->id);
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST_F(AnalysisPicker, OffersWhatTheCloudComputesOnlyWhereThereIsOne) {
    open("endScoreVsEnd");  // the report was made while there was a cloud
    EXPECT_FALSE(shows(findAnalysisType("endScoreVsEnd")->name()));
    press(tr("ok"));
    EXPECT_THAT(chosen, IsEmpty());
}

TEST_F(AnalysisPickerBesideACloud, NeedsAnAccountForWhatTheCloudComputes) {
    open("shotScoreVsEnd");
    // Without an account the refusal leaves the dialog open and hands nothing over, so only cancel
    // closes it here.
    press({findAnalysisType("endScoreVsEnd")->name(), tr("ok")});
    EXPECT_TRUE(shows(tr("cloudAccountOnlyFeature")));
    EXPECT_TRUE(nav().isPopupOpen());
    EXPECT_THAT(chosen, IsEmpty());
    press(tr("cancel"));
    EXPECT_FALSE(nav().isPopupOpen());
}

TEST(AnalysisTypes, HaveLabelsThatCanBeReadOnTheSmallButtonOfAReport) {
    for (const char* language : {"en", "es", "fr"}) {
        OnScreen device({.language = language});
        for (const AnalysisType& type : reports::analysisTypes()) {
            const auto button = device.show<XDisplayGraphButton>({.type = &type}, {.x = 60, .y = 60});
            button->set(ui::Prop::XScale, .7);
            button->set(ui::Prop::YScale, .7);
            EXPECT_THAT(device.flaws(), IsEmpty()) << type.id;
            // Each button goes before the next is shown, so flaws found belong to the type named
            // in the failure.
            button->remove();
        }
    }
}

}  // namespace
