/*
 * Builds the first wizard page from two parts that work on the same draft: the rows for the faces,
 * and a stepper for the number of distances. The page keeps no state of its own, so what is chosen
 * here reaches the later steps through the draft.
 */
#include "rounds/custom/XDisplayCustomRoundStart.h"

#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "model/targets/XLogicFaceGroup.h"
#include "rounds/custom/FaceGroupRows.h"
#include "rounds/custom/TargetDraft.h"

using rounds::TargetDraft;

XDisplayCustomRoundStart::XDisplayCustomRoundStart(const Options& options)
    : WizardPage(options.maxWidth, tr("xdCustomRoundStart_Title")) {
    appendItem<rounds::FaceGroupRows>({.maxWidth = options.maxWidth,
                                       .draft = options.draft,
                                       .choices = &XLogicFaceGroup::fetchFaceGroups,
                                       .hint = tr("xdCustomRoundStart_factTypeSplaination")});

    // Words the count for the stepper, with one text for a single distance and one for several.
    const auto text = [](int count) {
        return shownCount(count, tr("xdCustomRoundStart_DistanceInRound"),
                          tr("xdCustomRoundStart_DistancesInRound"));
    };
    addStepper(
        tr("xdCustomRoundStart_HowManyDist"),
        counter(options.maxWidth, "DISTANCES", options.draft.endSetCount, TargetDraft::mostDistances, text));
}
