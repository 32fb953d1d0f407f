/*
 * Pictures the equipment panel and the lists and forms reached from it, with ordinary, overfull
 * and no gear. Every page here leaves itself out in the Coach edition. The others first write
 * their samples, then go home and open the panel, so that it is built from data already there.
 * From then on they press their way onward, and a step depends on where the last one ended.
 */
#include "gallery/Sheet.h"
#include "support/samples/gear.h"
#include "support/samples/journalEntries.h"
#include "support/samples/sightMarks.h"

namespace {

// Presses in the order given, settles, then snaps. An empty list is allowed and only settles and
// snaps, as for "panelEnd" after the wheel.
void snapEquipment(Sheet& sheet, std::initializer_list<std::string> presses, const std::string& step) {
    sheet.press(presses);
    sheet.settle();
    sheet.snap(step);
}

const Page equipmentPanel("equipment", [](Sheet& sheet) {
    if (edition() == Edition::Coach) return sheet.leaveOut();
    const Uuid setup = gear::current()->uuid;
    entries::write({XEnumLogEntryType::EQUIP_CONFIG_METRIC, "", 0, setup, "RECURVE_BRACE", 281});
    sightMarks::at(18)->recordMark({.vPosition = 1.5});
    sightMarks::at(70)->recordMark({.vPosition = 8.25, .hPosition = "-2"});
    // The picture is tied to the bow of the current setup through its owner's UUID, and has to be
    // saved again for the change to be stored.
    const auto picture = storedMedia(160, 160);
    picture->owningRecordUUID = gear::current()->bowUUID;
    picture->save();
    goHome();
    snapEquipment(sheet, {"#EQUIPMENT"}, "panel");
    snapEquipment(sheet, {"#EQUIPCONFIG"}, "actions");
    snapEquipment(sheet, {"#DELTA", "#TRAY"}, "setups");
    snapEquipment(sheet, {"#PLUS"}, "newSetup");
    snapEquipment(sheet, {"#BOW"}, "bows");
    snapEquipment(sheet, {"#PLUS"}, "newBow");
    // Twice back, out of the new bow and the list of bows, to the new setup, where #QUIVER is
    // pressed.
    sheet.back();
    sheet.back();
    snapEquipment(sheet, {"#QUIVER"}, "quivers");
    snapEquipment(sheet, {"#PLUS"}, "newQuiver");
    // Only a name is typed before submitting, to bring about the refusal that is pictured.
    sheet.type("Cedars");
    snapEquipment(sheet, {"#SUBMIT"}, "refused");
});

// A named function handed to the page below, which is also given allServices.
void panelWithBanner(Sheet& sheet) {
    if (edition() == Edition::Coach) return sheet.leaveOut();
    goHome();
    snapEquipment(sheet, {"#EQUIPMENT"}, "panel");
}
const Page equipmentBanner("equipmentBanner", panelWithBanner, 480, allServices);

const Page equipmentOverfull("equipmentOverfull", [](Sheet& sheet) {
    if (edition() == Edition::Coach) return sheet.leaveOut();
    // Starts from nothing, so the number of setups is known: twelve spares and the long-named one
    // put to use, thirteen in all.
    gear::forgetAll();
    for (int number = 1; number <= 12; ++number) gear::setup("Spare " + std::to_string(number));
    gear::use(gear::setup("Outdoor recurve with the long limbs and the heavy carbon"));
    // Nine marks, from 10 to 90 in steps of 10, with long values in both positions to strain the
    // layout.
    for (int metres = 10; metres <= 90; metres += 10)
        sightMarks::at(metres)->recordMark({.vPosition = -999.99, .hPosition = "two clicks left"});
    goHome();
    snapEquipment(sheet, {"#EQUIPMENT"}, "panel");
    snapEquipment(sheet, {"#EQUIPCONFIG", "#DELTA"}, "setups");
    sheet.back();
    snapEquipment(sheet, {"#SIGHTMARKS"}, "sightMarks");
    sheet.back();
    sheet.wheel({160, 300}, 2000);
    snapEquipment(sheet, {}, "panelEnd");
    snapEquipment(sheet, {tr("quivers"), "Spare 1 arrows (12)", "#TRAY"}, "quivers");
});

const Page equipmentEmpty("equipmentEmpty", [](Sheet& sheet) {
    if (edition() == Edition::Coach) return sheet.leaveOut();
    // No gear is made after this, so both pictures show the screens with nothing to list.
    gear::forgetAll();
    goHome();
    snapEquipment(sheet, {"#EQUIPMENT"}, "panel");
    snapEquipment(sheet, {"#EQUIPCONFIG", "#DELTA"}, "setups");
});

}  // namespace
