/*
 * Shows the face of a team's end-set as text and picture, and lets the archer replace it by one of
 * the same equivalency group. A tap opens the dialog, its answer goes to `changeFace`, and after
 * saving, the display is refreshed and the owner of the tab is told. Each step fetches the set
 * anew by its id, so one that has disappeared meanwhile is noticed.
 */
#include "scoring/team/XDWidgetTeamScoringConfig.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/dialogs/choices/XDisplayBlockingDialogFaceSelection.h"
#include "display/items/faceImages.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicFace.h"

namespace {

constexpr double faceImageSize = 50;

}  // namespace

XDWidgetTeamScoringConfig::XDWidgetTeamScoringConfig(const Route& route, ui::Size room)
    : XD({.maxWidth = room.w, .maxHeight = room.h}), route_(route) {
    // The width leaves the right side to the picture: in a room 300 wide the row ends at 234 and
    // the picture begins at 242.
    launchPoint_ = appendItem<XDLaunchPoint>({.maxWidth = room.w - faceImageSize - 20,
                                              .description = tr("scenePracticeSessionWhatTarget"),
                                              .data1Text = "",
                                              .buttonName = "TARGETSIZE",
                                              .releaseAction = [this] { handleUpdateFace(); },
                                              .textClickable = true},
                                             {.x = 4, .y = 20});
    updateTextFields();
}

void XDWidgetTeamScoringConfig::updateTextFields() {
    const auto set = XLogicSet::fetchSetIfExists(*route_.endSet);
    const auto face = set ? XLogicFace::fetchFaceIfExists(set->faceUUID) : nullptr;
    launchPoint_->setData1Text(face ? face->getDisplayString() : "");
    // The old picture goes before the early return below, so none is left standing when there is
    // no face any more.
    if (faceImage_) std::exchange(faceImage_, nullptr)->remove();
    if (!face) return;
    const auto image = add(fetchFaceImage(*face, faceImageSize));
    image->moveTo(*box().maxWidth - faceImageSize / 2 - 8, 20 + faceImageSize / 2);
    image->set(ui::Prop::Alpha, .8);
    faceImage_ = image;
}

void XDWidgetTeamScoringConfig::handleUpdateFace() {
    const auto set = XLogicSet::fetchSetIfExists(*route_.endSet);
    const auto face = set ? XLogicFace::fetchFaceIfExists(set->faceUUID) : nullptr;
    if (!face) return refuse();
    auto choices = XLogicFace::fetchFacesInEquivalencyGroup(face->equivalencyGroup);
    // With an empty group the dialog still offers the current face.
    if (choices.empty()) choices = {face};
    nav().popup<XDisplayBlockingDialogFaceSelection>(
        scope_, {.title = tr("sceneOverlayFaceSelectionTitle"),
                 .choices = std::move(choices),
                 .currentChoice = face,
                 .callOnOk = [this](const Ptr<XLogicFace>& chosen) { changeFace(chosen); }});
}

void XDWidgetTeamScoringConfig::changeFace(const Ptr<XLogicFace>& chosen) {
    const auto set = XLogicSet::fetchSetIfExists(*route_.endSet);
    // Choosing the current face again neither saves nor runs the callback.
    if (!chosen || !set || set->faceUUID == chosen->uuid) return;
    // Checked right before storing, as the set may have been locked while the dialog was open.
    if (const auto reason = set->whyLocked()) return refuse(*reason);
    set->faceUUID = chosen->uuid;
    set->save();
    updateTextFields();
    // Comes after saving, so that the callback finds the new face in the stored set.
    if (route_.changeFaceCallback) route_.changeFaceCallback();
}
