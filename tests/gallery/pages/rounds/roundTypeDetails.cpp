/*
 * Shows the details of a field round and of a 3D course with their timer switched on. Both pages
 * share one template, as the two widgets take the same options.
 */
#include "data/constants/roundConstants.h"
#include "gallery/Sheet.h"
#include "rounds/choice/details/XDisplayRoundTypeConfig3D.h"
#include "rounds/choice/details/XDisplayRoundTypeConfigField.h"
#include "support/shooting.h"

using namespace databaseConstants;

namespace {

template <class Details>
void show(Sheet& sheet, const Ptr<XLogicRoundType>& type) {
    sheet.column->appendItem<Details>({.maxWidth = Sheet::width, .roundType = type})
        ->timerEnableTouched(true);
}

const Page fieldDetails("fieldDetails", [](Sheet& sheet) {
    show<XDisplayRoundTypeConfigField>(sheet,
                                       XLogicRoundType::fetchRoundType(roundTypeUUID_nfaaIndoor420Round));
});

const Page courseDetails("courseDetails", [](Sheet& sheet) {
    show<XDisplayRoundTypeConfig3D>(sheet, shooting::saveCourse(20));
});

}  // namespace
