/*
 * Shows an archer's current setup in a scrolling column and opens the pop-ups that change it. The
 * constructor appends the rows from top to bottom and keeps pointers to those whose contents vary;
 * updateText then fills them from the records. No setup is kept between calls: the update methods
 * and the button actions fetch it anew, the latter mostly through onCurrent. Editors, lists and
 * pop-ups get a callback that leads back to updateText, which is how a change reaches the screen.
 * Changing the current setup or configuring the quiver also calls setupChanged.
 */
#include "equipment/panel/XDWidgetEquipment.h"

#include "XDCommon/media/XDProfileButton.h"
#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "data/signals.h"
#include "display/popups/XDBlockingPopup.h"
#include "equipment/cards/openList.h"
#include "equipment/editors/GearEditor.h"
#include "equipment/editors/utilsEquipment.h"
#include "equipment/sights/XDWidgetSighting.h"
#include "journal/entries/utilsLogEntry.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/equipment/XLogicShaft.h"
#include "model/people/XLogicUser.h"
#include "platform/sys.h"
#include "platform/widgets.h"

namespace {

constexpr double partIndent = 20, detailIndent = 30, lineButtonEdge = 42, detailFontSize = 12;
constexpr XEnumLogEntryType metricEntry = XEnumLogEntryType::EQUIP_CONFIG_METRIC;

struct RowButton {
    std::string name;
    std::function<void()> action;
    std::string caption{};  // empty: the button's usual caption
};

// Each button closes the row, and then acts.
void openActionRow(Scope& owner, const ui::Node& pressed, double edge,
                   const std::vector<RowButton>& buttons) {
    XDMultiButton::Options row{.buttons = {}, .buttonSize = edge, .showCaptions = true};
    for (const RowButton& button : buttons) {
        // The action is copied into the closure, because the vector of buttons belongs to the
        // caller and is gone by the time a button is pressed.
        const auto closeAndAct = [action = button.action](const ui::Touch& touch) {
            closePopup(*touch.target);
            action();
        };
        row.buttons.push_back(
            {.buttonName = button.name, .callback = closeAndAct, .buttonCaption = button.caption});
    }
    nav().popup<XDBlockingMultiButton>(owner, {.under = topCentreOf(pressed), .row = row});
}

// The result is null while the archer has no current setup, so callers test it before use. The
// user record itself is not tested here.
Ptr<XLogicEquipConfig> currentSetupOf(const Uuid& archerUUID) {
    return XLogicUser::fetchUser(archerUUID)->fetchCurrentEquipConfig();
}

}  // namespace

XDWidgetEquipment::XDWidgetEquipment(const Route& route, ui::Size room)
    : XDScrollView({.maxWidth = room.w, .maxHeight = room.h}), archerUUID_(route.archerUUID) {
    if (!buildSettings().pellwrightWebsiteLink.empty()) addBanner();
    // The three lines must exist before updateText runs, since updateGearLines uses their pointers
    // without a test. The order of these calls is also the order on the screen.
    setup_ = addGearLine(Gear::Setup, "EQUIPCONFIG");
    bow_ = addGearLine(Gear::Bow, "BOW");
    quiver_ = addGearLine(Gear::Quiver, "QUIVER");
    addSetupDetails();
    addLists();
    // An empty item 50 high, which leaves space below the last list button at the end of the
    // column.
    appendItem<XD>({.box = {.fixedHeight = 50}});
    updateText();
}

void XDWidgetEquipment::addBanner() {
    constexpr ui::Size size{128, 32};
    const auto visit = [](ui::Node&) { sys::openOutside(buildSettings().pellwrightWebsiteLink); };
    const auto banner = ui::button(
        {.at = {0, 0, ui::TopLeft}, .size = size, .image = {"sponsor/pellwright.png"}, .onRelease = visit});
    // The inset centres the banner: with 320 of content width it is (320 - 128) / 2 = 96.
    appendItem(banner, {.xInset = (availableContentWidth() - size.w) / 2})->name = "BANNER";
}

// Builds one row, with the button and texts on the left and the picture on the right. The
// picture's x is relative to the row, so the row's indent is subtracted to keep all pictures in
// one column. With 320 of content width, the setup's picture is at 320 - 0 - 41 - 4 = 275; a
// part's is at 320 - 20 - 41 - 4 = 255 in a row that begins at 20, which is 275 again.
XDWidgetEquipment::GearLine XDWidgetEquipment::addGearLine(Gear::Kind kind, const char* buttonName) {
    constexpr double pictureEdge = 41, scrollBarRoom = 4, underHeading = 20;
    const bool isSetup = kind == Gear::Setup;
    const double indent = isSetup ? 0 : partIndent;
    const double pictureX = availableContentWidth() - indent - pictureEdge - scrollBarRoom;
    const auto pressed = [this, kind](const ui::Touch& touch) { handleGearButton(*touch.target, kind); };
    // The texts end 2 before the picture, so a long name does not run under it. Both data texts
    // begin empty and are set by updateGearLines; only the setup's second text is fixed, in the
    // branch below.
    XDLaunchPoint::Options texts{.maxWidth = pictureX - 2,
                                 .data1Text = "",
                                 .data2Text = "",
                                 .buttonName = buttonName,
                                 .releaseAction = pressed,
                                 .buttonSize = lineButtonEdge,
                                 .buttonShape = ButtonShape::RRECT_CHOICE};
    if (isSetup) {
        texts.description = tr("currentSetup");
        texts.data2Text = "<< " + tr("tapToMakeChanges");
        texts.data2FontSize = 9;
        texts.data2Color = "GRAY_DARK";
        texts.buttonSize = 50;
        texts.buttonColor = "QEL_GREEN";
    }
    const auto row = appendItem<XD>({}, {.xInset = indent});
    return {row->appendItem<XDLaunchPoint>(texts),
            row->appendItem<XDProfileButton>({.size = pictureEdge},
                                             {.x = pictureX, .y = isSetup ? underHeading : 0})};
}

// Adds the headings for sight marks and measurements, each followed by a block of pairs that stays
// empty until updateText renders it. The sight marks heading also has a button, which goes through
// onCurrent and so needs a current setup.
void XDWidgetEquipment::addSetupDetails() {
    const double width = availableContentWidth();
    const XDLayoutVerticalKVPairs::Options details{.maxWidth = width - detailIndent};
    appendItem<XDLaunchPoint>({.maxWidth = width - partIndent,
                               .data1Text = tr("sightMarks"),
                               .buttonName = "SIGHTMARKS",
                               .releaseAction = onCurrent(
                                   Gear::Setup, [this](const Gear& setup) { handleSightMarksButton(setup); }),
                               .textClickable = true,
                               .buttonSize = lineButtonEdge,
                               .buttonShape = ButtonShape::RRECT},
                              {.xInset = partIndent});
    sightMarks_ = appendItem<XDLayoutVerticalKVPairs>(details, {.xInset = detailIndent});
    appendItem<XDLaunchPoint>({.maxWidth = width - partIndent, .description = tr("setupMetrics")},
                              {.xInset = partIndent});
    measurements_ = appendItem<XDLayoutVerticalKVPairs>(details, {.xInset = detailIndent});
}

void XDWidgetEquipment::addLists() {
    const double width = availableContentWidth();
    const auto addList = [&](Gear::Kind kind, const std::string& title, const char* button) {
        // No onChoice is given, unlike in handleChangeConfiguration: from here the list is opened
        // to look after the bows or quivers, not to pick one for the setup. The lines above are
        // refreshed when it closes, as a listed item may be the one in use.
        const auto open = [this, kind] {
            equipment::openList(scope_, {.kind = kind, .archerUUID = archerUUID_, .exitCallback = update_});
        };
        appendItem<XDLaunchPoint>({.maxWidth = width,
                                   .data1Text = title,
                                   .buttonName = button,
                                   .releaseAction = open,
                                   .textClickable = true,
                                   .buttonSize = lineButtonEdge,
                                   .buttonColor = "QEL_GREEN"});
    };
    appendItem<XDLaunchPoint>({.maxWidth = width, .description = tr("equipmentLists")});
    addList(Gear::Bow, tr("bows"), "BOW");
    addList(Gear::Quiver, tr("quivers"), "QUIVER");
}

// May be called at any time after construction. The three parts fetch the setup separately and do
// not depend on each other's order.
void XDWidgetEquipment::updateText() {
    updateGearLines();
    updateSightMarks();
    updateMeasurements();
}

void XDWidgetEquipment::updateGearLines() {
    const auto setup = currentSetupOf(archerUUID_);
    // Bow and quiver can be null in two ways, with no setup at all or with a setup that yields
    // none; the lines below treat both alike.
    const auto bow = setup ? setup->bow() : nullptr;
    const auto quiver = setup ? setup->quiver() : nullptr;
    const auto showPicture = [](const GearLine& line, const Ptr<Equipment>& record) {
        // A missing record must clear the picture's UUID explicitly, or the picture of the
        // previous equipment would stay.
        line.picture->setUUID(record ? std::optional(record->uuid) : std::nullopt);
    };

    setup_.texts->setData1Text(setup ? setup->getDisplayString() : "????");
    setup_.texts->setData1Color(setup ? "BLACK" : ui::Color("RED_MEDIUM"));
    showPicture(setup_, setup);

    bow_.texts->setData1Text(bow ? bow->getDisplayString() : tr("equipment_toBeDecided"));
    bow_.texts->setData2Text(
        bow ? getDisplayString(bow->bowTypeEnum) + " :: " + getDisplayString(bow->handednessTypeEnum) : "");
    showPicture(bow_, bow);

    quiver_.texts->setData1Text(quiver ? quiver->getNameAndCount() : tr("equipment_toBeDecided"));
    quiver_.texts->setData2Text(quiver ? quiver->shaft()->getDisplayString() : "");
    showPicture(quiver_, quiver);
}

// Lists the most recent mark for each distance sighted with this setup. A sighting without a mark
// is left out: of three sightings with one unmarked, two lines are shown. Without a setup the list
// stays empty, and the block is then rendered empty and hidden.
void XDWidgetEquipment::updateSightMarks() {
    std::vector<XDLayoutVerticalKVPairs::Pair> marks;
    if (const auto setup = currentSetupOf(archerUUID_))
        for (const auto& sighting : XLogicSighting::fetchSightingsForEquipConfig(archerUUID_, setup->uuid))
            if (const auto mark = sighting->getMostRecentMark())
                marks.push_back({.id = std::string(sighting->distance->uuid.text()),
                                 .keywordText = sighting->distance->getDisplayString(),
                                 .valueText = mark->getDisplayString(),
                                 .fontSize = detailFontSize});
    sightMarks_->render(marks);
    sightMarks_->visible(!marks.empty());
}

void XDWidgetEquipment::updateMeasurements() {
    const auto setup = currentSetupOf(archerUUID_);
    // Rendering an empty list removes the lines of a setup that is no longer current.
    if (!setup) return measurements_->render({});
    std::vector<XDLayoutVerticalKVPairs::Pair> lines;
    for (const Measurement* measurement : setup->fetchMetricsPossible()) {
        // The closure keeps the pointer from fetchMetricsPossible, not a copy, so the measurement
        // must outlive the line and the pop-up opened from it.
        const auto pressed = [this, measurement](const ui::Touch& touch) {
            handleSubtypeButton(*touch.target, *measurement);
        };
        // A measurement without a value still gets a line and a button, because that button is the
        // way to record its first value.
        lines.push_back({.id = std::string(measurement->type),
                         .keywordText = nameOf(*measurement),
                         .valueText = setup->fetchSettingString(*measurement).value_or(tr("valueNotSet")),
                         .fontSize = detailFontSize,
                         .isMultiLine = true,
                         .buttonOptions = XDKeywordValue::ButtonOptions{
                             "LOGENTRY_EQUIPCONFIGMETRIC",
                             pressed,
                             {.size = 32, .shape = ButtonShape::RRECT_METRIC_CHOICE}}});
    }
    measurements_->render(lines);
}

void XDWidgetEquipment::handleGearButton(const ui::Node& pressed, Gear::Kind kind) {
    // Indexed directly by the kind, so the order here must match the values of Gear::Kind: Bow 0,
    // Quiver 1, Setup 2. A new kind needs an entry here too.
    constexpr const char* renameKeys[] = {"bow", "quiver", "equipmentSetup"};  // by kind
    const auto rename = [this, title = tr(renameKeys[kind])](const Gear& gear) {
        utilsEquipment::handleEditName(scope_, gear, title, update_);
    };
    const auto picture = [this](const Gear& gear) { utilsEquipment::handleCamera(scope_, gear, update_); };
    const auto notes = [this](const Gear& gear) { utilsEquipment::handleJournal(scope_, gear, update_); };
    const auto configure = [this](const Gear& quiver) { handleConfigQuiver(quiver); };

    // A bow gets these three buttons. A quiver gets four, with CONFIGURE last, and the setup gets
    // four, with DELTA first.
    std::vector<RowButton> buttons{{"EDIT", onCurrent(kind, rename), tr("name")},
                                   {"CAMERA", onCurrent(kind, picture)},
                                   {"JOURNAL", onCurrent(kind, notes)}};
    // DELTA is not wrapped in onCurrent: an archer without a current setup must be able to choose
    // one, and onCurrent would refuse.
    if (kind == Gear::Setup)
        buttons.insert(buttons.begin(), {"DELTA", [this] { handleChangeConfiguration(); }});
    if (kind == Gear::Quiver) buttons.push_back({"CONFIGURE", onCurrent(kind, configure)});
    openActionRow(scope_, pressed, 50, buttons);
}

// Both closures hold the measurement by reference and run only when a button of the row is
// pressed, after this method has returned. The caller must therefore pass one that lives on, not a
// local copy.
void XDWidgetEquipment::handleSubtypeButton(const ui::Node& pressed, const Measurement& measurement) {
    const auto record = [this, &measurement](const Gear& setup) { recordMeasurement(setup, measurement); };
    // The list of creatable types is empty, and the entries are narrowed to this setup and this
    // one measurement. New values come from the other button, through recordMeasurement.
    const auto history = [this, &measurement](const Gear& setup) {
        utilsEquipment::handleJournal2(scope_, {}, {{metricEntry, {setup.uuid, {&measurement}}}},
                                       setup.record()->getDisplayString(), update_);
    };
    openActionRow(
        scope_, pressed, 40,
        {{"NEWJOURNALENTRY", onCurrent(Gear::Setup, record)}, {"JOURNAL", onCurrent(Gear::Setup, history)}});
}

void XDWidgetEquipment::handleChangeConfiguration() {
    // Runs when a setup is chosen in the list. If its record can't be fetched, the choice is
    // refused and the current setup stays as it was. Otherwise the new setup is stored first and
    // setupChanged is called after it, so whoever reacts finds the new one. The texts here are
    // refreshed by the exit callback.
    const auto makeCurrent = [this](const Uuid& uuid) {
        const auto setup = fetch<XLogicEquipConfig>(uuid);
        if (!setup) return refuse();
        XLogicUser::fetchUser(archerUUID_)->setCurrentEquipConfig(*setup);
        setupChanged();
    };
    equipment::openList(scope_, {.kind = Gear::Setup,
                                 .archerUUID = archerUUID_,
                                 .selected = XLogicUser::fetchUser(archerUUID_)->currentEquipConfigUUID,
                                 .onChoice = makeCurrent,
                                 .exitCallback = update_});
}

void XDWidgetEquipment::handleConfigQuiver(const Gear& quiver) {
    // The UUID passed in is ignored, since updateText looks up the quiver in use by itself.
    const auto done = [this](const Uuid&) {
        updateText();
        setupChanged();
    };
    equipment::openEditor(
        scope_, {.kind = Gear::Quiver, .archerUUID = archerUUID_, .quiver = quiver.uuid, .done = done});
}

void XDWidgetEquipment::handleSightMarksButton(const Gear& setup) {
    // The setup is captured by value: the reference comes from onCurrent and need not last until
    // the pop-up builds its content.
    const auto sightings = [this, setup](double width, double height) {
        return std::make_shared<XDWidgetSighting>(XDWidgetSighting::Options{
            .archerUUID = archerUUID_, .equipConfig = setup.uuid, .maxWidth = width, .maxHeight = height});
    };
    notices().playSound("click");
    nav().popup<XDBlockingPopup>(scope_, {.padding = 8,
                                          .title = tr("sightMarks"),
                                          .subtitle = setup.record()->getDisplayString(),
                                          .userUUID = archerUUID_,
                                          .contentBuilder = sightings,
                                          .exitCallback = update_});
}

// Adds a new entry each time, beginning with the last values: the entries are the measurement's history.
void XDWidgetEquipment::recordMeasurement(const Gear& setup, const Measurement& measurement) {
    // The entry belongs to the setup, not to the bow or quiver, so another setup has its own
    // history for the same measurement.
    const auto entry = XLogicLogEntry::newFor(archerUUID_, metricEntry, setup.uuid);
    entry->subType = measurement.type;
    // The last entry must match setup, entry type and measurement. If there is one, its unit and
    // both number fields are copied, so the archer adjusts the former value in the former unit; if
    // not, the entry keeps what newFor gave it.
    if (const auto last =
            XLogicLogEntry::fetchMostRecentForObjectOfType(setup.uuid, metricEntry, measurement.type)) {
        entry->unitType = last->unitType;
        entry->intValue = last->intValue;
        entry->floatValue = last->floatValue;
    }
    // Nothing is saved here. The entry is handed on, and the texts are refreshed only through the
    // success callback.
    utilsLogEntry::measurementBlocker(scope_,
                                      {.entry = entry, .successCallback = [this](auto&) { updateText(); }});
}

// Wraps an action so that the equipment is looked up when the button is pressed, not when it is
// built; a row made for one setup thus acts on the setup that is current later. If nothing is in
// use, the archer is asked to select a setup and the action doesn't run. The action gets a
// reference to what a local variable holds, so it must copy whatever it needs after it returns.
std::function<void()> XDWidgetEquipment::onCurrent(Gear::Kind kind, std::function<void(const Gear&)> action) {
    return [this, kind, action] {
        const auto gear = Gear::inUse(kind, archerUUID_);
        gear ? action(*gear) : refuse(tr("selectSetup"));
    };
}
