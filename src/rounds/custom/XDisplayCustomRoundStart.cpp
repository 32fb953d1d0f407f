#include "rounds/custom/XDisplayCustomRoundStart.h"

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

    int& count = options.draft.endSetCount;
    const auto step = [&count](int direction) {
        count = std::clamp(count + direction, 1, TargetDraft::mostDistances);
    };
    const auto text = [&count] {
        return std::to_string(count) + ' ' +
               (count == 1 ? tr("xdCustomRoundStart_DistanceInRound")
                           : tr("xdCustomRoundStart_DistancesInRound"));
    };
    addStepper(tr("xdCustomRoundStart_HowManyDist"),
               {.maxWidth = options.maxWidth, .name = "DISTANCES", .step = step, .text = text});
}
