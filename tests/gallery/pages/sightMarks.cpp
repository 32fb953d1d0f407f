/*
 * Shows the list of sight marks, filled and empty, with the tray and the editor of one mark. The
 * marks are recorded before the list opens.
 */
#include "support/samples/sightMarks.h"

#include "gallery/Sheet.h"

namespace {

const Page sightMarkList("sightMarks", [](Sheet& sheet) {
    const auto snapAfter = [&](std::initializer_list<std::string> presses, const std::string& step) {
        sheet.press(presses);
        sheet.settle();
        sheet.snap(step);
    };
    sightMarks::at(18)->recordMark({8.2, "2", 1.5, 4});
    // A distance without a recorded mark, between two that have one.
    sightMarks::at(20, "Yards");
    sightMarks::at(25)->recordMark({-1234.56, "three clicks left, in a side wind", -1234.56, 1234.56, true});
    // The decimal point keeps fractions: 30 gives 7.5, not 7. The last flag is true from 70 on.
    for (int meters = 30; meters <= 90; meters += 10)
        sightMarks::at(meters)->recordMark({meters / 4., "0", 12.25, 10, meters > 60});
    sightMarks::open();
    snapAfter({}, "list");
    snapAfter({sightMarks::at(18)->distance->getDisplayString(), "#TRAY"}, "tray");
    snapAfter({"#EDIT"}, "editor");
});

const Page sightMarksEmpty("sightMarksEmpty", [](Sheet&) { sightMarks::open(); });

}  // namespace
