/*
 * Lets the archer set up a custom 3D course: face group and scoring style above, then stations,
 * arrows per station and marked or unmarked distances. The controls write straight into the
 * course's first part. A change of face group comes back through handleUpdateTargetGroup, which
 * fixes the arrow count at 1 for the NFAS group and gives the former count back afterwards.
 */
#include "rounds/course/XDisplayCustom3DStart.h"

#include "XDCommon/rows/RadioGrid.h"
#include "XDCommon/rows/XDLaunchPoint.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "model/targets/XLogicFaceGroup.h"
#include "rounds/course/CourseDraft.h"
#include "rounds/custom/FaceGroupRows.h"

using rounds::CourseDraft, rounds::CoursePart;

XDisplayCustom3DStart::XDisplayCustom3DStart(const Options& options)
    : WizardPage(options.maxWidth, tr("xdCustom3DStart_Title")), course_(options.course) {
    appendItem<rounds::FaceGroupRows>({.maxWidth = options.maxWidth,
                                       .draft = course_,
                                       .choices = &XLogicFaceGroup::fetch3DFaceGroups,
                                       .hint = tr("xdCustom3DStart_faceTypeSplaination"),
                                       .offersSingleStyle = true,
                                       .changed = [this] { handleUpdateTargetGroup(); }});
    addDetails(options.maxWidth);
    // Must follow addDetails, which makes arrows_. It is needed here because the course may start
    // with the NFAS group, and the changed callback reports only later changes.
    handleUpdateTargetGroup();
}

void XDisplayCustom3DStart::addDetails(double width) {
    constexpr double left = 10;
    // The steppers and the radio buttons keep references to this part, so course_.parts must not
    // be replaced or resized while the page is in use.
    CoursePart& part = course_.parts.front();
    const auto details = addStepper(
        tr("xdCustom3DStart_DetailsTitle"),
        counter(width - left, "STATIONS", part.stations, CourseDraft::mostStations, &rounds::stationsText));
    arrows_ = details->appendItem<StepperRow>(counter(width - left, "ARROWS", part.arrowsPerStation,
                                                      CourseDraft::mostArrows, &rounds::arrowsPerStationText),
                                              {.x = left});
    details->appendItem<RadioGrid>({.maxWidth = width - left,
                                    .titles = {tr("marked"), tr("unmarked")},
                                    .chosen = part.isMarked ? 0 : 1,
                                    .onChange = [&part](int place) { part.isMarked = place == 0; }},
                                   {.x = left});
}

// By the rules of the NFAS one arrow counts at each station.
void XDisplayCustom3DStart::handleUpdateTargetGroup() {
    int& arrows = course_.parts.front().arrowsPerStation;
    const bool isFixed = course_.faceGroupUUID == databaseConstants::faceGroupNFAS3D_UUID;
    // lastArrowStepperValue_ holds a value exactly while the count is fixed. Without this return,
    // a second call under the NFAS group would overwrite the kept count with 1. Example: a count
    // of 2 is kept and becomes 1 when NFAS is chosen, and the next other group brings back the 2.
    if (isFixed == lastArrowStepperValue_.has_value()) return;
    if (isFixed)
        lastArrowStepperValue_ = std::exchange(arrows, 1);
    else
        arrows = *std::exchange(lastArrowStepperValue_, std::nullopt);
    // The count was changed behind the stepper's back, so its text has to be refreshed by hand.
    arrows_->showText();
    arrows_->visible(!isFixed);
}
