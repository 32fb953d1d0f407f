/*
 * Builds the editor for one station: a question, an optional distance entry, and below them a tab
 * of animals for each maker. The round's kind of distance decides in the constructor whether a
 * unit is set; an empty unit then means that no distance is shown, remembered or stored. The unit
 * buttons and the stepper work on the same two fields, and the animal lists share one selection.
 * The end itself stays untouched until `canSubmit` fetches it again, checks it and sets animal and
 * distance together.
 */
#include "scoring/stations/XDWidgetEdit3DEnd.h"

#include "XDCommon/rows/RadioGrid.h"
#include "XDCommon/tabs/XDTabBar.h"
#include "XDCommon/tabs/tabLook.h"
#include "XDCommon/texts/standardTexts.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "display/rows/StepperRow.h"
#include "equipment/animals/XDTabPanelAnimals.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"

namespace {

constexpr double margin = 8;
// Limits the count in whichever unit is chosen. A change of unit keeps the number, so 40 yards
// become 40 meters.
constexpr int farthest = 200;
constexpr std::array units{"Meters", "Yards", "Feet"};  // as stored, and the keys of their texts

// The unit is remembered as soon as it is chosen, the count when the choice has been stored.
const Setting<std::string> lastUnit{"sceneOverlayEditEnd_unitType", "Yards"};
const Setting<int> lastCount{"sceneOverlayEditEnd_unitCount", 40};

// `name` selects the animals and is the id of the tab; `captionKey` is translated for display.
struct Maker {
    const char *name, *captionKey;
};
constexpr Maker makers[] = {{"Generic", "generic"}, {"Rinehart", "rinehart"}, {"Delta", "delta"}};

}  // namespace

// The end must exist. A fixed distance fills in the entry, one still to be determined starts from
// the last used values, and otherwise `unit_` stays empty.
XDWidgetEdit3DEnd::XDWidgetEdit3DEnd(const Options& options) : setEnd_(*options.setEnd) {
    const auto end = XLogicEnd::fetchEndIfExists(setEnd_);
    const auto distance = end->roundEnd->distance();
    const auto type = distance ? distance->distanceTypeEnum : XEnumDistanceType::UNKNOWN;
    if (type == XEnumDistanceType::FIXED) {
        unit_ = distance->unitType;
        unitCount_ = distance->unitCount;
    } else if (type == XEnumDistanceType::TBD) {
        // The radio buttons need one of the three units, so another remembered text is replaced. A
        // remembered count of 250 becomes 200.
        unit_ = std::ranges::count(units, lastUnit.get()) ? lastUnit.get() : lastUnit.unset;
        unitCount_ = std::clamp(lastCount.get(), 1, farthest);
    }
    const double width = options.maxWidth - 2 * margin;
    const char* question = unit_.empty() ? "sceneOverlayEditEnd3D_splainationUnknownDistance"
                                         : "sceneOverlayEditEnd3D_splainationKnownDistance";
    const auto explanation =
        add(newSplaination({.text = tr(question), .at = {margin, 4, ui::TopLeft}, .width = width}));
    double y = 4 + explanation->size().h + 8;
    if (!unit_.empty()) y = addDistanceEntry(width, y);
    // The animals get the height that is left: with 400 in all and an explanation 40 high, `y` is
    // 52 without a distance entry, which leaves 340.
    addAnimals(*end, {width, options.maxHeight - y - margin}, y);
}

double XDWidgetEdit3DEnd::addDistanceEntry(double width, double y) {
    constexpr double stepperPitch = 44;
    const auto text = [this] { return std::to_string(unitCount_) + ' ' + tr(unit_); };
    const auto step = [this](int direction) { unitCount_ = std::clamp(unitCount_ + direction, 1, farthest); };
    // Made before the radio buttons, although it stands below them, because their callback
    // refreshes its text.
    const auto stepper = appendItem<StepperRow>(
        {.maxWidth = width, .name = "DISTANCE", .step = step, .text = text, .repeatMs = 150},
        {.x = margin, .y = y + RadioGrid::rowPitch + 6});

    // The reference is to the stepper itself, not to the local pointer, which is gone by the time
    // a button is pressed.
    const auto choose = [this, &stepper = *stepper](int place) {
        unit_ = units[place];
        lastUnit.set(unit_);
        stepper.showText();
    };
    std::vector<std::string> titles;
    for (const char* unit : units) titles.push_back(tr(unit));
    // Titles and `units` have the same order, so a place in the grid is an index into `units`:
    // "Yards" is place 1.
    appendItem<RadioGrid>({.maxWidth = width,
                           .titles = titles,
                           .columns = int(units.size()),
                           .fontSize = 14,
                           .chosen = int(std::ranges::find(units, unit_) - units.begin()),
                           .onChange = choose},
                          {.x = margin, .y = y});
    return y + RadioGrid::rowPitch + 6 + stepperPitch;
}

void XDWidgetEdit3DEnd::addAnimals(const XLogicEnd& end, ui::Size room, double y) {
    const auto faces = end.set()->round()->faceGroup;
    for (const Maker& maker : makers) {
        // `own` is taken before the panel is added, so it is the index the panel is about to get.
        // A choice in one tab clears the others, which leaves a single animal chosen over all
        // makers.
        const auto choose = [this, own = animals_.size()](const Ptr<XLogicAnimal>& animal) {
            selectedAnimal_ = animal;
            for (std::size_t i = 0; i < animals_.size(); ++i)
                if (i != own) animals_[i]->clearSelection();
        };
        animals_.push_back(appendItem<XDTabPanelAnimals>(
            {.maxWidth = room.w,
             .maxHeight = room.h - tabHeight,
             .id = maker.name,
             .name = tr(maker.captionKey),
             .animalList = XLogicAnimal::fetchAllAnimalsForFaceGroupGivenManufacturer(*faces, maker.name),
             .selectCallback = choose},
            {.x = margin, .y = y + tabHeight}));
    }
    // The bar takes the finished list of panels, so it comes last. It fills the strip of
    // `tabHeight` that they left free above them.
    appendItem<XDTabBar>({.maxWidth = room.w,
                          .uniqueNameForTabBar = "animalSelectorTabBar",
                          .tapPanels = {animals_.begin(), animals_.end()}},
                         {.x = margin, .y = y});
}

bool XDWidgetEdit3DEnd::canSubmit() {
    if (!selectedAnimal_) {
        refuse(tr("pleaseMakeAChoice"), 500, false);
        return false;
    }
    // The end may have been locked or removed while the editor was open, hence the new fetch.
    const auto end = XLogicEnd::fetchEndIfExists(setEnd_);
    if (!end || !end->canSetAnimal()) {
        refuse(end ? end->whyLocked().value_or(tr("warning_notOwner")) : tr("sceneEditEnd_nothingToScore"));
        return false;
    }
    // The distance is looked up before `setAnimal` runs. If that throws, neither the end nor the
    // remembered count has changed.
    end->setAnimal(*selectedAnimal_, chosenDistance());
    if (!unit_.empty()) lastCount.set(unitCount_);
    return true;
}

// Null means that no distance was asked for; a distance that was asked for but cannot be found is
// an error.
Ptr<XLogicDistance> XDWidgetEdit3DEnd::chosenDistance() const {
    if (unit_.empty()) return nullptr;
    if (auto distance = XLogicDistance::fetchFixedDistance(unitCount_, unit_)) return distance;
    throw Error("We could not find the distance .... with: " + unit_ + "  " + std::to_string(unitCount_));
}
