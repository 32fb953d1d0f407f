/*
 * Shows the app's buttons, launch points and pictures side by side, one page for each kind, so
 * that a change in their look can be seen. Each page function adds its samples to the sheet's
 * column, with fillRows() breaking long lists into rows. None of them calls snap(), so
 * Sheet::finish() takes the one picture of each page. The buttons need actions to be built, but
 * here these do nothing, since only the look matters.
 */
#include "XDCommon/buttons/XDMenuButton.h"
#include "XDCommon/buttons/XDMultiButton.h"
#include "XDCommon/buttons/XDToggleButton.h"
#include "XDCommon/rows/XDLaunchPointStepperAndButton.h"
#include "app/look/appPictures.h"
#include "display/buttons/XDisplayCategoryIcon.h"
#include "display/buttons/XDisplayLabeledButton.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "display/rows/XDisplayLaunchPoint.h"
#include "gallery/Sheet.h"

using toolkit::buttonCatalogue;
using toolkit::CatalogueButton;

namespace {

void nothing() {}

// Puts the nodes into as many rows as they need.
void fillRows(Sheet& sheet, const std::vector<ui::NodeRef>& all, double gap) {
    // Stays null until the first node comes, so an empty list adds no row.
    Ptr<XDLayoutHorizontal> row;
    for (const ui::NodeRef& one : all) {
        // With nodes 32 wide and a gap of 2, eight take 270. The ninth still goes in, as 270 + 32
        // is 302, and fills the row to exactly 304; the tenth starts a new row. A node wider than
        // the column gets a row of its own.
        if (!row || row->measure().w + one->size().w > Sheet::width) row = sheet.row(gap);
        row->appendItem(one);
    }
}

// The state for true comes first. "timer" gives "btns/toggles/timer.png" for on and
// "btns/toggles/timerNot.png" for off, so both pictures must exist under these names.
std::vector<XDToggleButton::State> onAndOff(const std::string& name, const std::string& caption = "") {
    return {{true, "btns/toggles/" + name + ".png", caption},
            {false, "btns/toggles/" + name + "Not.png", caption}};
}

void showCatalogue(Sheet& sheet) {
    // Kept apart because the two kinds differ in size: the small ones fill their rows first, and
    // the larger ones with captions follow in rows of their own.
    std::vector<ui::NodeRef> plain, captioned;
    for (const CatalogueButton& entry : buttonCatalogue()) {
        if (!entry.isCaptioned)
            plain.push_back(XDButton::getButton(entry.name, nothing, {.size = 32}));
        else
            captioned.push_back(XDButton::getButton(entry.name, nothing, {.size = 50, .showCaption = true}));
    }
    // Needs at least one entry without a caption in the catalogue.
    plain.front()->hint = "BLANK";
    fillRows(sheet, plain, 2);
    fillRows(sheet, captioned, .5);
}

void showIconButtons(Sheet& sheet) {
    sheet.heading("Shapes");
    const auto shapes = sheet.row();
    using enum ButtonShape;
    // The same picture on each shape, so that nothing but the shape differs.
    for (const ButtonShape shape : {RRECT, RRECT_CHOICE, RRECT_METRIC, RRECT_METRIC_CHOICE, HEXIGON})
        shapes->appendItem(XDButton::getButton("PLUS", nothing, {.size = 40, .shape = shape}));

    sheet.heading("A row, and a radio");
    sheet.column->appendItem<XDMultiButton>(
        {.buttons = {{"CAMERA"}, {"JOURNAL"}, {"SIGHTMARKS"}, {"FAVORITE"}, {"DELETE"}},
         .maxWidth = 282,
         .showCaptions = true});
    // One entry has two texts, "36" and the word for arrows, while the others have one, so both
    // forms of a caption are seen in the same radio.
    sheet.column->appendItem<XDMultiButton>({.buttons = {{"PRACTICE", {}, tr("shoot")},
                                                         {"QEL36", {}, "36", tr("arrows")},
                                                         {"CLONE", {}, tr("change")},
                                                         {"CUSTOM", {}, tr("configure")}},
                                             .buttonSize = 50,
                                             .isRadio = true,
                                             .choiceIndex = 2});

    sheet.heading("Toggles: on, off, locked");
    const auto toggles = sheet.row();
    // Spelling out the type of the first pair lets the compiler deduce it for the other two, which
    // are bare braces. In this order they are on, off, and on but locked.
    for (const auto& [isOn, isLocked] : {std::pair{true, false}, {false, false}, {true, true}})
        toggles->appendItem<XDToggleButton>({.states = onAndOff("timer", tr("timer")),
                                             .initialValue = isOn,
                                             .callback = [](const XDToggleButton::State&) {},
                                             .size = 50,
                                             .isLocked = isLocked});

    sheet.heading("Categories and their watermarks; a labelled button");
    const auto categories = sheet.row();
    // The outer loop is over the watermarks, so all plain icons come first and their watermarks
    // follow in the same order.
    for (const bool isWatermark : {false, true})
        for (const XEnumCategoryType type : valuesInOrder<XEnumCategoryType>())
            categories->appendItem<XDisplayCategoryIcon>({.categoryType = type, .isWatermark = isWatermark});
    sheet.column->appendItem<XDisplayLabeledButton>(
        {.buttonPath = "btns/toggles/sound.png", .actionCallback = nothing, .label = tr("playSound")});
}

void showTextButtons(Sheet& sheet) {
    using Button = XDMenuButton;
    const auto minis = sheet.row();
    // Holds keys rather than texts: the table is a compile-time constant, while the language is
    // chosen when the gallery starts, so tr() has to wait for the loop.
    constexpr struct {
        const char* key;
        ui::Color color;
    } answers[] = {{"edit", "GREEN"}, {"cancel", "RED"}, {"yes", "YELLOW"}};
    for (const auto& [key, color] : answers)
        minis->appendItem<Button>({.buttonTitle = tr(key), .size = Button::isMini, .backgroundColor = color});
    const auto shorts = sheet.row();
    shorts->appendItem<Button>({.buttonTitle = tr("sightMarks"), .size = Button::isShort});
    shorts->appendItem<Button>({.buttonTitle = tr("configure"),
                                .size = Button::isShort,
                                .backgroundColor = "GOLD",
                                .icon = "icons/iconTools",
                                .iconXOffset = -4});
    sheet.column->appendItem<Button>(
        {.buttonTitle = tr("details"), .backgroundColor = "AQUA", .alignLeft = true});
    // Has a picture in place of a title.
    sheet.column->appendItem<Button>({.backgroundColor = "GRAY_MEDIUM", .textImage = "starsFourOfFive"});
    sheet.column->appendItem<Button>({.buttonTitle = tr("shoot"),
                                      .size = Button::isFat,
                                      .backgroundColor = "GREEN_MEDIUM",
                                      .subtext = tr("iconsTargetEvent"),
                                      .icon = "qelIcons/archeryTarget",
                                      .iconXOffset = -8});
    const auto fats = sheet.row();
    for (const Button::Size size : {Button::isFatAndMini, Button::isFatHalf})
        fats->appendItem<Button>({.buttonTitle = tr("journal"), .size = size, .backgroundColor = "ORANGE"});

    sheet.heading("Placed by their centres");
    // A plain XD, unlike the rows and the column, leaves its items where their own x and y put
    // them. As these are centres, x is half the width that fits before the left edge is passed:
    // 97.5 leaves room for a button 195 wide, and 130 for one 260 wide.
    const auto centred = sheet.column->appendItem<XD>({});
    centred->appendItem<XDisplayMenuButton>({.buttonTitle = tr("iconsTeamTargetEvent"),
                                             .size = Button::isFatAndStunted,
                                             .backgroundColor = "POWDER_BLUE",
                                             .fontSize = 16,
                                             .wrapEnabled = true},
                                            {.x = 97.5, .y = 30});
    centred->appendItem<XDisplayMenuButton>({.buttonTitle = tr("iconsFieldEvent"),
                                             .size = Button::isFat,
                                             .backgroundColor = "GREEN",
                                             .subtext = tr("newEntry"),
                                             .icon = "qelIcons/archeryField"},
                                            {.x = 130, .y = 94});
}

void showLaunchPoints(Sheet& sheet) {
    // Two translated names joined into one long text, to show what a row does with more than a
    // word or two.
    const std::string sentence = tr("iconsTeamTargetEvent") + ", " + tr("iconsFieldEvent");
    sheet.column->appendItem<XDLaunchPoint>({.maxWidth = Sheet::width,
                                             .description = tr("equipmentSetup"),
                                             .data1Text = sentence,
                                             .data2Text = sentence,
                                             .buttonName = "EQUIPCONFIG",
                                             .buttonShape = ButtonShape::RRECT_CHOICE});
    // The counterpart with short texts, which also shows the lock and the number.
    sheet.column->appendItem<XDLaunchPoint>({.maxWidth = Sheet::width,
                                             .description = tr("sightMarks"),
                                             .data1Text = "18 m",
                                             .data2Text = "2.45",
                                             .buttonName = "SIGHTMARKS",
                                             .showLock = true,
                                             .number = 2});
    // Has a toggle where the others have a button. The states are made without a caption, and
    // there is no first data text, so the second one is seen alone.
    sheet.column->appendItem<XDLaunchPoint>({.maxWidth = Sheet::width,
                                             .description = tr("timer"),
                                             .data2Text = sentence,
                                             .toggleStates = onAndOff("timer"),
                                             .initialState = true});
    // The stepper's text is fixed and matches the initial value of 6. As onStep does nothing, the
    // text would not follow if a page stepped it.
    sheet.column->appendItem<XDLaunchPointStepperAndButton>(
        {.maxWidth = Sheet::width,
         .minValue = 1,
         .maxValue = 12,
         .initialValue = 6,
         .stepSize = 1,
         .onStep = [](int) {},
         .fetchStepperText = [] { return "6 " + tr("arrows"); },
         .buttonList = {{"PLAYSOUND", nothing}}});
    sheet.heading("Of the display family");
    // The first value is an empty optional and the second holds 12, so the same row is seen
    // without a number and with one of two digits. Naming the type in the first lets the second be
    // written as {12}.
    for (const std::optional<int> number : {std::optional<int>(), {12}})
        sheet.column->appendItem<XDisplayLaunchPoint>({.maxWidth = Sheet::width,
                                                       .description = tr("language"),
                                                       .data1Text = tr("change"),
                                                       .data2Text = tr("details"),
                                                       .buttonName = "LANGUAGE",
                                                       .number = number});
    // Without any button, and with a long text in both places.
    sheet.column->appendItem<XDisplayLaunchPoint>(
        {.maxWidth = Sheet::width, .description = sentence, .data2Text = sentence});
}

// All pictures except those of other pages and those that fill a screen.
void showPictures(Sheet& sheet) {
    // A folder's pictures are all drawn at one size, whatever their own. The widths decide how
    // many share a row: two of 150 with the gap of 2 take 302 of the 304 units, so titles and
    // overlays stand in pairs. A tint is given just where it isn't white.
    constexpr struct {
        std::string_view folder;
        ui::Size size;
        ui::Color tint = "WHITE";
    } folders[] = {
        {"btns/", {32, 32}},      {"icons/", {24, 24}},
        {"qelIcons/", {24, 24}},  {"groups/", {24, 24}, "RED"},
        {"slideTabs/", {20, 36}}, {"watermarks/", {72, 12}},
        {"graphing/", {32, 32}},  {"unknownMedia/", {32, 32}},
        {"titles/", {150, 25}},   {"buttonOverlays/", {150, 23}},
    };
    for (const auto& [folder, size, tint] : folders) {
        std::vector<ui::NodeRef> pictures;
        // Compares the beginning of the path, slash included, so "icons/" doesn't also catch
        // "qelIcons/", while "btns/" does take in its subfolder "btns/toggles/". A new folder
        // needs a line in the table before its pictures appear.
        for (const std::string& path : appPictures::paths())
            if (path.starts_with(folder))
                pictures.push_back(
                    ui::image({.file = {path}, .at = {0, 0, ui::TopLeft}, .size = size, .tint = tint}));
        fillRows(sheet, pictures, 2);
    }
}

// The last argument is the screen's height. It has to grow with the page, because snap() reports a
// fault when the column and its margin of 8 don't fit: 860 leaves 852 for the column. Launch
// points make do with the default of 480.
const Page catalogue("catalogue", showCatalogue, 860);
const Page iconButtons("iconButtons", showIconButtons, 520);
const Page textButtons("textButtons", showTextButtons, 500);
const Page launchPoints("launchPoints", showLaunchPoints);
const Page pictures("pictures", showPictures, 720);

}  // namespace
