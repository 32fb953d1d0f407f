#include "scoring/panel/EndNavigation.h"

#include "app/Navigation.h"
#include "app/routes/rounds.h"
#include "base/Notices.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "data/signals.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/targets/XLogicFace.h"
#include "scoring/panel/endRules.h"

namespace scoring {

auto EndNavigation::storing(auto action) {
    return [this, action](auto... answer) { view_.store([&] { action(answer...); }); };
}

void EndNavigation::begin(const Ptr<XLogicEnd>& wanted) {
    if (set().ends().empty() && set().endsInSet == 0 && !set().isLocked()) set().addEnd();
    if (const auto first = endToOpen(set(), wanted); first && (first->roundEnd || first->getFace()))
        view_.showEnd(first);
    else
        moveToNextEnd(first ? first : set().fetchFirstEnd());
}

void EndNavigation::finish() {
    scope_.clear();
    if (!focus_.setEnd || end().isLocked()) return;
    if (!end().isComplete) set().settleMatch();
    if (end().haveArrowsBeenShot() && !set().isIndividualMatch()) setCheckMarkState(true);
    if (end().shotsTakenCount() == 0 && picksRoundEnds(set())) end().setRoundEnd(nullptr);
}

void EndNavigation::onLastEndButtonRelease() {
    const auto before = set().lastEnd(end());
    if (!before) return;
    if (isOutOfSight(before)) return refuse(tr("sceneEditEnd_mirrorCannotMoveToUnshotEnds"));
    if (!end().isLocked() && end().haveArrowsBeenShot()) setCheckMarkState(true);
    if (!before->roundEnd && picksRoundEnds(set())) return moveToNextEnd(before);  // it was passed over
    show(before, "last");
}

void EndNavigation::onNextEndButtonRelease() {
    const auto move = [this] { moveToNextEnd(nextEnd()); };
    if (end().isLocked())
        return isOutOfSight(set().nextEnd(end())) ? refuse(tr("sceneEditEnd_mirrorCannotMoveToUnshotEnds"))
                                                  : move();
    if (!end().haveArrowsBeenShot() && hasJustMoved()) return;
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
    handleCheckMarkTap();
}

void EndNavigation::onSetPointsButtonRelease() {
    askForMatchResult([] {});
}

void EndNavigation::handleCheckMarkTap() {
    if (const auto reason = end().whyLocked()) return refuse(*reason);
    if (end().isComplete) return setCheckMarkState(false);
    if (!isMatch() && !end().haveArrowsBeenShot()) return refuse(tr("sceneEditEndNotMarkedYet"), 2000);
    setCheckMarkState(true);
    if (isMatch())
        view_.showEndOfEndSet();
    else if (end().isFinalEnd())
        completeEndSet();
}

bool EndNavigation::isMatch() const {
    return set().round()->roundType->isWAMatchPlay();
}

void EndNavigation::setCheckMarkState(bool isComplete) {
    if (end().isComplete == isComplete) return;
    Transaction transaction;
    end().setIsComplete(isComplete);
    if (isComplete) set().settleMatch();  // not before: a slip in an earlier end must not cost the later ones
    transaction.commit();
    notices().playSound(isComplete ? "checkmarkOn" : "checkmarkOff");
}

void EndNavigation::completeOrVerifyMove(std::function<void()> move) {
    if (end().haveArrowsBeenShot()) {
        setCheckMarkState(true);
        return move();
    }
    if (hasJustMoved()) return;
    confirm(scope_, tr("sceneEditEndNotComplete"), tr("sceneEditEndVerifyMove"), storing(move));
}

bool EndNavigation::hasJustMoved() const {
    constexpr double doubleTapMs = 300;
    return movedAtMs_ && Clock::ms() - *movedAtMs_ < doubleTapMs;
}

void EndNavigation::completeEndSet() {
    set().markEndsCompleteIfPossible();
    if (set().isComplete()) return view_.showEndOfEndSet();
    warningAlert(tr("sceneEditEndNotDoneYet"));
}

void EndNavigation::askForMatchResult(std::function<void()> whenStored) {
    matchResult_.ask(scope_, [this, whenStored] {
        setCheckMarkState(end().haveArrowsBeenShot());
        whenStored();
    });
}

void EndNavigation::moveOnInMatch() {
    if (isMatchOverAt(end())) return view_.showEndOfEndSet();
    if (end().haveArrowsBeenShot()) moveToNextEnd(nextEnd());
}

// A match cannot be decided while an end is missing from it, which the archer may have left unnoticed.
Ptr<XLogicEnd> EndNavigation::nextEnd() const {
    const auto passedOver = isMatch() && !set().isLocked() ? endPassedOverBefore(end()) : nullptr;
    if (passedOver) notices().transientWarning(tr("completeEndFirst"), 2000, false);
    return passedOver ? passedOver : set().nextEnd(end());
}

// Screens that list ends listen for their end-set; this one, which goes by identifiers, stays as it is.
void EndNavigation::createAndMoveToNextEnd() {
    const auto added = set().addEnd();
    show(added, "newItem");
    recordChanged({RowAction::Insert, set().table(), added->uuid});
}

void EndNavigation::moveToNextEnd(const Ptr<XLogicEnd>& candidate) {
    if (!candidate) return;
    if (set().isLocked() || candidate->shotsTakenCount() > 0) return show(candidate);
    if (picksRoundEnds(set())) return chooseRoundEnd(*candidate);
    if (!candidate->roundEnd || !hasStations(set())) return show(candidate);
    if (!candidate->is3DStation()) return chooseStation();
    candidate->lacksAnimal() ? choose3DStation() : show(candidate);
}

void EndNavigation::chooseRoundEnd(const XLogicEnd& candidate) {
    std::vector<ChoiceItem> targets;
    for (const auto& target : set().roundSet->roundEnds) {
        const auto face = target->getFace();
        targets.push_back({target->arrowDescription(), face ? face->getDisplayString() : ""});
    }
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
        if (station->shotsTakenCount() > 0) continue;
        stations.push_back({station->getDisplayString()});
        ids.push_back(station->uuid);
    }
    const auto visit = [this, ids](int chosen) { show(set().findEndWithUUID(ids[chosen])); };
    offer(tr("sceneEditEndSelectEndTypeTitle2"), stations, visit, !focus_.setEnd);
}

void EndNavigation::choose3DStation() {
    const auto event = set().round()->event();
    const auto visit = [this](Uuid chosen) { show(set().findEndWithUUID(chosen)); };
    const auto stay = [this, isAtStation = bool(focus_.setEnd)] {
        if (!isAtStation) view_.leave();
    };
    notices().playSound("forwardButton");
    nav().overlay(scope_, route::OverlayEndList{.archer = event->archerUUID.value_or(event->ownerUUID),
                                                .endSet = set().uuid,
                                                .chosen = storing(visit),
                                                .cancelled = storing(stay)});
}

void EndNavigation::offer(std::string title, std::vector<ChoiceItem> items, std::function<void(int)> chosen,
                          bool backLeaves) {
    if (items.size() == 1) return chosen(0);
    notices().playSound("openOverlayScene");
    nav().overlay(scope_, route::OverlayEditableChoice{.title = std::move(title),
                                                       .items = [items] { return items; },
                                                       .chosen = storing(chosen),
                                                       .cancelled = storing([this, backLeaves] {
                                                           if (backLeaves) view_.leave();
                                                       })});
}

void EndNavigation::show(const Ptr<XLogicEnd>& next, std::string_view sound) {
    if (!next) return view_.leave();  // it was deleted while the archer chose
    notices().playSound(sound);
    movedAtMs_ = Clock::ms();
    view_.showEnd(next);
}

}  // namespace scoring
