/*
 * Opens the options of a report and photographs its comparison and limit views with four kinds of
 * data: a normal season, far too many items, none, and a single round. A report is created and
 * given its counts, limits or round before options::open shows it. After that the pages only
 * press, wheel and snap, so the order of the steps decides which section is visible.
 */
#include "support/samples/reportOptions.h"
#include "gallery/Sheet.h"
#include "support/samples/season.h"

namespace {

using Comparison = reports::Comparison;
using reports::Dimension;

const Page optionsInSeason("reportOptions", [](Sheet& sheet) {
    const Season shot;
    const auto report = options::newReport();
    // Counts the shots of the season for this report before the options open and show them.
    options::count(report);
    options::open(report);
    sheet.press("#" + tr("analyticsComparison_NONE"));
    sheet.snap("compare");
    sheet.press("#" + tr("newAnalysis_compareTwoEquipConfigs"));
    sheet.snap("setups");
    sheet.press("#" + tr("newAnalytics_selectChangeBeforeAfterToCompare"));
    sheet.snap("change");
    sheet.press("#DELTA");
    sheet.snap("changes");
    // The change is picked by the end of its label, a colon followed by its display string, and
    // only the ok button confirms it.
    sheet.press({": " + shot.change->getDisplayString(), tr("ok")});
    sheet.snap("chosenChange");
    sheet.press(tr("limit"));
    sheet.snap("noLimit");
    // Returns to the comparison and sets it to none again before moving on to the limits, so the
    // chosen change does not carry over.
    sheet.press({tr("compare"), "#" + tr("analyticsComparison_NONE"), tr("constrain")});
    sheet.snap("include");
    sheet.press(tr("newAnalysis_distancesIncluded"));
    sheet.wheel({160, 300}, 150);
    sheet.settle();
    sheet.snap("distances");
    sheet.press(tr("limit"));
    sheet.snap("limit");
    // Far more than the 150 used above, to bring the sections further down into reach of the next
    // press.
    sheet.wheel({160, 300}, 5000);
    sheet.press("#" + tr("appConstantsScopeDateRange"));
    sheet.wheel({160, 300}, 5000);
    sheet.settle();
    sheet.snap("dateRange");
});

// Forty distances, three setups with names of 64 letters, and nothing chosen.
const Page optionsOverfull("reportOptionsOverfull", [](Sheet& sheet) {
    const std::string longest = "Wettkampfbogen mit langen Wurfarmen, Carbonpfeilen & Klickerplus";
    reports::ConstraintSpace space;
    // Each setup is a new record with its own uuid, so three equal names still give three separate
    // items. Their counts have seven digits to fill the width of a row.
    for (int i = 0; i < 3; ++i)
        space.items[Dimension::EquipConfig].push_back({gear::setup(longest)->uuid, 1234567, 1234567});
    // Sorting by uuid before the limit keeps the choice of distances the same from run to run.
    for (const Uuid& uuid : db().all<Uuid>("SELECT uuid FROM distance ORDER BY uuid LIMIT 40"))
        space.items[Dimension::Distance].push_back({uuid, 1234567, 1234567});
    // The longest names come first, so the nine round types are those that need the most room.
    for (const Uuid& uuid : db().all<Uuid>("SELECT uuid FROM roundType ORDER BY length(name) DESC LIMIT 9"))
        space.items[Dimension::RoundType].push_back({uuid, 1234567, 1234567});
    const auto report = options::newReport();
    reports::ReportCounts counts;
    counts.shotCount = {12345678, 1234567, 1234567, 1234567, 1234567, 1234567};
    // The same items serve as counts and as the space to choose from, so every item offered has a
    // number.
    counts.items = space.items;
    report->setCounts(counts, 0);
    report->setConstraintSpace(space);
    report->setAnalysisType(*reports::findAnalysisType("shotFacePlot"));
    // Comes after setConstraintSpace, since it goes through the available distances and switches
    // them off one by one.
    for (const auto& item : report->availableItems(Dimension::Distance))
        report->include(Dimension::Distance, item.uuid, false);
    report->selectComparison(Comparison::EQUIPCONFIG);
    options::open(report);
    sheet.advance(1100);
    sheet.snap("compare");
    // This page creates no season, so there is no change to choose from and the list behind #DELTA
    // is photographed empty.
    sheet.press("#" + tr("newAnalytics_selectChangeBeforeAfterToCompare"));
    sheet.snap("noChange");
    sheet.press("#DELTA");
    sheet.snap("noChanges");
    sheet.press(tr("cancel"));
    sheet.press(tr("constrain"));
    sheet.snap("include");
    sheet.press(tr("newAnalysis_equipConfigsIncluded"));
    sheet.wheel({160, 300}, 100);
    sheet.settle();
    sheet.snap("setups");
    sheet.wheel({160, 300}, 250);
    sheet.settle();
    sheet.snap("distances");
    sheet.wheel({160, 300}, 5000);
    sheet.settle();
    sheet.press(tr("newAnalysis_roundTypesIncluded"));
    sheet.wheel({160, 300}, 5000);
    sheet.settle();
    sheet.snap("rounds");
});

// The report gets neither counts nor a constraint space, so every section has to cope without
// items.
const Page optionsEmpty("reportOptionsEmpty", [](Sheet& sheet) {
    const auto report = options::newReport();
    options::open(report);
    sheet.advance(1100);
    sheet.snap("compare");
    sheet.press({tr("constrain"), tr("newAnalysis_equipConfigsIncluded")});
    sheet.snap("include");
});

const Page optionsOfOneRound("reportOptionsOfOneRound", [](Sheet& sheet) {
    const auto report = options::newReport();
    // Must come before the options open, as it ties the report to one round.
    report->setSelectedRound(*shooting::newRound("Vegas 300"));
    options::open(report);
    sheet.advance(1100);
    sheet.snap("compare");
    sheet.press(tr("limit"));
    sheet.snap("limit");
});

}  // namespace
