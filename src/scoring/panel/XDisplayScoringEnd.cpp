/*
 * Shows one end of a set at a time for scoring, with a card or a face to enter its shots, and
 * keeps totals, buttons and description in step with it. Button presses and entered shots lead to
 * withFreshRecords, which looks the records up again, runs the requested step and redraws the
 * totals. A step that shows an end reaches updateEndInFocus, which rebuilds the entry before the
 * description and the scores that depend on it. focus_ is the shared state; a lookup replaces it,
 * so read records from it inside the step, not before.
 */
#include "scoring/panel/XDisplayScoringEnd.h"

#include "app/Navigation.h"
#include "app/goForward.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "app/routes/analysis.h"
#include "app/routes/rounds.h"
#include "app/routes/scoring.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "data/signals.h"
#include "equipment/animals/animalTile.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/matches/matchRules.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/changeEntryType.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicAnimal.h"
#include "platform/transitions.h"
#include "scoring/XDisplayEndDescription.h"
#include "scoring/XDisplayEndOfEndSetOptions.h"
#include "scoring/card/RecentEntries.h"
#include "scoring/panel/CardEntry.h"
#include "scoring/panel/EndControls.h"
#include "scoring/panel/FaceEntry.h"
#include "scoring/panel/ScoreLines.h"

using namespace scoring;

namespace {

constexpr double animalEdge = 44;

// The rounds and stations whose description was shown, newest first.
const Setting<std::string> described{"describedRounds", ""};

// Asking also changes the answer: an unknown subject is put in front and counts as known from then
// on. A UUID's text has 36 characters and the space makes 37, so the cut at 3700 keeps 100 whole
// entries and drops the oldest when another arrives. A known subject is not moved forward.
bool isFirstLookAt(const Uuid& subject) {
    constexpr std::size_t remembered = 100 * 37;  // 100 identifiers: a coach goes from archer to archer
    const std::string known = described.get(), id(subject.text());
    if (known.find(id) != known.npos) return false;
    described.set((id + ' ' + known).substr(0, remembered));
    return true;
}

}  // namespace

XDisplayScoringEnd::XDisplayScoringEnd(Options options)
    : options_(std::move(options)),
      focus_{options_.endSet},
      navigation_(focus_, {.showEnd = [this](const Ptr<XLogicEnd>& end) { updateEndInFocus(end); },
                           .showEndOfEndSet = [this] { displayEndOfRoundOptions(); },
                           .leave = options_.doGoBack,
                           .withFreshRecords = std::bind_front(&XDisplayScoringEnd::withFreshRecords, this)}),
      timer_(focus_, std::bind_front(&XDisplayScoringEnd::withFreshRecords, this)),
      recentEntries_(std::make_shared<RecentEntries>()) {
    const double width = options_.size->w;
    controls_ = add<EndControls>({.width = width,
                                  .places = options_.places,
                                  .lastEnd = navigate(&EndNavigation::onLastEndButtonRelease),
                                  .nextEnd = navigate(&EndNavigation::onNextEndButtonRelease),
                                  .plusEnd = navigate(&EndNavigation::onPlusEndButtonRelease),
                                  .checkMarkButton = navigate(&EndNavigation::onCheckMarkEndButtonRelease),
                                  .checkMarkTap = navigate(&EndNavigation::handleCheckMarkTap),
                                  .matchPoints = matchRule(focus_.endSet->round()->roundType->matchTypeEnum)
                                                     ? navigate(&EndNavigation::onSetPointsButtonRelease)
                                                     : nullptr});
    const ControlPlaces& places = options_.places;
    scoreLines_ = add(std::make_shared<ScoreLines>(*focus_.endSet, places.scoresRoom(width)));
    scoreLines_->moveTo(places.scoresFromLeft, 0);
    animalGroup_ = add(ui::group({.x = places.animal.x, .y = places.animal.y}));
    entryGroup_ = add(ui::group());
    descriptionOverlay_ = add(std::make_shared<XDisplayEndDescription>());

    setupChanged.connect(scope_, [this] {
        if (focus_.setEnd) withFreshRecords([this] { updateEndInFocus(focus_.setEnd); });
    });
    // Comes last because the callbacks given to navigation_ draw into the controls, score lines
    // and groups created above. Without a requested end it is passed nullptr.
    navigation_.begin(options_.setEnd ? focus_.endSet->findEndWithUUID(*options_.setEnd) : nullptr);
}

bool XDisplayScoringEnd::isTouchHandling() const {
    return faceEntry_ && faceEntry_->isTouchHandling();
}

// Tells whether a changed record affects what is on screen; without an end in focus none does.
// Shots count if they belong to this end, and ends also if they are its neighbours. At the first
// or last end a missing neighbour is null, which the helper treats as no match.
bool XDisplayScoringEnd::concerns(const RecordChange& change) const {
    const auto& [set, end] = focus_;
    if (!end) return false;
    const auto is = [&](const Ptr<Record>& record) {
        return record && change.table == record->table() && change.uuid == record->uuid;
    };
    const auto archer = XLogicUser::fetchIfExists(options_.archer);
    if (change.is<XLogicShot>()) return end->hasShotWithUUID(change.uuid);
    if (change.is<XLogicEvent>()) return change.uuid == set->round()->eventUUID;
    if (change.is<XLogicEquipConfig>()) return archer && change.uuid == archer->currentEquipConfigUUID;
    if (change.is<XLogicEnd>()) return is(end) || is(set->lastEnd(*end)) || is(set->nextEnd(*end));
    return is(set) || is(set->round()) || is(archer);
}

void XDisplayScoringEnd::goToPreviousEnd() {
    if (focus_.setEnd) navigateNow(&EndNavigation::onLastEndButtonRelease);
}

void XDisplayScoringEnd::goToNextEnd() {
    if (!focus_.setEnd) return;
    // Takes the same step as the forward button would. If the end offers neither Next nor Plus,
    // nothing happens.
    const EndButtons::Forward forward = endButtonsOf(*focus_.setEnd).forward;
    if (forward == EndButtons::Forward::Next) navigateNow(&EndNavigation::onNextEndButtonRelease);
    if (forward == EndButtons::Forward::Plus) navigateNow(&EndNavigation::onPlusEndButtonRelease);
}

void XDisplayScoringEnd::changeToTargetScoring() {
    changeEntryType(XEnumEntryType::TARGET);
}

void XDisplayScoringEnd::changeToScoreCardScoring() {
    changeEntryType(XEnumEntryType::CARD);
}

// A locked set refuses both types, and a set with shots taken via the score card also refuses the
// face. The leading :: is needed because this method hides the free function of the same name. The
// end is then shown again, since showEntry chooses between card and face by the stored type.
void XDisplayScoringEnd::changeEntryType(XEnumEntryType type) {
    withFreshRecords([&] {
        XLogicSet& set = *focus_.endSet;
        if (const auto reason = set.whyLocked()) return refuse(*reason);
        if (type == XEnumEntryType::TARGET && set.shotsTakenViaScoreCard() > 0)
            return refuse(whyNotOnFace(set), 4000);
        ::changeEntryType(set, type);
        if (focus_.setEnd) updateEndInFocus(focus_.setEnd);
    });
}

void XDisplayScoringEnd::refresh(EndInFocus fresh) {
    // Must be read before updateEndInFocus, which destroys the face entry together with its
    // selection.
    const auto selected = faceEntry_ ? faceEntry_->selectedSlot() : std::nullopt;
    focus_ = std::move(fresh);
    if (focus_.setEnd) updateEndInFocus(focus_.setEnd);
    if (selected && faceEntry_) faceEntry_->selectArrow(*selected);
}

// Unlike refresh, keeps the entry that is on screen and hands a face the new record. Scores and
// description are not redrawn here.
void XDisplayScoringEnd::resume(EndInFocus same) {
    focus_ = std::move(same);
    if (!focus_.setEnd) return;
    focus_.setEnd->beginScoring();  // a station's number is stored only with its first arrow
    if (faceEntry_) faceEntry_->resume(focus_.setEnd);
}

void XDisplayScoringEnd::finish() {
    // With the database closed or the records not found, focus_ keeps its set but no end. It has
    // to be settled before navigation_ and timer_ finish.
    const auto fresh = db().isOpen() ? focus_.lookedUpAgain() : std::nullopt;
    focus_ = fresh.value_or(EndInFocus{focus_.endSet});  // an end that is gone is not stored again
    navigation_.finish();
    timer_.finish();
}

void XDisplayScoringEnd::updateEndInFocus(Ptr<XLogicEnd> end) {
    end->beginScoring();
    // The fade is skipped for the first end, when there was none in focus before. Showing the same
    // end again does fade.
    if (std::exchange(focus_.setEnd, end)) {
        set(ui::Prop::Alpha, .2);
        ui::to(scope_, *this, {.alpha = 1, .ms = 300});
    }
    showAnimal();
    // Has to precede the description and the scores: the first is positioned by the card's rows or
    // the face's buttons, and the second updates the instruction of whichever entry now exists.
    showEntry();
    timer_.endCameIntoFocus();
    showDescriptionOverlay();
    updateScores();
    if (options_.endChangedCallback) options_.endChangedCallback(*end);
}

void XDisplayScoringEnd::showAnimal() {
    animalGroup_->clear();
    const auto animal = focus_.setEnd->roundEnd ? focus_.setEnd->roundEnd->animal() : nullptr;
    if (animal) animalGroup_->add(animalTile(scope_, animal, animalEdge));
}

void XDisplayScoringEnd::showEntry() {
    const ui::Size size = options_.size;
    const auto& end = focus_.setEnd;
    const double scrollOffset = cardEntry_ ? cardEntry_->scrollOffset() : 0;
    entryGroup_->clear();
    // The zoom callback may have left the group in front, and the face that would send it back is
    // about to be dropped.
    entryGroup_->toBack();
    faceEntry_.reset();
    cardEntry_.reset();
    // In this case both entries stay null, which is why the other methods test them before use.
    if (!end->getFace() || !end->set()->round()->scoringStyle) {
        entryGroup_->add(ui::text({.text = tr("sceneEditEnd_noFace"),
                                   .at = {size.w / 2, size.h / 2},
                                   .font = ItalicFontName,
                                   .fontSize = 16,
                                   .width = size.w - 60,
                                   .align = ui::Align::Centre,
                                   .color = "VERY_DARK_ORANGE"}));
        return;
    }
    const auto started = [this] { descriptionOverlay_->hideDescription(); };
    const auto entered = [this] { withFreshRecords([this] { navigation_.archerChangedEnd(); }); };
    const auto zoomed = [this](bool isZoomed) { isZoomed ? entryGroup_->toFront() : entryGroup_->toBack(); };
    if (focus_.endSet->entryTypeEnum == XEnumEntryType::CARD)
        cardEntry_ = entryGroup_->add<CardEntry>({.setEnd = end,
                                                  .size = size,
                                                  .top = options_.places.cardTop,
                                                  .startScoringCallback = started,
                                                  .updateCallback = entered,
                                                  .scrollOffset = scrollOffset,
                                                  .recent = recentEntries_});
    else
        faceEntry_ = entryGroup_->add<FaceEntry>(
            {.setEnd = end,
             .size = size,
             .pixelDiameter = options_.pixelDiameter,
             .places = options_.places,
             .archer = options_.archer,
             .startScoringCallback = started,
             .zoomCallback = zoomed,
             .changeShot = std::bind_front(&XDisplayScoringEnd::changeShot, this)});
}

// On a course every station is described; on a target range it is enough once a round.
void XDisplayScoringEnd::showDescriptionOverlay() {
    const XLogicEnd& end = *focus_.setEnd;
    const auto round = focus_.endSet->round();
    // Decides whose shots and whose identifier count below. With two stations shot and none at the
    // third, a course still describes the third, as its own count is 0; on a target range or in
    // practice the round's earlier shots suppress it.
    const bool isToldOnce = round->event()->categoryTypeEnum == XEnumCategoryType::TARGET ||
                            round->roundType->isPracticeSession();
    const int shots = isToldOnce ? round->shotsTakenCount() : end.shotsTakenCount();
    if (shots > 0 || !end.getFace()) return descriptionOverlay_->hideDescription();

    const bool isStation = end.roundEnd && !focus_.endSet->isMatch();
    descriptionOverlay_->setDescription(isStation ? end.roundEnd->getDescription() : end.getDescription());
    const double belowCard = cardEntry_ ? cardEntry_->rowsBottom() : 0, bottom = options_.size->h;
    const bool coversCard = cardEntry_ && !descriptionOverlay_->fitsBetween(belowCard, bottom);
    // The order of the tests matters: a description that does not fit beneath the card is not
    // marked as seen, so it can still appear later, for example on the face. On a face, a second
    // look at the end described last leaves the overlay as it is, so a redraw does not close a
    // text that is being read. A card hides it.
    if (coversCard || !isFirstLookAt(isToldOnce ? round->uuid : end.uuid)) {
        if (cardEntry_ || describedEnd_ != end.uuid) descriptionOverlay_->hideDescription();
        return;
    }
    describedEnd_ = end.uuid;
    descriptionOverlay_->moveTo(options_.size->w / 2, options_.size->h / 2);
    if (faceEntry_)
        descriptionOverlay_->keepBetween(options_.places.animal.y + animalEdge, faceEntry_->buttonsTop());
    if (cardEntry_) descriptionOverlay_->keepBetween(belowCard, bottom);
    descriptionOverlay_->showDescription();
}

// May run twice for one step, once from updateEndInFocus and once from withFreshRecords. The
// second run does not repeat the pop of the end's total, because ScoreLines finds the text
// unchanged.
void XDisplayScoringEnd::updateScores() {
    if (!focus_.setEnd) return;
    scoreLines_->show(*focus_.setEnd);
    controls_->show(*focus_.setEnd);
    if (faceEntry_) faceEntry_->updateInstruction();
    if (cardEntry_) cardEntry_->updateInstruction(*focus_.setEnd);
}

void XDisplayScoringEnd::displayEndOfRoundOptions() {
    const auto moveOn = [this] {
        // Looked up when the choice is made, not when the popup opens; if no unshot set remains,
        // nothing happens.
        if (const auto next = focus_.endSet->round()->getNextUnshotEndSet(*focus_.endSet))
            (*options_.showEndSet)(next->uuid);
    };
    XDisplayEndOfEndSetOptions::Options choices{.pixelDiameter = options_.pixelDiameter,
                                                .endSet = focus_.endSet,
                                                .onNextEndSet = moveOn,
                                                .onReturnToRoundList = options_.doGoBack};
    if (edition() == Edition::Archer) {  // a coach goes on with the next archer
        choices.onSummary = [this] { goForward(route::SceneSummaryRound{.round = focus_.endSet->round()}); };
        choices.onAnalysis = [this] {
            goForward(route::SceneAnalysis{.archer = options_.archer, .endSet = focus_.endSet});
        };
    }
    nav().popup<XDisplayEndOfEndSetOptions>(scope_, choices);
}

// Totals are computed from the records in memory, so these must be up to date. After a failure they hold
// values that were not stored.
void XDisplayScoringEnd::withFreshRecords(const std::function<void()>& step) {
    const auto fresh = focus_.lookedUpAgain();
    // Two cases ask for a refresh. If the records are gone, the step is not run at all. If the
    // lookup yields another set object, the step runs on the new records, but the entry on screen
    // was built from the old ones and has to be rebuilt.
    if (!fresh || fresh->endSet != focus_.endSet) scope_.afterOpen(0, options_.refresh);
    if (!fresh) return;
    focus_ = *fresh;
    try {
        step();
    } catch (...) {
        scope_.afterOpen(0, options_.refresh);
        throw;
    }
    updateScores();
}

// Takes an identifier instead of a shot because the lookup may replace the objects the face holds;
// the shot is searched for in the end that is current after it. The change comes before
// archerChangedEnd, so navigation sees the new values.
void XDisplayScoringEnd::changeShot(const Uuid& id, const std::function<void(XLogicShot&)>& change) {
    withFreshRecords([&] {
        for (const auto& shot : focus_.setEnd->shots())
            if (shot->uuid == id) change(*shot);
        navigation_.archerChangedEnd();
    });
}

void XDisplayScoringEnd::navigateNow(Step step) {
    withFreshRecords([&] { (navigation_.*step)(); });
}

std::function<void()> XDisplayScoringEnd::navigate(Step step) {
    // The step is captured by value, since the button calls this function long after navigate has
    // returned.
    return [this, step] { navigateNow(step); };
}
