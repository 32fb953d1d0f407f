/*
 * Lets the user choose, slot by slot, which shots and groups appear on a face. The constructor
 * thins both series, adds the face, sorts the shots into `slots_` and gives each slot a marker. A
 * tap then runs `step`, which picks the next state, and `setState`, which updates the marker, the
 * halos and `shown_`. No shots are drawn before the first tap. Tap handlers and `shown_` hold
 * slots by address, so `slots_` must not be resized once the markers exist.
 */
#include "FaceLogic/plots/FacePlotBySlot.h"

#include "base/Notices.h"
#include "base/appConstants.h"
#include "base/log.h"
#include "base/tr.h"
#include "model/targets/XLogicFace.h"

using namespace faces;
using State = XDWidgetShotSlot::State;

const FacePlotBySlot::Numbering FacePlotBySlot::byEnd{
    .numberOf = [](const PlottedShot& shot) { return shot.endOfSet; },
    .highest = appConstants::maxEndsPerSet,
    .gapAboveSliders = 35,
};
// A shot without an arrow number counts as 0, which `sortIntoSlots` leaves out, as slots start at
// 1.
const FacePlotBySlot::Numbering FacePlotBySlot::byArrow{
    .numberOf = [](const PlottedShot& shot) { return shot.arrowNumber.value_or(0); },
    .highest = appConstants::maxArrowsPerQuiver,
    .gapAboveSliders = 30,
};

namespace {

bool isAssorted(const ShotStyle& style) {
    return style.colorScheme == ShotStyle::ColorScheme::ASSORTED;
}

// Only an assorted style takes the colour of the slot; another style looks the same in each slot.
ShotStyle styleIn(ui::Color slotColor, ShotStyle style) {
    if (isAssorted(style)) style.color = slotColor;
    return style;
}

}  // namespace

FacePlotBySlot::FacePlotBySlot(const Options& options, const Numbering& numbering)
    : FacePlot(300), archer_(options.archer) {
    ShotSeries series[] = {{thinned(options.shotData1, numbering.numberOf)},
                           {thinned(options.shotData2, numbering.numberOf)}};
    // `series` is passed as a span, so `addFaces` sees the filtered shots, whichever argument is
    // evaluated first.
    addFaces(XLogicFace::faceForPlotByArrow(keepKnownFaces(series)), series,
             {.aspectScale = .5, .isZoomable = options.isZoomable, .hintAlpha = 0, .aspectHintAlpha = 1});
    if (!isValid()) return;

    sortIntoSlots(series, numbering);
    const int count = int(slots_.size());
    for (int number = 1; number <= count; ++number) addSlot(number, options);

    // Seven ends take two rows: 300 + 50 + 35 = 385. The gap also has to clear the last row of
    // markers, which reach 5 + 17 beyond the height of the rows.
    double y = pixelDiameter_ + slotRowsHeight(count) + numbering.gapAboveSliders;
    y += addShotSlider(y);
    y += addFaceSlider(y, .3, true);
    effectiveHeight_ = y + options.yLegendOffset + 20;
}

void FacePlotBySlot::sortIntoSlots(std::span<const ShotSeries, 2> series, const Numbering& numbering) {
    for (const int which : {0, 1})
        for (const PlottedShot& shot : series[which].shots) {
            const int number = numbering.numberOf(shot);
            if (number < 1 || number > numbering.highest) {
                logOnce("Shots without a number get no slot in the plot");
                continue;
            }
            // The highest number decides how many slots there are: shots of ends 1 and 4 alone
            // make four, with 2 and 3 empty.
            if (number > std::ssize(slots_)) slots_.resize(number);
            slots_[number - 1].series[which].shots.push_back(shot);
        }
}

void FacePlotBySlot::addSlot(int number, const Options& options) {
    ShotSlot& slot = slots_[number - 1];
    auto& [first, second] = slot.series;
    const ui::Color color = appColors::getColor(appColors::lookupShotColor(number));
    first.style = styleIn(color, options.shotStyle1);
    second.style = styleIn(color, options.shotStyle2);
    slot.haloColor = isAssorted(options.shotStyle1) ? color : "GREEN";

    XDWidgetShotSlot::Options marker{.color = color, .slotNumber = number};
    // An empty slot still shows its marker, but does not react to taps.
    if (!first.shots.empty() || !second.shots.empty()) marker.onTap = [this, &slot] { step(slot); };
    const ui::Point at = slotPlace(number, pixelDiameter_);
    slot.marker = appendItem<XDWidgetShotSlot>(marker, {.x = at.x, .y = at.y});
}

void FacePlotBySlot::step(ShotSlot& slot) {
    notices().playSound("click");
    switch (slot.marker->state()) {
        case State::NONE:
            return setState(slot, State::SHOW_SHOT);
        case State::SHOW_SHOT:
            // `showGroups` has drawn the halos before the state changes. If it finds no group,
            // going back to NONE takes the shots off and drops the empty clusterings.
            if (showGroups(slot)) return setState(slot, State::SHOW_SHOT_AND_CLUSTER);
            notices().transientWarning(tr("sceneEditEndNoClustersFound"));
            return setState(slot, State::NONE);
        case State::SHOW_SHOT_AND_CLUSTER:
            return setState(slot, State::SHOW_CLUSTER);
        case State::SHOW_CLUSTER:
            return setState(slot, State::NONE);
    }
}

// Each face and series is clustered on its own, so three aspects yield six clusterings. All are
// kept, even those without a group, until `setState` gets NONE. One group anywhere is enough for
// true.
bool FacePlotBySlot::showGroups(ShotSlot& slot) {
    const GroupThresholds thresholds = GroupThresholds::of(*archer_);
    for (const PlotFace& on : faces_)
        for (const int which : {0, 1})
            slot.halos.push_back(utilsAnalysis::doClustering(*on.face(), on.ownOf(slot.series[which].shots),
                                                             thresholds,
                                                             {.ringColor = slot.haloColor,
                                                              .fringeColor = slot.haloColor,
                                                              .useFringePattern = which == 1}));
    return std::ranges::any_of(slot.halos, [](const auto& halos) { return halos.groups.count() > 0; });
}

void FacePlotBySlot::setState(ShotSlot& slot, State state) {
    slot.marker->setState(state);
    // The dots are there since SHOW_SHOT and the halos since `showGroups`, so nothing has to be
    // redrawn.
    if (state == State::SHOW_SHOT_AND_CLUSTER) return;
    if (state == State::NONE)
        for (utilsAnalysis::Clustering& halos : std::exchange(slot.halos, {})) halos.clear();
    // For SHOW_CLUSTER this takes off the shots, while the halos stay. Erasing before the push
    // also keeps a slot from being listed twice.
    std::erase(shown_, &slot);
    if (state == State::SHOW_SHOT) shown_.push_back(&slot);
    drawShots();
}

void FacePlotBySlot::drawShots() {
    std::vector<ShotSeries> all;
    for (const ShotSlot* slot : shown_) all.insert(all.end(), slot->series.begin(), slot->series.end());
    for (PlotFace& face : faces_) face.showShots(all);
}
