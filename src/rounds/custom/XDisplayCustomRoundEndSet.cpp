#include "rounds/custom/XDisplayCustomRoundEndSet.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/appConstants.h"
#include "base/text/utilsString.h"
#include "base/tr.h"
#include "display/dialogs/choices/XDisplayBlockingDialogFaceSelection.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDistance.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

XDisplayCustomRoundEndSet::XDisplayCustomRoundEndSet(const Options& options)
    : WizardPage(options.maxWidth,
                 tr("xdCustomRoundEndSet_ConfigDistance") + " #" + std::to_string(options.roundSetIndex + 1),
                 3),
      options_(options) {
    face_ = addRow({tr("xdCustomRoundEndSet_WhatSizeTarget"), "TARGETSIZE", [this] { handleUpdateFace(); }});
    distance_ =
        addRow({tr("xdCustomRoundEndSet_WhatDistance"), "DISTANCE", [this] { handleUpdateDistance(); }});
    updateTextFields();
    addSteppers(options.maxWidth);
}

void XDisplayCustomRoundEndSet::addSteppers(double width) {
    const auto counted = [](int count, const std::string& what) {
        return std::to_string(count) + ' ' + what;
    };

    const auto stepArrows = [this](int direction) {
        int& arrows = roundSet().shotsPerEnd;
        arrows = std::clamp(arrows + direction, 1, rounds::TargetDraft::mostArrowsPerEnd);
    };
    addStepper(utilsString::capitalized(tr("xdCustomRoundEndSet_ArrowsPerEnd")),
               {width, "ARROWS", stepArrows, [=, this] {
                    return counted(roundSet().shotsPerEnd, tr("xdCustomRoundEndSet_ArrowsPerEnd"));
                }});

    const auto stepEnds = [this](int direction) {
        int& ends = roundSet().endsInSet;
        ends = std::clamp(ends + direction, 1, appConstants::maxEndsPerSet);
    };
    addStepper(tr("xdCustomRoundEndSet_HowManyEnds"),
               {width, "ENDS", stepEnds,
                [=, this] { return counted(roundSet().endsInSet, tr("xdCustomRoundEndSet_EndsInSet")); }});

    const auto stepSeconds = [this](int direction) {
        if (const auto next = rounds::nextSeconds(roundSet().secondsPerEnd, direction))
            roundSet().secondsPerEnd = *next;
        else
            refuse();
    };
    const auto row = addStepper(
        tr("xdCustomRoundEndSet_TimePerEnd"),
        {width, "SECONDS", stepSeconds,
         [=, this] { return counted(roundSet().secondsPerEnd, tr("xdCustomRoundEndSet_SecondsPerEnd")); }});
    row->appendItem<XDText>({.text = tr("xdCustomRoundEndSet_LaterEnable"),
                             .font = ItalicFontName,
                             .fontSize = 10,
                             .scalingToWidthX = width - 20},
                            {.x = 10});
}

void XDisplayCustomRoundEndSet::updateTextFields() {
    face_->setData1Text(XLogicFace::fetchFace(roundSet().faceUUID)->getDisplayString());
    distance_->setData1Text(XLogicDistance::fetchDistance(roundSet().distanceUUID)->getDisplayString());
}

void XDisplayCustomRoundEndSet::handleUpdateFace() {
    const auto chosen = [this](const Ptr<XLogicFace>& face) {
        if (!face) {
            notices().transientWarning(tr("pleaseMakeAChoice"));
            return false;
        }
        roundSet().faceUUID = face->uuid;
        updateTextFields();
        return true;
    };
    nav().popup<XDisplayBlockingDialogFaceSelection>(
        scope_, {.title = tr("xdCustomRoundEndSet_FaceToUse"),
                 .choices = XLogicFace::fetchFaceGroupFacesSorted(*options_.draft.faceGroup()),
                 .currentChoice = XLogicFace::fetchFace(roundSet().faceUUID),
                 .callOnOk = chosen});
}

void XDisplayCustomRoundEndSet::handleUpdateDistance() {
    const auto chosen = [this](const Ptr<XLogicDistance>& distance) {
        roundSet().distanceUUID = distance->uuid;
        updateTextFields();
    };
    nav().popup<XDisplayBlockingDialogDistance>(
        scope_, {.title = tr("xdCustomRoundEndSet_SetsDistance"),
                 .distance = XLogicDistance::fetchDistance(roundSet().distanceUUID),
                 .callOnOk = chosen});
}
