/*
 * Draws the tray and turns touches on it into callbacks for its owner. The constructor lays the
 * background, then the slots, then the arrows, and places_ holds slot n at index n - 1. The state
 * kept there decides what a tap does and whether the arrow is seen, and it is changed through
 * setState alone. At most one slot is selected, and selectArrow keeps its blinking, its rings and
 * the metrics display in step.
 */
#include "scoring/quiver/XDisplayQuiver.h"

#include <cmath>
#include "XDCommon/texts/squeeze.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "base/tr.h"
#include "display/quickTabs/XDQuickTab.h"
#include "platform/transitions.h"

namespace {

using State = XDisplayShotSlot::State;

// Centres the slots. If they would come near the quick tabs, they are centred in the room beside these.
double placeAcross(const scoring::Tray& tray, double width) {
    const auto& slots = tray.slots;
    // An empty tray has to leave here, since minmax needs at least one element.
    if (slots.empty()) return 0;
    const auto [left, right] =
        std::ranges::minmax(slots, {}, [](const scoring::TraySlot& slot) { return slot.at.x; });
    constexpr double air = 8;
    // The room before the slots counts as part of their width. Without such room, slots from 0 to
    // 240 in a width of 320 give (320 - 0 - 240) / 2 = 40, so the outer slots have their centres
    // 40 from either edge.
    const double centred = (width - (left.at.x - tray.roomBeforeSlots) - right.at.x) / 2;
    const double rightEdge = centred + right.at.x + XDisplayShotSlot::side / 2;
    return rightEdge + air > width - XDQuickTab::width ? centred - XDQuickTab::width / 2 : centred;
}

ui::NodeRef numberOfTry(const scoring::TraySlot& slot) {
    constexpr double side = 16;
    const auto disc = ui::group({.x = slot.numberAt.x, .y = slot.numberAt.y});
    disc->add(ui::box({.size = {side, side}, .corner = side / 2, .fill = "VERY_DARK_ORANGE"}));
    disc->add(ui::text(
        {.text = std::to_string(slot.arrowOfGroup), .font = BoldFontName, .fontSize = 12, .color = "WHITE"}));
    return disc;
}

}  // namespace

// options_ has to be set first, because tray() reads from it. chaf_ is added before shotGroup_ so
// that the background lies beneath the slots.
XDisplayQuiver::XDisplayQuiver(Options options) : options_(std::move(options)), chaf_(add(ui::group())) {
    addDecoration();
    shotGroup_ = add(ui::group({.x = placeAcross(tray(), options_.maxWidth)}));
    for (bool isMirrored = false; const ui::Point at : tray().groups) {
        const auto band = shotGroup_->add(ui::image({.file = {"facePlotting/arrowGroupBackground.png"},
                                                     .at = {at.x, at.y},
                                                     .size = ui::Size{96, 64}}));
        // The first band stays upright, the second is mirrored, and so on: three slots of a zigzag
        // run high, low, high, and the next three low, high, low.
        if (std::exchange(isMirrored, !isMirrored)) band->set(ui::Prop::YScale, -1);
    }
    // The bound comes from the tray, because slotCount() counts places_, which this loop is still
    // filling.
    for (int slot = 1; slot <= std::ssize(tray().slots); ++slot) addSlot(slot);
    // Arrows come after the slots, so that every arrow is drawn above all slots.
    for (int slot = 1; slot <= slotCount(); ++slot) addArrow(slot);
}

void XDisplayQuiver::addDecoration() {
    const double width = options_.maxWidth;
    consumeTouches(*chaf_->add(ui::box({.at = {0, 0, ui::TopLeft},
                                        .size = {width, realHeight()},
                                        .fill = {"WHITE", tray().backgroundAlpha}})));
    chaf_->add(ui::box({.at = {0, 0, ui::Left}, .size = {width, 2}, .fill = "ORANGE"}));
    instruction_ = chaf_->add(ui::text(
        {.at = {width / 2, 1, ui::Top}, .font = ItalicFontName, .fontSize = 9, .color = "RED_MEDIUM"}));
    showInstruction(usualInstruction());
    const auto help = chaf_->add(ui::text({.text = tray().help,
                                           .at = {width / 2, realHeight() - 1, ui::Bottom},
                                           .fontSize = 9,
                                           .color = "GRAY_DARK"}));
    squeeze(*help, lineRoom());
}

void XDisplayQuiver::showInstruction(const std::string& text) {
    // An empty usual instruction marks a tray without a line for it, so other texts are dropped
    // there too.
    if (usualInstruction().empty()) return;
    instruction_->text(text);
    squeeze(*instruction_, lineRoom());
}

void XDisplayQuiver::addSlot(int slot) {
    const scoring::TraySlot& place = traySlot(slot);
    const auto ring = shotGroup_->add(std::make_shared<XDisplayShotSlot>());
    ring->name = "slot" + std::to_string(slot);
    ring->hint = tr("quiver_arrow", slot);
    ring->moveTo(place.at.x, place.at.y);
    ring->onTap([this, slot](const ui::Tap& tap) { return tapSlot(slot, tap); });
    // Slots have to be added in rising order for the index to fit. The arrow stays null until
    // addArrow, so setState must not be called before that.
    places_.push_back({ring});
    if (options_.isNumbered)
        shotGroup_->add(ui::image({.file = {"numbers/number" + std::to_string(slot) + ".png"},
                                   .at = {place.numberAt.x, place.numberAt.y},
                                   .size = ui::Size{14, 14},
                                   .tint = {"WHITE", .9}}));
    else if (place.groupNumber)  // in the zigzag, the third try would be taken for the second
        shotGroup_->add(numberOfTry(place));
}

void XDisplayQuiver::addArrow(int slot) {
    const auto arrow = shotGroup_->add(std::make_shared<XDisplayShot>(options_.displayFaceMeasurements));
    arrow->name = "arrow" + std::to_string(slot);
    arrow->hint = tr("quiver_arrow", slot);
    arrow->onTouch([this, slot](const ui::Touch& touch) {
        if (!touch.beganHere) return false;
        // Taking hold of a scored arrow ends any selection before the owner hears of the touch, so
        // the metrics display is gone by then.
        if (places_[slot - 1].isScored()) selectArrow({});
        options_.arrowTouchCallback(slot, touch);
        return true;
    });
    // The arrow has to be stored first, since showWaiting sets its visibility and position through
    // places_.
    places_[slot - 1].arrow = arrow;
    showWaiting(slot);
}

bool XDisplayQuiver::tapSlot(int slot, const ui::Tap& tap) {
    // A slot that waits for its measurement cannot be selected: one tap asks for the measurement,
    // and further taps are consumed without effect.
    if (places_[slot - 1].state == State::ForMetrics) {
        selectArrow({});
        if (tap.count == 1) options_.measureCallback(slot);
        return true;
    }
    // One tap toggles the selection; a double tap clears it before the recall. The state is not
    // checked here, so recallCallback is also called for a slot whose arrow still waits.
    selectArrow(tap.count == 1 ? std::optional(slot) : std::nullopt);
    if (tap.count > 1) options_.recallCallback(slot);
    return true;
}

bool XDisplayQuiver::isOverSlots(ui::Point onStage) const {
    // Half of 34 plus 5 makes 22 to each side of a slot's centre, measured as a square in the
    // slot's own coordinates.
    constexpr double reach = XDisplayShotSlot::side / 2 + 5;  // an arrow may be taken by its very rim
    return std::ranges::any_of(places_, [onStage](const Place& place) {
        const ui::Point own = place.slot->fromStage(onStage);
        return std::abs(own.x) <= reach && std::abs(own.y) <= reach;
    });
}

void XDisplayQuiver::showScored(int slot, const std::string& label) {
    setState(slot, State::Scored);
    places_.at(slot - 1).slot->setSlotText(label);
}

void XDisplayQuiver::showWaiting(int slot) {
    setState(slot, State::ForMovement);
    places_.at(slot - 1).slot->setSlotText("");
    arrow(slot)->moveTo(traySlot(slot).at.x, traySlot(slot).at.y);
}

void XDisplayQuiver::showWaitingForMetrics(int slot) {
    // This clears the text and brings the arrow home, so that it appears in its slot later. It has
    // to come first, as it sets the state to ForMovement.
    showWaiting(slot);
    setState(slot, State::ForMetrics);
}

void XDisplayQuiver::setState(int slot, State state) {
    Place& place = places_.at(slot - 1);
    place.slot->setState(place.state = state);
    // This also shows an arrow again that hideUnquiveredArrows has hidden.
    place.arrow->visible(state != State::ForMetrics);
    if (place.isScored()) stopBeckoning();
}

void XDisplayQuiver::showDraft(int slot, const std::string& label) {
    // The state stays as it is, so the slot keeps its colours until the arrow is scored or sent
    // back.
    places_.at(slot - 1).slot->setSlotText(label);
}

void XDisplayQuiver::selectArrow(std::optional<int> slot) {
    const auto before = std::exchange(selected_, slot == selected_ ? std::nullopt : slot);
    // Going from slot 2 to slot 5 switches 2 off and 5 on. Choosing 5 again leaves selected_
    // empty, so 5 is only switched off.
    for (const std::optional<int> changed : {before, selected_}) {
        if (!changed) continue;
        places_[*changed - 1].slot->setSelected(changed == selected_);
        arrow(*changed)->setSelected(changed == selected_);
    }
    showMetrics();
}

void XDisplayQuiver::showMetrics() {
    if (metricsDisplay_) std::exchange(metricsDisplay_, nullptr)->remove();
    if (selected_) metricsDisplay_ = options_.metricsOf(*selected_);
    if (!metricsDisplay_) return;
    constexpr double air = 4;
    const ui::Size size = metricsDisplay_->measure();
    // The display stands above the tray's top edge, in the middle: a size of 200 by 60 in a width
    // of 320 goes to x = 60, y = -64.
    add(metricsDisplay_)->moveTo((options_.maxWidth - size.w) / 2, -(size.h + air));
    ui::from(scope_, *metricsDisplay_, {.alpha = 0, .ms = 300});
}

void XDisplayQuiver::beckon(int beats) {
    if (beats == 0 || places_.empty()) return;
    // The copy lives in chaf_, not in shotGroup_, so the sideways shift of that group has to be
    // added.
    const ui::Point start{shotGroup_->get(ui::Prop::X) + traySlot(1).at.x, traySlot(1).at.y};
    beckoning_ = chaf_->add(std::make_shared<XDisplayShotSlot>());
    beckoning_->name = "beckoning";
    beckoning_->overlapsOnPurpose = true;
    beckoning_->moveTo(start.x, start.y);
    // Each beat removes its copy before the next one makes another; the count falls to 0 and ends
    // the chain.
    const auto again = [this, beats] {
        std::exchange(beckoning_, nullptr)->remove();
        beckon(beats - 1);
    };
    ui::to(whileBeckoning_, *beckoning_,
           {.x = (start.x + options_.maxWidth / 2) / 2,
            .y = -90,
            .alpha = .2,
            .ms = 900,
            .delay = 700,
            .ease = ui::Ease::InOutQuad,
            .done = again});
}

void XDisplayQuiver::stopBeckoning() {
    // The transition has to go first: its last step removes beckoning_, which is null after the
    // next line, and would start another beat.
    whileBeckoning_.clear();
    if (const auto likeness = std::exchange(beckoning_, nullptr)) likeness->remove();
}

void XDisplayQuiver::hideUnquiveredArrows(bool isHidden, std::optional<int> except) {
    chaf_->visible(!isHidden);
    // Waiting arrows stay visible in their slots, and an arrow whose shot is still to be measured
    // stays hidden either way. Without a value, `except` equals no slot.
    for (int slot = 1; slot <= slotCount(); ++slot)
        arrow(slot)->visible(places_[slot - 1].state != State::ForMetrics &&
                             (!isHidden || !places_[slot - 1].isScored() || slot == except));
}
