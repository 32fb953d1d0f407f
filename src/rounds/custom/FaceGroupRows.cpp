/*
 * Shows two rows, for the face group and the scoring style, with a faint picture of the face
 * beside them. A press opens a dialog, its answer is written into the draft, and updateTextFields
 * then shows the draft again. The draft belongs to the caller and is the only place where the
 * choice is kept. The owner hears of a new face group through the optional changed callback.
 */
#include "rounds/custom/FaceGroupRows.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/dialogs/choices/XDisplayBlockingDialogRadioChoice.h"
#include "display/dialogs/choices/XDisplayBlockingDialogSelectFaceGroup.h"
#include "display/items/faceImages.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

namespace rounds {

namespace {

// The rows are made narrower by the second value: with a maxWidth of 320 they are 320 - 88 = 232
// wide.
constexpr double groupPicture = 76, besideGroupPicture = groupPicture + 12;

}  // namespace

FaceGroupRows::FaceGroupRows(const Options& options)
    : XDLayoutVertical({.maxWidth = options.maxWidth, .yItemGap = 10}), options_(options) {
    // The button's action outlives this constructor, so it holds its own copy of the member
    // pointer and calls it on this object.
    const auto row = [&](const std::string& heading, const std::string& button, auto ask) {
        return std::make_shared<XDisplayLaunchPoint>(
            XDisplayLaunchPoint::Options{.maxWidth = options.maxWidth - besideGroupPicture,
                                         .description = heading,
                                         .data1Text = "",
                                         .data2Text = "",
                                         .buttonName = button,
                                         .releaseAction = [this, ask](const ui::Touch&) { (this->*ask)(); }});
    };
    group_ = appendItem(
        row(tr("xdCustomRoundStart_WhatTypeFace"), "TARGETSIZE", &FaceGroupRows::handleUpdateTargetGroup));
    style_ = appendItem(row(tr("xdCustomRoundStart_WhatScoringStyle"), "SCORINGSTYLE",
                            &FaceGroupRows::handleUpdateScoringStyle));
    picture_ = std::make_shared<XD>();
    picture_->set(ui::Prop::Alpha, .5);
    // With a maxWidth of 320 this is 320 - 38 - 8 = 274, to the right of the rows, which end at
    // 232.
    picture_->set(ui::Prop::X, options.maxWidth - groupPicture / 2 - 8);
    picture_->set(ui::Prop::Y, groupPicture / 2 + 4);
    add(picture_);
    // Needs both rows and the picture, so it comes last.
    updateTextFields();
}

void FaceGroupRows::updateTextFields() {
    const auto group = options_.draft.faceGroup();
    group_->setData1Text(group->getDisplayString());
    group_->setData2Text(options_.hint);
    style_->setData1Text(options_.draft.scoringStyle()->getDisplayString());
    // The old picture has to go first, or the new one would be added on top of it.
    picture_->purgeContainedItems();
    picture_->appendItem(fetchFaceImage(*group, groupPicture));
}

void FaceGroupRows::handleUpdateTargetGroup() {
    const auto chosen = [this](const Ptr<XLogicFaceGroup>& group) {
        // Without a choice the draft stays as it is, and false tells the dialog that the answer
        // was not accepted.
        if (!group) {
            notices().transientWarning(tr("pleaseMakeAChoice"));
            return false;
        }
        // Choosing the same group again must not go on to useFaceGroup, which would reset a
        // scoring style the archer has picked to the default one.
        if (group->uuid == options_.draft.faceGroupUUID) return true;
        options_.draft.useFaceGroup(*group);
        updateTextFields();
        // Called after the draft is updated, because the listener reads the new group from it. The
        // check is needed since calling an empty std::function throws.
        if (options_.changed) options_.changed();
        return true;
    };
    nav().popup<XDisplayBlockingDialogSelectFaceGroup>(scope_, {.title = tr("xdCustomRoundStart_FaceType"),
                                                                .choices = options_.choices(),
                                                                .currentChoice = options_.draft.faceGroup(),
                                                                .callOnOk = chosen});
}

void FaceGroupRows::handleUpdateScoringStyle() {
    const auto& styles = options_.draft.faceGroup()->scoringStyles;
    // With a single style the outcome depends on the owner: by default a toast appears and no
    // dialog opens; with offersSingleStyle the dialog shows that one style.
    if (styles.size() <= 1 && !options_.offersSingleStyle)
        return notices().transientWarning(tr("globalOnlyOneScoringStyle"));
    const auto chosen = [this](const std::optional<Ptr<XLogicScoringStyle>>& style) {
        // The changed callback is not called here; it reports new face groups only.
        options_.draft.scoringStyleUUID = style.value()->uuid;
        updateTextFields();
    };
    nav().popup<XDisplayBlockingDialogRadioChoice<Ptr<XLogicScoringStyle>>>(
        scope_, {.title = tr("xdCustomRoundStart_ScoringStyle"),
                 .choices = styles,
                 .currentChoice = options_.draft.scoringStyle(),
                 .callOnOk = chosen});
}

}  // namespace rounds
