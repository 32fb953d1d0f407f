/*
 * Edits one distance of a custom target round: its face and distance through dialogs, its arrows,
 * ends and seconds through steppers. roundSet_ refers to the set inside the wizard's draft, so a
 * change counts at once and there is no step to confirm the page. The set must therefore stay in
 * place while the page exists. After a dialog, updateTextFields reads the set again and refreshes
 * both rows.
 */
#include "rounds/custom/XDisplayCustomRoundEndSet.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/appConstants.h"
#include "base/text/shownNumber.h"
#include "base/text/utilsString.h"
#include "base/tr.h"
#include "display/dialogs/choices/XDisplayBlockingDialogFaceSelection.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDistance.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "rounds/cards/cardTexts.h"
#include "rounds/choice/options/optionRules.h"

XDisplayCustomRoundEndSet::XDisplayCustomRoundEndSet(const Options& options)
    : WizardPage(options.maxWidth,
                 tr("numberedName", tr("xdCustomRoundEndSet_ConfigDistance"), options.roundSetIndex), 3),
      roundSet_(options.roundSet),
      faceGroup_(options.faceGroup) {
    face_ = addRow({tr("xdCustomRoundEndSet_WhatSizeTarget"), "TARGETSIZE", [this] { handleUpdateFace(); }});
    distance_ =
        addRow({tr("xdCustomRoundEndSet_WhatDistance"), "DISTANCE", [this] { handleUpdateDistance(); }});
    // Fills the rows that addRow leaves empty, so face_ and distance_ must be set by now.
    updateTextFields();
    addCounters(options.maxWidth);
    addSeconds(options.maxWidth);
}

void XDisplayCustomRoundEndSet::addCounters(double width) {
    // Translated once; the text function below keeps its own copies, as it is called after this
    // method has returned.
    const std::string end = tr("singleEnd"), ends = tr("xdCustomRoundEndSet_EndsInSet");
    addStepper(utilsString::capitalized(tr("xdCustomRoundEndSet_ArrowsPerEnd")),
               counter(width, "ARROWS", roundSet_.shotsPerEnd, rounds::TargetDraft::mostArrowsPerEnd,
                       arrowsPerEndText));
    addStepper(tr("xdCustomRoundEndSet_HowManyEnds"),
               counter(width, "ENDS", roundSet_.endsInSet, appConstants::maxEndsPerSet,
                       [end, ends](int count) { return shownCount(count, end, ends); }));
}

void XDisplayCustomRoundEndSet::addSeconds(double width) {
    // Refers to the number in the draft's set, so the functions below stay valid after this method
    // returns.
    int& seconds = roundSet_.secondsPerEnd;
    const auto step = [&seconds](int direction) {
        // The next value comes from a shared rule instead of a fixed step. If there is none in
        // that direction, the seconds stay as they are and the step is refused.
        if (const auto next = rounds::nextSeconds(seconds, direction))
            seconds = *next;
        else
            refuse();
    };
    const auto text = [&seconds] {
        return std::to_string(seconds) + ' ' + tr("xdCustomRoundEndSet_SecondsPerEnd");
    };
    // This stepper is put together by hand because counter() moves in steps of one from 1 upwards,
    // which does not suit seconds.
    const auto row = addStepper(tr("xdCustomRoundEndSet_TimePerEnd"), {width, "SECONDS", step, text});
    row->appendItem<XDText>({.text = tr("xdCustomRoundEndSet_LaterEnable"),
                             .font = ItalicFontName,
                             .fontSize = 10,
                             .scalingToWidthX = width - 20},
                            {.x = 10});
}

// Looks up both names by the UUIDs in the set, so it has to be called after either of them
// changes.
void XDisplayCustomRoundEndSet::updateTextFields() {
    face_->setData1Text(XLogicFace::fetchFace(roundSet_.faceUUID)->getDisplayString());
    distance_->setData1Text(XLogicDistance::fetchDistance(roundSet_.distanceUUID)->getDisplayString());
}

void XDisplayCustomRoundEndSet::handleUpdateFace() {
    const auto chosen = [this](const Ptr<XLogicFace>& face) {
        // An answer without a face leaves the set unchanged, and false tells the dialog that it
        // was not accepted.
        if (!face) {
            notices().transientWarning(tr("pleaseMakeAChoice"));
            return false;
        }
        roundSet_.faceUUID = face->uuid;
        updateTextFields();
        return true;
    };
    // Offers only faces of the group the page was made with. That group stays current, because the
    // wizard drops the distance pages whenever the start page is left.
    nav().popup<XDisplayBlockingDialogFaceSelection>(
        scope_,
        {.title = tr("xdCustomRoundEndSet_FaceToUse"),
         .choices = XLogicFace::fetchFaceGroupFacesSorted(*XLogicFaceGroup::fetchFaceGroup(faceGroup_)),
         .currentChoice = XLogicFace::fetchFace(roundSet_.faceUUID),
         .callOnOk = chosen});
}

void XDisplayCustomRoundEndSet::handleUpdateDistance() {
    const auto chosen = [this](const Ptr<XLogicDistance>& distance) {
        roundSet_.distanceUUID = distance->uuid;
        updateTextFields();
    };
    // The dialog starts from the distance the set has now. Unlike the choice of faces, it is not
    // given the face group.
    nav().popup<XDisplayBlockingDialogDistance>(
        scope_, {.title = tr("xdCustomRoundEndSet_SetsDistance"),
                 .distance = XLogicDistance::fetchDistance(roundSet_.distanceUUID),
                 .callOnOk = chosen});
}
