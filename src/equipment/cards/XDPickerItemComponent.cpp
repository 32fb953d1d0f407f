/*
 * Shows a bow, a quiver or a setup as a card and offers actions on it while it is selected. What
 * differs in looks between the kinds stands in the table `cardKinds`, which the constructor,
 * `content` and the tray read by `gear_.kind`. The card keeps only a reference to its gear and
 * looks up the record each time, so `refresh` after an edit shows the new state and a vanished
 * record is noticed. `isSpare` decides both whether deletion is offered and whether it is carried
 * out.
 */
#include "equipment/cards/XDPickerItemComponent.h"

#include "XDCommon/media/XDProfileButton.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/cards/XDisplayActionTray.h"
#include "equipment/editors/GearEditor.h"
#include "equipment/editors/utilsEquipment.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/equipment/XLogicShaft.h"
#include "model/journal/XLogicMedia.h"

using equipment::Gear;

namespace {

using Lines = std::vector<CardContent::Line>;

// The cast is unchecked, here and in the next two functions: it relies on the table pairing each
// kind with the function for its record.
Lines bowLines(const Equipment& record) {
    const auto& bow = static_cast<const XLogicBow&>(record);
    // An unknown hand is shown in red, to draw the eye to what is still to be filled in.
    const bool hasHand = bow.handednessTypeEnum != XEnumHandednessType::UNKNOWN;
    return {{bow.getDisplayString(), 12, BoldFontName},
            {getDisplayString(bow.bowTypeEnum), 12, ItalicFontName},
            {getDisplayString(bow.handednessTypeEnum), 10, ItalicFontName,
             hasHand ? "BLACK" : ui::Color("RED_MEDIUM")}};
}

Lines quiverLines(const Equipment& record) {
    const auto& quiver = static_cast<const XLogicQuiver&>(record);
    return {{quiver.getNameAndCount(), 12, BoldFontName},
            {quiver.shaft()->getDisplayString(), 12, ItalicFontName}};
}

Lines setupLines(const Equipment& record) {
    const auto& setup = static_cast<const XLogicEquipConfig&>(record);
    // A setup may lack a bow or a quiver, and its line then says so. `lead` is the label with an
    // empty value, so the keyword stands before the text.
    const auto partLine = [](const std::string& keyword, const Ptr<Equipment>& part) {
        return CardContent::Line{.text = part ? part->getDisplayString() : tr("unknown"),
                                 .fontSize = 11,
                                 .font = ItalicFontName,
                                 .color = "VERY_DARK_ORANGE",
                                 .lead = tr("labelAndValue", keyword, "")};
    };
    return {{setup.getDisplayString(), 12, BoldFontName},
            partLine(tr("bow"), setup.bow()),
            partLine(tr("quiver"), setup.quiver())};
}

// What a card needs to know about its kind. The rows of the table must keep the order of the kinds
// in `Gear`, because the kind is the index; a new kind needs a row at its own place.
struct CardKind {
    // The name given to the tray, and the language key for the prompt when the name is edited.
    const char *trayName, *renameKey;
    double height;
    Lines (*lines)(const Equipment&);
};
// clang-format off
constexpr CardKind cardKinds[] = {  // by kind
    {"XDPickerItemBow",         "bowName",        47, bowLines},
    {"XDPickerItemQuiver",      "quiverName",     41, quiverLines},
    {"XDPickerItemEquipConfig", "equipmentSetup", 47, setupLines},
};
// clang-format on

// The button has a margin itself, so it extends into those of the card.
CardContent::Part pictureButton(const Uuid& owner, double cardHeight) {
    // The height of the part follows the card: 47 - 8 = 39 for a bow, 41 - 8 = 33 for a quiver.
    // The button itself stays 41 wide.
    static constexpr double edge = 41, margins = 8;
    // The newest picture identifies the part, with an empty text if there is none, so the
    // description of the card differs once a newer picture is added.
    const auto newest = XLogicMedia::fetchNewestMediaItemForOwningObject(owner);
    return {newest ? std::string(newest->uuid.text()) : "", {edge, cardHeight - margins}, [owner] {
                const auto button = std::make_shared<XDProfileButton>(XDProfileButton::Options{.size = edge});
                button->setUUID(owner);
                return button;
            }};
}

}  // namespace

// The height is read from the parameter `gear`, because `gear_` is not yet initialised when the
// base is built.
XDPickerItemComponent::XDPickerItemComponent(const Gear& gear, const Uuid& currentArcherUUID,
                                             const Options& options)
    : ContentCard(
          {.maxWidth = options.maxWidth, .maxHeight = cardKinds[gear.kind].height, .style = options.style}),
      gear_(gear),
      currentArcherUUID_(currentArcherUUID) {}

CardContent XDPickerItemComponent::content() {
    const CardKind& kind = cardKinds[gear_.kind];
    const auto record = gear_.record();
    // A record that is gone leaves one line and no picture button, as there is no owner for a
    // picture.
    if (!record) return {.lines = {{tr("unknown"), 12, ItalicFontName}}};
    return {.side = {pictureButton(gear_.uuid, kind.height)}, .lines = kind.lines(*record)};
}

void XDPickerItemComponent::renderComplete() {
    const auto record = gear_.record();
    // Gear that is marked as deleted may still be listed; it fades in only to 0.6 to set it apart.
    // A missing record gets the full 1.
    fadeIn(500, record && record->isDeleted ? .6 : 1);
}

// Fills the selection group with a tray of actions. They are looked up by name, and the map holds
// just those that apply to this gear at this moment.
void XDPickerItemComponent::_assertionsForSelected() {
    const CardKind& kind = cardKinds[gear_.kind];
    constexpr double trayHeight = 40;
    const bool isQuiver = gear_.kind == Gear::Quiver;
    // Handed to the three editing actions, so that the card is drawn again with the changed
    // record.
    const auto changed = [this] { refresh(); };
    std::map<std::string, ReleaseAction> actions{
        {"EDIT", [=, this] { utilsEquipment::handleEditName(scope_, gear_, tr(kind.renameKey), changed); }},
        {"CAMERA", [=, this] { utilsEquipment::handleCamera(scope_, gear_, changed); }},
        {"JOURNAL", [=, this] { utilsEquipment::handleJournal(scope_, gear_, changed); }}};
    // Gear in use can be renamed, photographed and annotated, but neither deleted nor, if it is a
    // quiver, configured.
    if (isSpare()) {
        actions["DELETE"] = [this] { handleDelete(); };
        if (isQuiver) actions["CONFIGURE"] = [this] { configQuiver(); };
    }
    // Centred on the card's own height: (47 - 40) / 2 = 3.5 for a bow and 0.5 for a quiver.
    selectionGroup().appendItem<XDisplayActionTray>(
        {.name = kind.trayName, .height = trayHeight, .rowWidth = maxWidth(), .actions = std::move(actions)},
        {.y = (kind.height - trayHeight) / 2});
}

void XDPickerItemComponent::configQuiver() {
    // Opens the editor on the existing quiver by its id; the id that `done` gets is not needed, as
    // the card already knows it.
    equipment::openEditor(scope_, {.kind = Gear::Quiver,
                                   .archerUUID = currentArcherUUID_,
                                   .quiver = gear_.uuid,
                                   .done = [this](const Uuid&) { refresh(); }});
}

void XDPickerItemComponent::handleDelete() {
    // Tested again at the press, because the gear in use or the record may have changed since the
    // tray was built.
    if (!gear_.record() || !isSpare()) return refuse();
    // The card goes only after a real deletion; if it was declined or failed, it stays.
    const auto leave = [this](bool wasDeleted) {
        if (wasDeleted) remove();
    };
    // Bows and quivers have deletion methods of their own, which report the result to `leave`. A
    // setup is confirmed and marked here.
    if (gear_.kind == Gear::Bow) return fetch<XLogicBow>(gear_.uuid)->deleteBow(scope_, leave);
    if (gear_.kind == Gear::Quiver) return fetch<XLogicQuiver>(gear_.uuid)->deleteQuiver(scope_, leave);
    confirm(scope_, tr("deleteSetup", gear_.record()->getDisplayString()), [this, leave] {
        // Fetched anew, since time passes before the archer confirms. If the setup has gone by
        // then, the aim is reached and the card is removed too.
        const auto setup = fetch<XLogicEquipConfig>(gear_.uuid);
        leave(!setup || setup->markDeleted());
    });
}

// Without a current setup, none can be deleted: one of them has to become current.
bool XDPickerItemComponent::isSpare() const {
    // With bow A in use, bow B is spare and A is not. With none in use, every bow and quiver is
    // spare.
    const auto inUse = Gear::inUse(gear_.kind, currentArcherUUID_);
    return inUse ? inUse->uuid != gear_.uuid : gear_.kind != Gear::Setup;
}
