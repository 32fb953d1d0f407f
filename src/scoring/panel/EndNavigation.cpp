/*
 * Decides which end comes next and when an end is marked as complete, with questions to the archer
 * in between. A button handler checks for locks, missing arrows and missing match results, and
 * then may complete the end and move on. The way leads through moveTo, which asks for a target or
 * station if the end needs one, to show, which hands the end to the view. Answers that come later
 * run on fresh records, since a resume may have replaced the old ones. Open questions hang on
 * scope_, and finish closes them.
 */
#include "scoring/panel/EndNavigation.h"

#include "app/Navigation.h"
#include "app/routes/rounds.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/signals.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/targets/XLogicFace.h"
#include "scoring/panel/endRules.h"

namespace scoring {

using model::EndChoice;

// Must stand above its callers, because its return type is deduced from the body. The step refers
// to the answer by reference, so withFreshRecords has to run it before it returns.
auto EndNavigation::answering(auto action) {
    return [this, action](auto... answer) { view_.withFreshRecords([&] { action(answer...); }); };
}

void EndNavigation::begin(const Ptr<XLogicEnd>& wanted) {
    // A set without a fixed number of ends starts empty and gets its first end here, unless it is
    // locked.
    if (set().ends().empty() && set().endsInSet == 0 && !set().isLocked()) set().addEnd();
    const auto first = isOutOfSight(wanted) ? set().currentEnd() : wanted;
    if (!first) return moveTo(set().fetchFirstEnd());
    const EndChoice open = first->choiceBefore();  // its station has been chosen before
    // A station counts as chosen here, so the end is shown directly, without the sound and the
    // second-tap guard of show.
    open == EndChoice::Target || open == EndChoice::Animal ? moveTo(first) : view_.showEnd(first);
}

// A practice end gives up its empty places when it is finished. Whoever only looks at one leaves them:
// another device may have shot arrows there that this one has not heard of yet.
bool EndNavigation::mayFinishUnasked() const {
    // An end of six places with four arrows, untouched on this screen, is left as it is.
    return changedEnd_ == end().uuid || end().shotsTakenCount() == int(end().shots().size());
}

void EndNavigation::finish() {
    scope_.clear();
    // The steps below read the end in focus, which does not exist while the first station is being
    // chosen.
    if (!focus_.setEnd || end().isLocked()) return;
    finishUnasked();
    releaseTarget();
}

// An end of a match stays open, since it may still lack the opponent's result.
void EndNavigation::finishUnasked() {
    if (end().isLocked() || !mayFinishUnasked()) return;
    if (!end().isComplete) set().settleMatch();
    if (end().haveArrowsBeenShot() && !set().isIndividualMatch()) setCheckMarkState(true);
}

void EndNavigation::onLastEndButtonRelease() {
    const auto before = set().lastEnd(end());
    if (!before) return;
    if (isOutOfSight(before)) return refuse(tr("sceneEditEnd_mirrorCannotMoveToUnshotEnds"));
    finishUnasked();
    moveTo(before, "last");
}

void EndNavigation::onNextEndButtonRelease() {
    const auto move = [this] { moveToNextEnd(); };
    // A locked end is neither completed nor asked about; the archer can just look at the next one.
    if (end().isLocked())
        return isOutOfSight(set().nextEnd(end())) ? refuse(tr("sceneEditEnd_mirrorCannotMoveToUnshotEnds"))
                                                  : move();
    // show has just started this wait, so a double tap does not run on through an end that has no
    // arrows yet.
    if (!end().haveArrowsBeenShot() && secondTap_.isExpected()) return;
    if (isMatch() && !end().matchMetrics.value_or(MatchMetrics{}).opponentScore)
        return askForMatchResult([this] { moveOnInMatch(); });
    if (isMatch() && !end().haveArrowsBeenShot()) return refuse(tr("completeEndFirst"), 500, false);
    completeOrVerifyMove(move);
}

void EndNavigation::onPlusEndButtonRelease() {
    completeOrVerifyMove([this] { createAndMoveToNextEnd(); });
}

void EndNavigation::onCheckMarkEndButtonRelease() {
    if (const auto reason = end().whyLocked()) return refuse(*reason);
    if (!end().haveArrowsBeenShot()) return refuse(tr("sceneEditEndNotMarkedYet"), 2000);
    if (isMatch() && !set().isMatchComplete()) return askForMatchResult([this] { moveOnInMatch(); });
    completeEnd();
}

void EndNavigation::onSetPointsButtonRelease() {
    // The empty step stores the result without leaving the end.
    askForMatchResult([] {});
}

void EndNavigation::handleCheckMarkTap() {
    // A double tap could otherwise complete the end and reopen it at once.
    if (secondTapOnCheckMark_.isExpected()) return;
    secondTapOnCheckMark_.expect();
    canBeReopened(end()) ? setCheckMarkState(false) : onCheckMarkEndButtonRelease();
}

bool EndNavigation::isMatch() const {
    return set().round()->roundType->isWAMatchPlay();
}

void EndNavigation::setCheckMarkState(bool isComplete) {
    // An unchanged state makes no sound and does not count as a change by the archer.
    if (end().isComplete == isComplete) return;
    Transaction transaction;
    end().setIsComplete(isComplete);
    if (isComplete) set().settleMatch();  // may draw whose arrow was closer, and that is final
    transaction.commit();
    archerChangedEnd();
    notices().playSound(isComplete ? "checkmarkOn" : SoundName("checkmarkOff"));
}

void EndNavigation::completeOrVerifyMove(std::function<void()> move) {
    if (end().haveArrowsBeenShot()) {
        setCheckMarkState(true);
        return move();
    }
    // The plus button has no earlier check for a second tap, so it is caught here before the
    // question opens.
    if (secondTap_.isExpected()) return;
    confirm(scope_, tr("sceneEditEndNotComplete"), tr("sceneEditEndVerifyMove"), answering(move));
}

void EndNavigation::completeEnd() {
    setCheckMarkState(true);
    if (isMatch())
        view_.showEndOfEndSet();
    else if (end().isFinalEnd())
        completeEndSet();
}

void EndNavigation::completeEndSet() {
    set().markEndsCompleteIfPossible();
    // Reached from the final end, although an earlier one may still be open. Then the archer gets
    // a warning and stays.
    if (set().isComplete()) return view_.showEndOfEndSet();
    warningAlert(tr("sceneEditEndNotDoneYet"));
}

void EndNavigation::askForMatchResult(std::function<void()> whenStored) {
    matchResult_.ask(scope_, [this, whenStored] {
        // A result alone does not complete the end: without arrows it is left open, or opened
        // again.
        setCheckMarkState(end().haveArrowsBeenShot());
        whenStored();
    });
}

void EndNavigation::moveOnInMatch() {
    // After the final end of a decided match comes the summary. In other cases an end with arrows
    // leads on, and one without arrows stays in view.
    if (set().isMatchComplete() && end().isFinalEnd()) return view_.showEndOfEndSet();
    if (end().haveArrowsBeenShot()) moveToNextEnd();
}

void EndNavigation::createAndMoveToNextEnd() {
    // Does not pass through moveTo, so no target or station is asked for.
    show(set().addEnd(), "newItem");
}

void EndNavigation::moveToNextEnd() {
    const auto next = set().nextEnd(end());
    // The next end can lie before this one: from end 6 back to end 3, 3 < 6 gives the warning.
    const bool wasPassedOver = next && next->endOfSet < end().endOfSet;
    if (wasPassedOver) notices().transientWarning(tr("completeEndFirst"), 2000, false);
    moveTo(next);
}

void EndNavigation::moveTo(const Ptr<XLogicEnd>& candidate, SoundName sound) {
    if (!candidate) return;
    switch (candidate->choiceBefore()) {
        case EndChoice::Nothing:
            return show(candidate, sound);
        case EndChoice::Target:
            return chooseRoundEnd(*candidate);
        case EndChoice::Station:
            return chooseStation();
        case EndChoice::Animal:
            return choose3DStation(*candidate);
    }
}

void EndNavigation::chooseRoundEnd(const XLogicEnd& candidate) {
    std::vector<ChoiceItem> targets;
    for (const auto& target : set().roundSet->roundEnds) {
        const auto face = target->getFace();
        targets.push_back({target->arrowDescription(), face ? face->getDisplayString() : ""});
    }
    // Keeps the identifier, not the candidate, which may be replaced or deleted before the answer
    // comes. The index fits because the list was built in the order of roundEnds.
    const auto bind = [this, id = candidate.uuid](int chosen) {
        const auto next = set().findEndWithUUID(id);
        if (next) next->setRoundEnd(set().roundSet->roundEnds.at(chosen));
        show(next);
    };
    offer(tr("sceneEditEndSelectEndTypeTitle") + std::to_string(candidate.endOfSet), targets, bind, true);
}

void EndNavigation::chooseStation() {
    std::vector<ChoiceItem> stations;
    std::vector<Uuid> ids;
    for (const auto& station : set().sortEnds(SortOrder::Increasing)) {
        // Stations with arrows are left out, so an index in the list is not a station's number.
        // ids grows in step with the list to translate it.
        if (station->shotsTakenCount() > 0) continue;
        stations.push_back({station->getDisplayString()});
        ids.push_back(station->uuid);
    }
    const auto visit = [this, ids](int chosen) { show(set().findEndWithUUID(ids[chosen])); };
    offer(tr("sceneEditEndSelectEndTypeTitle2"), stations, visit, !focus_.setEnd);
}

// Only the archer knows at which station they begin. From then on the list proposes the next one.
void EndNavigation::choose3DStation(const XLogicEnd& candidate) {
    const auto visit = [this](Uuid chosen) { show(set().findEndWithUUID(chosen)); };
    // Remembers whether an end was in focus when the question was asked: then a cancel stays
    // there, otherwise it leaves the screen.
    const auto stay = [this, isAtStation = bool(focus_.setEnd)] {
        if (!isAtStation) view_.leave();
    };
    notices().playSound("forwardButton");
    nav().overlay(scope_, route::OverlayEndList{
                              .archer = set().round()->event()->shooter(),
                              .endSet = set().uuid,
                              .proposed = focus_.setEnd ? std::optional(candidate.uuid) : std::nullopt,
                              .chosen = answering(visit),
                              .cancelled = answering(stay)});
}

void EndNavigation::offer(std::string title, std::vector<ChoiceItem> items, std::function<void(int)> chosen,
                          bool backLeaves) {
    // A single choice is taken at once, without a question or its sound.
    if (items.size() == 1) return chosen(0);
    notices().playSound("openOverlayScene");
    nav().overlay(scope_, route::OverlayEditableChoice{.title = std::move(title),
                                                       .items = [items] { return items; },
                                                       .chosen = answering(chosen),
                                                       .cancelled = answering([this, backLeaves] {
                                                           if (backLeaves) view_.leave();
                                                       })});
}

void EndNavigation::show(const Ptr<XLogicEnd>& next, SoundName sound) {
    if (!next) return view_.leave();  // it was deleted while the archer chose
    notices().playSound(sound);
    secondTap_.expect();
    // At this point end() is still the one being left. If the same end is shown again, it must
    // keep the target that was just chosen for it.
    if (focus_.setEnd && next->uuid != end().uuid) releaseTarget();
    view_.showEnd(next);
}

// On an unmarked course, an end that was not shot gives its target back.
void EndNavigation::releaseTarget() {
    if (end().choiceBefore() == EndChoice::Target) end().setRoundEnd(nullptr);
}

}  // namespace scoring
