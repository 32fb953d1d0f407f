/*
 * Lets the archer score an end by dragging arrows from a tray onto the target face.
 * handleDisplayArrowTouch leads a touch through pickUp, which finds the shot and opens a drag,
 * through showDraft, which follows the finger, to release, which stores the draft or takes the
 * arrow back. Shots are changed through options_.changeShot, and showShots then draws the slots
 * again from the records. drag_, touchedSlot_ and rising_ belong to one touch and end in release.
 * The tray needs the finished face, and both must stand in place before the shots are shown.
 */
#include "scoring/panel/FaceEntry.h"

#include <cmath>

#include "base/Notices.h"
#include "base/time/Clock.h"
#include "base/tr.h"
#include "data/queries.h"
#include "data/settings/Setting.h"
#include "display/quickTabs/XDQuickTab.h"
#include "model/equipment/XLogicArrow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/equipment/XLogicShaft.h"
#include "model/matches/matchRules.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/XLogicEvent.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicAnimal.h"
#include "platform/widgets.h"
#include "scoring/metrics/XDisplayShotMetrics.h"
#include "scoring/panel/endRules.h"
#include "scoring/team/XDisplayQuiverTeam.h"

namespace scoring {

namespace {

const Setting<double> faceAlphaPercent{"faceAlpha", 100};
constexpr double tabsReach = 6 * XDQuickTab::height;  // from the bottom: five tabs above a gap of one

Ptr<XLogicShaft> shaftInUse(const Ptr<XLogicQuiver>& quiver) {
    // Without a quiver the shaft of a default one is used, because showShots reads the diameter
    // without a check.
    return quiver ? quiver->shaft() : XLogicQuiver().shaft();
}

// Moves a point that lies in or close to a button to the nearest free side of that button.
ui::Point besideButtons(ui::Point at, const std::vector<ui::Rect>& buttons,
                        const std::function<bool(ui::Point)>& isFree) {
    constexpr double air = 4;
    for (const ui::Rect& button : buttons) {
        const double left = button.x - air, right = button.x + button.w + air, top = button.y - air,
                     bottom = button.y + button.h + air;
        // For a button at (100, 50) with side 35, the point (105, 60) lies within the grown edges
        // 96 to 139 and 46 to 89. The left side is 9 away and the top 14, so it goes to (96, 60),
        // or to (105, 46) if the left is not free.
        if (at.x < left || at.x > right || at.y < top || at.y > bottom) continue;
        std::vector<ui::Point> sides{{left, at.y}, {right, at.y}, {at.x, top}, {at.x, bottom}};
        std::erase_if(sides, std::not_fn(isFree));
        const auto distance = [at](ui::Point to) { return std::hypot(to.x - at.x, to.y - at.y); };
        // The next button is tested with the moved point. If no side is free, the point stays
        // where it is.
        if (!sides.empty()) at = std::ranges::min(sides, {}, distance);
    }
    return at;
}

}  // namespace

FaceEntry::FaceEntry(Options options)
    : options_(std::move(options)),
      end_(*options_.setEnd),
      team_(TeamEnd::of(*end_)),
      magnifier_({.opened =
                      [this](XDisplayFace&) {
                          // Reads quiver_, which addQuiver sets later, so the magnifier must not
                          // open before the constructor has got that far.
                          quiver_->selectArrow({});
                          makeRoomForZoom(true);
                      },
                  .closed = [this] { makeRoomForZoom(false); }}) {
    addAlphaSlider();
    addFace();
    addQuiver();

    quiver_->moveTo(0, options_.size->h - quiver_->realHeight());
    // Needs the height of the tray, and must come before showShots, which works out from the
    // face's place whether a miss lies under a button.
    placeFace();
    showShots();
    for (int slot = 1; slot <= quiver_->slotCount(); ++slot) quiver_->arrow(slot)->settle();
    // The hint is for an end that is still untouched and open, and in which arrows are not
    // measured before they are placed.
    if (!hasScoredShots() && !end_->isLocked() && !measuresShots(*end_)) quiver_->beckon();
}

void FaceEntry::selectArrow(int slot) {
    if (slot <= quiver_->slotCount()) quiver_->selectArrow(slot);
}

void FaceEntry::resume(Ptr<XLogicEnd> same) {
    // The callbacks reach the end through this member, so they see the new record without being
    // set again.
    end_ = std::move(same);
    if (const auto slot = selectedSlot())
        quiver_->arrow(*slot)->setSelected(true);  // a suspend has removed the rings around it
}

void FaceEntry::addAlphaSlider() {
    const auto remember = [](double percent) { faceAlphaPercent.set(percent); };
    // Keeps the slider below the animal: in a panel 420 high the first value is 70, and with the
    // animal at 50 the slider starts at 98.
    const double belowAnimal = options_.places->animal.y + 48;
    add(ui::slider({.at = {-14, std::max(options_.size->h / 2 - 140, belowAnimal), ui::TopLeft},
                    .value = faceAlphaPercent.get(),
                    .vertical = true,
                    .onMove = [this](double percent) { updateFaceAlpha(percent); },
                    .onRelease = remember}))
        ->name = "faceAlpha";
}

void FaceEntry::addFace() {
    XDisplayFace::Options options{.pixelDiameter = options_.pixelDiameter,
                                  .scoringStyle = end_->set()->round()->scoringStyle,
                                  .aspectChangeCallback = [] {}};  // stored with the next arrow
    // An end without a fixed number of arrows reports 0 and can be grouped, too; just the end of a
    // single arrow cannot.
    if (end_->getShotsPerEnd() != 1) options.doClusteringCallback = [this] { doClustering(); };
    constexpr double buttonsReach = 9;  // how far the buttons of the face reach below it
    const double aboveTray = options_.size->h - tray().height;
    double widest = options_.pixelDiameter;
    const auto faceFrom = [&](double top) {  // smaller over a tray of three rows or more
        // With a widest diameter of 300, a tray that begins at 360 and a top of 66, the face gets
        // 360 - 9 - 66 = 285.
        options.pixelDiameter = std::min(widest, aboveTray - buttonsReach - top);
        return displayFaceFactory(*end_->getFace(), options);
    };
    face_ = faceFrom(options_.places->faceTop);
    // Whether there are spots in the corners is known only from a built face. So the first one
    // serves as a probe and is replaced before anything is added to the panel.
    if (face_->hasSpotsInUpperCorners()) {
        // The left side is the lower edge of a face of full width, centred between the panel's top
        // and the tray. If it comes below the top of the quick tabs, the face must fit between
        // them; as it is centred, their width is given up on both sides. faceFrom sees the new
        // value because it captures widest by reference.
        const bool reachesTabs = (aboveTray + widest) / 2 > options_.size->h - tabsReach;
        if (reachesTabs) widest = std::min(widest, options_.size->w - 2 * (XDQuickTab::width + 1));
        face_ = faceFrom(cornerSpotsTop());
    }
    add(face_);
    if (const auto animal = end_->roundEnd ? end_->roundEnd->animal() : nullptr)
        face_->limitAspects(animal->faceAspects);
    if (end_->faceAspect) face_->updateAspect(*end_->faceAspect);
    updateFaceAlpha(faceAlphaPercent.get());
    magnifier_.watch(face_);
}

Tray FaceEntry::tray() const {
    // Worked out from the data alone, because addFace needs the height before the quiver exists.
    // The test must be the same as in addQuiver, or the face would be fitted to the wrong tray.
    return XDisplayQuiverTeam::canShow(team_) ? XDisplayQuiverTeam::trayOf(team_, options_.size->w)
                                              : trayOf(*end_);
}

void FaceEntry::addQuiver() {
    const XDisplayQuiver::Options quiver{
        .tray = tray(),
        .maxWidth = options_.size->w,
        .displayFaceMeasurements = face_->getMeasurements(),
        .isNumbered = end_->set()->numberedArrows,
        .arrowTouchCallback = [this](int slot,
                                     const ui::Touch& touch) { handleDisplayArrowTouch(slot, touch); },
        .recallCallback = [this](int slot) { recallArrow(slot); },
        .measureCallback = [this](int slot) { measureShot(slot); },
        .metricsOf = [this](int slot) -> Ptr<Component> {
            const auto shot = shotIn(slot);
            // Without measurements there is no box. Otherwise a new one is built at each call, as
            // it does not follow later changes of the shot.
            if (!shot || !shot->hasMetrics()) return nullptr;
            return std::make_shared<XDisplayShotMetrics>(*shot, .66 * options_.size->w);
        }};
    quiver_ = XDisplayQuiverTeam::canShow(team_) ? add<XDisplayQuiverTeam>({quiver, team_})
                                                 : add<XDisplayQuiver>(quiver);
}

void FaceEntry::updateFaceAlpha(double percent) {
    // At 0 percent the face keeps an alpha of .05 and does not vanish.
    const double alpha = std::clamp(percent / 100, .05, 1.);
    face_->setFaceAlpha(alpha);
    face_->setZoomFaceAlpha(alpha);
}

// Spots in the upper corners must not lie under the end buttons.
double FaceEntry::cornerSpotsTop() const {
    // Beside a header without a name this is max(60, 50 + 26) = 76, in the own row max(42, 2 + 26)
    // = 42.
    return std::max(options_.places->faceTop, options_.places->buttonsTop + 26);
}

void FaceEntry::placeFace() {
    const double top = options_.places->faceRoomTop, radius = face_->pixelDiameter() / 2,
                 bottom = options_.size->h - quiver_->realHeight();
    double y = (top + bottom) / 2;
    // With a room from 20 to 360 the middle is 190. A face of 270 with corner spots that start at
    // 76 is pushed down to 76 + 135 = 211 and ends at 346.
    if (face_->hasSpotsInUpperCorners()) y = std::max(y, cornerSpotsTop() + radius);
    face_->moveTo(options_.size->w / 2, y);
}

// A miss that lies under a button or a quick tab is shown beside it, where it can be picked up.
void FaceEntry::keepClearOfButtons(XDisplayShot& arrow) const {
    const ui::Size size = options_.size;
    std::vector<ui::Rect> buttons{
        {size.w - XDQuickTab::width, size.h - tabsReach, XDQuickTab::width, tabsReach}};
    const bool isMatch = matchRule(end_->set()->round()->roundType->matchTypeEnum);
    for (const ui::Rect& button : options_.places->buttons(size.w, isMatch))
        buttons.push_back({button.x, 0, button.w, button.y + button.h});  // the header is above
    for (const ui::Rect& button : face_->buttons()) {
        // The buttons of the face are given in the coordinates of its image, while the other
        // rectangles are in those of the panel.
        const ui::Point corner = fromStage(face_->faceImage->toStage({button.x, button.y}));
        buttons.push_back({corner.x, corner.y, button.w, button.h});
    }
    const auto isFree = [&](ui::Point to) {
        const bool isOutside = to.x < 0 || to.x > size.w || to.y < 0 || to.y > size.h - quiver_->realHeight();
        const ui::Point onFace = face_->faceImage->fromStage(toStage(to));
        // The new place must score nothing as well, or a miss would look like a hit.
        return !isOutside && face_->scoreArrowOnFace(onFace, 0, false).score == 0;
    };

    const ui::Point at = besideButtons(fromStage(arrow.toStage({})), buttons, isFree);
    // moveTo counts from the arrow's parent, so the point goes back over the stage. Just the
    // picture moves; the stored shot keeps its place.
    const ui::Point own = arrow.parent()->fromStage(toStage(at));
    arrow.moveTo(own.x, own.y);
}

void FaceEntry::updateInstruction() {
    // If the end has no fixed number of arrows, the instruction stays until the slots are used up.
    const int perEnd = end_->getShotsPerEnd(), most = perEnd > 0 ? perEnd : quiver_->slotCount();
    quiver_->showInstruction(canBeReopened(*end_)             ? tr("sceneEditEndMarkedComplete")
                             : end_->shotsTakenCount() < most ? quiver_->usualInstruction()
                                                              : "");
}

// Shows every arrow as it is stored.
void FaceEntry::showShots() {
    auto placed = shotsBySlot(*end_);
    const auto measured = measuredShotsBySlot(*end_);
    const bool isMeasuredFirst = measuresShots(*end_);
    const auto usualShaft = shaftInUse(end_->quiver());  // the members of a team have their own
    // The arrows on the zoomed face are added again below, so the old ones have to go first.
    face_->clearZoomArrows();
    for (int slot = 1; slot <= quiver_->slotCount(); ++slot) {
        // placed is not const, because the brackets insert a null shot for an empty slot.
        const auto& shot = placed[slot];
        quiver_->arrow(slot)->setShaft((shot    ? shot->shaft()
                                        : team_ ? shaftInUse(quiverAt(*end_, slot))
                                                : usualShaft)
                                           ->diameter);
        // An empty slot gets its arrow back in the tray, and so does a shot that the face does not
        // place.
        if (!shot || !face_->placeArrow(quiver_->arrow(slot), *shot)) quiver_->showWaiting(slot);
        if (!shot) {
            if (isMeasuredFirst && !measured.contains(slot)) quiver_->showWaitingForMetrics(slot);
            continue;
        }
        // Starts from the place that placeArrow has just set, so it cannot come earlier.
        if (shot->score == 0) keepClearOfButtons(*quiver_->arrow(slot));
        quiver_->showScored(slot, shot->fetchScoreString());
        face_->placeArrowOnZoom(*shot->plotted(), appColors::normalShotStyle);
    }
}

void FaceEntry::makeRoomForZoom(bool isZoomed, std::optional<int> draggedSlot) {
    quiver_->hideUnquiveredArrows(isZoomed, draggedSlot);
    options_.zoomCallback(isZoomed);
}

void FaceEntry::handleDisplayArrowTouch(int slot, const ui::Touch& touch) {
    if (touch.phase == ui::Phase::Began) {
        magnifier_.close();
        touch.target->takeFocus();
    } else if (touch.phase != ui::Phase::Moved) {
        release(slot, touch);
    } else {
        // touchedSlot_ stays set even if the pick-up is refused. So the refusal is told once in a
        // touch and not with each move, and drag_ stays empty until the finger is lifted.
        if (!std::exchange(touchedSlot_, slot)) pickUp(slot, touch.ms);
        if (!drag_) return;
        constexpr double tremble = 5;
        // Once set, this stays set, even if the finger returns to its start. A way of 3 across and
        // 4 down is 5 and counts as a move.
        drag_->hasMoved |= std::hypot(touch.x - touch.xStart, touch.y - touch.yStart) >= tremble;
        drag_->path.move({touch.x, touch.y}, touch.ms);
        showDraft(slot);
    }
}

void FaceEntry::pickUp(int slot, double ms) {
    const auto shot = shotToTake(slot);
    if (!shot) return;

    // Comes before the changes below, since it notes whether the arrow was taken from the face or
    // from the tray.
    drag_.emplace(dragOf(shot, slot, ms));
    notices().playSound("arrowPickup");
    clearClustering();
    quiver_->selectArrow({});
    for (const auto& [other, placed] : shotsBySlot(*end_))
        if (placed == shot && other != slot) quiver_->showWaiting(other);  // another try at the same animal
    makeRoomForZoom(true, slot);
    quiver_->arrow(slot)->setShaft(drag_->gear.shaft->diameter);
    quiver_->arrow(slot)->showZoomState(true);
    quiver_->arrow(slot)->toFront();
    // The old hit would otherwise stay in the zoomed view beside the arrow that is being dragged.
    face_->removeShotFromZoom(shot->uuid);
    face_->showZoom(true);
    rising_ = scope_.eachFrame([this, slot](double) { raise(slot); });
}

// An arrow that is merely pressed stays where it is.
void FaceEntry::raise(int slot) {
    // drag_ is set here as long as release cancels the frames before it empties drag_.
    if (!drag_->hasMoved) return;
    // The drag started with the time of a touch, so touches and Clock::ms() must count from the
    // same moment.
    if (!drag_->path.rise(Clock::ms())) scope_.cancel(rising_);
    showDraft(slot);
}

Ptr<XLogicShot> FaceEntry::shotToTake(int slot) const {
    // Runs before the lock is read, and so even if the arrow is then refused.
    options_.startScoringCallback();
    const auto lock = end_->whyLocked();
    const auto shot = lock || end_->isComplete ? nullptr : shotFor(slot);
    // The first reason that applies is told. The test for a missing shot must stand before
    // lacksNumber, which reads the shot.
    const auto reason = lock                       ? *lock
                        : end_->isComplete         ? tr("sceneEditEndMarkedComplete")
                        : !shot                    ? tr("sceneEditEndMaxArrowsPlaced")
                        : lacksNumber(*shot, slot) ? tr("xdScoreCard_needsQuiver")
                                                   : "";
    if (reason.empty()) return shot;
    refuse(reason, 2000);
    return nullptr;
}

// Arrows without a number would push each other out of their slots. A coach has not got the quivers of all
// her archers, and cannot choose another setup for them.
bool FaceEntry::lacksNumber(const XLogicShot& shot, int slot) const {
    return end_->set()->numberedArrows && options_.archer == db().currentUserUUID && !shotIn(slot) &&
           !gearFor(shot, slot).arrow;
}

Ptr<XLogicShot> FaceEntry::shotIn(int slot) const {
    const auto placed = shotsBySlot(*end_)[slot];
    // A shot on the face goes before one that has so far only been measured.
    return placed ? placed : measuredShotsBySlot(*end_)[slot];
}

Ptr<XLogicShot> FaceEntry::shotFor(int slot) const {
    if (const auto placed = shotsBySlot(*end_)[slot]) return placed;
    const int perEnd = end_->getShotsPerEnd();
    // A team that shoots one arrow per end is let through: release recalls the other arrows after
    // the new one is placed.
    if (team_ && perEnd > 1 && end_->shotsTakenCount() >= perEnd) return nullptr;
    const auto group = quiver_->traySlot(slot).groupNumber;
    if (!group) return end_->getUnshotShot(slot);
    const auto shots = end_->shots();
    // Groups count from 1, so group 3 takes shots[2]. A group beyond the last shot gives none, and
    // shotToTake then reports that the arrows are used up.
    return *group <= std::ssize(shots) ? shots[*group - 1] : nullptr;
}

// A shot that was placed or measured before keeps the shaft and the number that it was shot with. One that
// was taken back and still has its setup gets those of that quiver: on the score card it had no shaft.
FaceEntry::Gear FaceEntry::gearFor(const XLogicShot& shot, int slot) const {
    if (shotIn(slot)) return {.shaft = shot.shaft(), .arrow = shot.arrow()};
    const auto quiver = quiverFor(shot, slot);
    // A setup that was chosen on another device may still be on its way. Until then, the latest one here
    // tells best how thick the arrows are.
    const auto latest = quiver ? nullptr : XLogicEquipConfig::fetchMostRecentEquipConfig(shot.archerUUID);
    const auto known = latest ? latest->quiver() : quiver;
    // The latest setup lends its shaft but never a number, which would name an arrow of another
    // quiver.
    return {.shaft = known ? known->shaft() : shot.shaft(),
            .arrow = quiver && end_->set()->numberedArrows ? quiver->arrow(slot) : shot.arrow()};
}

FaceEntry::Drag FaceEntry::dragOf(const Ptr<XLogicShot>& shot, int slot, double ms) const {
    const auto round = end_->set()->round();
    const Gear gear = gearFor(*shot, slot);
    // If the round does not count the place in the group, each arrow is scored as the first.
    const bool countsPlace = face_->geometry().countsPlaceIn(*round->roundType);
    return {.shot = shot,
            .gear = gear,
            .path{*face_,
                  {.startMs = ms,
                   .shaftRadiusCm = gear.shaft->diameter / 2,
                   .useInsideOut = round->useInsideOut,
                   .placeInGroup = countsPlace ? quiver_->traySlot(slot).arrowOfGroup : 1}},
            .isFromFace = shotsBySlot(*end_).contains(slot)};
}

void FaceEntry::showDraft(int slot) {
    XDisplayShot& arrow = *quiver_->arrow(slot);
    const ui::Point at = arrow.parent()->fromStage(face_->faceImage->toStage(drag_->path.facePoint()));
    // The label disappears where letting go would take the arrow back, so the archer sees it
    // beforehand.
    const std::string label = goesBack(*drag_) ? "" : drag_->path.draft().label;
    arrow.moveTo(at.x, at.y);
    arrow.setLabels(label, drag_->gear.arrow ? std::optional(drag_->gear.arrow->number) : std::nullopt);
    quiver_->showDraft(slot, label);
    face_->positionZoomFace(drag_->path.facePoint());
}

// A finger that aims at the lowest rings is over the tray, too. So only misses go back: a new arrow over the
// slots, one from the face anywhere on the tray.
bool FaceEntry::goesBack(const Drag& drag) const {
    if (drag.path.draft().score != 0) return false;
    const ui::Point finger = drag.path.finger();
    // isOverSlots takes the point on the stage, but the height of the tray is compared in the
    // panel's own units.
    return quiver_->isOverSlots(finger) ||
           (drag.isFromFace && fromStage(finger).y > options_.size->h - quiver_->realHeight());
}

void FaceEntry::release(int slot, const ui::Touch& touch) {
    touchedSlot_.reset();
    scope_.cancel(rising_);
    // Moving from an optional leaves it engaged, so drag_ is also reset. The rest of the method
    // works with the local drag.
    std::optional<Drag> drag = std::move(drag_);
    drag_.reset();
    if (!drag) return;
    quiver_->arrow(slot)->showZoomState(false);
    makeRoomForZoom(false);
    face_->showZoom(false);
    // Nothing has been stored so far, so drawing the records again undoes the pick-up.
    if (touch.phase == ui::Phase::Cancelled || !drag->hasMoved) return showShots();

    // Comes before goesBack, so that a finger that slips over the tray while it lifts does not
    // take back an arrow that had rested elsewhere.
    drag->path.lift(touch.ms);
    if (goesBack(*drag)) return drag->isFromFace ? recallArrow(slot) : showShots();

    options_.changeShot(drag->shot->uuid, [&](XLogicShot& shot) {
        shot.shaftUUID = drag->gear.shaft->uuid;
        if (drag->gear.arrow) shot.arrowUUID = drag->gear.arrow->uuid;
        if (const TraySlot& from = quiver_->traySlot(slot); from.groupNumber)
            shot.clusterShotNumber = from.arrowOfGroup;
        // Stores the hit of the draft itself, so the score is the one that was shown last or at
        // the rest.
        shot.place(drag->path.draft().hit(), face_->faceAspect());
    });
    if (team_ && end_->getShotsPerEnd() == 1) recallOthers(slot);
    showShots();
    notices().playSound("arrowRelease");
    quiver_->arrow(slot)->settle();
}

void FaceEntry::recallArrow(int slot) {
    const auto shot = shotIn(slot);
    if (!shot) return;
    if (const auto reason = shot->whyLocked()) return refuse(*reason, 1800);
    if (end_->isComplete) return refuse(tr("xdQuiver_MarkedComplete"), 500, false);
    options_.changeShot(shot->uuid, &XLogicShot::recallShot);
    notices().playSound("arrowPickup");
    // The groups were computed with this arrow and no longer fit.
    clearClustering();
    showShots();
}

// Where one arrow counts for the whole team, the last one placed replaces the others.
void FaceEntry::recallOthers(int slot) {
    // The loop runs over a map made before the first recall, so the changes do not disturb it.
    for (const auto& [other, shot] : shotsBySlot(*end_))
        if (other != slot) options_.changeShot(shot->uuid, &XLogicShot::recallShot);
}

// The arrow is stored with the measurement, so that numbered arrows can be told apart.
void FaceEntry::measureShot(int slot) {
    const auto shot = shotToTake(slot);
    if (!shot) return;
    // Keeps the identifier, because the record may be replaced while the time runs. The setup,
    // too, is looked up when the measurement arrives.
    measurement_.begin([this, slot, id = shot->uuid](double seconds, int stars) {
        options_.changeShot(id, [&](XLogicShot& measured) {
            const Gear gear = gearFor(measured, slot);
            measured.shaftUUID = gear.shaft->uuid;
            if (gear.arrow) measured.arrowUUID = gear.arrow->uuid;
            measured.measure(seconds, stars);
        });
        showShots();
    });
}

void FaceEntry::doClustering() {
    notices().playSound("click");
    // A second call takes the groups away again.
    if (clustering_) return clearClustering();
    const auto archer = XLogicUser::fetchIfExists(*options_.archer);  // who may have left their coach
    clustering_ = utilsAnalysis::doClustering(*face_, end_->getShotArrows(),
                                              archer ? GroupThresholds::of(*archer) : GroupThresholds{});
    if (clustering_->groups.count() > 0) return;
    // An empty result must not stay, or the next click would clear it instead of trying again.
    clearClustering();
    notices().transientWarning(tr("sceneEditEndNoClustersFound"), 1000, true);
}

void FaceEntry::clearClustering() {
    if (clustering_) clustering_->clear();
    clustering_.reset();
}

}  // namespace scoring
