/*
 * Opens the blocking dialogs and popups one after another and takes a named picture of each. Most
 * go through picture(), which opens a window over whatever is showing and hands it to snapAlone()
 * to be pictured and removed, so that windows do not pile up. Dialogs that need work between
 * opening and picture are opened by hand instead. The sample data favours edge cases: long titles,
 * empty strings, empty maps and long lists.
 */
#include "XDCommon/popups/XDBlockingListPicker.h"
#include "XDCommon/popups/XDBlockingMultiButton.h"
#include "XDCommon/popups/XDBlockingYouTube.h"
#include "XDCommon/texts/standardTexts.h"
#include "data/enums.h"
#include "display/dialogs/choices/XDisplayBlockingDialogCheckboxChoices.h"
#include "display/dialogs/choices/XDisplayBlockingDialogFaceSelection.h"
#include "display/dialogs/choices/XDisplayBlockingDialogRadioChoice.h"
#include "display/dialogs/choices/XDisplayBlockingDialogSelectFaceGroup.h"
#include "display/dialogs/choices/XDisplayBlockingDialogSelectRoundType.h"
#include "display/dialogs/text/XDisplayBlockingDialogNameAndChoices.h"
#include "display/dialogs/text/XDisplayBlockingDialogNameAndDescription.h"
#include "display/dialogs/text/XDisplayBlockingDialogTextBox.h"
#include "display/dialogs/text/XDisplayBlockingDialogTextField.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDate.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDistance.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogTime.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogValuePicker.h"
#include "display/popups/XDBlockingPopup.h"
#include "gallery/Sheet.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "support/Cards.h"

namespace {

// Holds a line break as well as accented Latin and Greek letters, so one string tries wrapping,
// height and glyphs wherever it is used.
const std::string lengthy = "Championship of the northern clubs,\nsecond day: élan, año, Ωμέγα";
// Callback that does nothing, for options where it matters that a callback is given but not what
// it does.
constexpr auto ignore = [] {};

// Smallest choice type the choice dialogs are used with here: a display string and equality.
// Equality compares the name, so a freshly made Setup{"Indoor"} matches the first entry of
// setups() although it is another object.
struct Setup {
    std::string name;
    std::string getDisplayString() const { return name; }
    bool operator==(const Setup&) const = default;
};
// Starts with an ordinary, a very long and an empty name, then pads with numbered ones. With count
// 4 the loop runs once at size 3 and adds "Setup 4"; a count below 3 still gives three entries.
std::vector<Setup> setups(std::size_t count) {
    std::vector<Setup> all{{"Indoor"}, {lengthy}, {""}};
    while (all.size() < count) all.push_back({"Setup " + std::to_string(all.size() + 1)});
    return all;
}

// Advances time before the picture so that an opening animation can run, and removes the window
// afterwards so that the next one does not open on top of it.
void snapAlone(Sheet& sheet, const std::string& step, const ui::NodeRef& window) {
    sheet.advance(1100);
    sheet.snap(step);
    window->remove();
}
// The window type must be named by the caller, since it cannot be deduced from its nested Options.
// The popup is opened while the arguments are evaluated, so it already exists when snapAlone()
// starts to advance time.
template <class Window>
void picture(Sheet& sheet, const std::string& step, typename Window::Options options) {
    snapAlone(sheet, step, nav().popup<Window>(nav().showing(), std::move(options)));
}

const Page questions("dialogs", [](Sheet& sheet) {
    // Opened directly rather than through picture(), because its content is added after opening
    // and must be there before the picture.
    const auto question = nav().popup<XDisplayBlockingDialog>(nav().showing(), {.title = lengthy,
                                                                                .boxHeight = 140,
                                                                                .showCloseButton = true,
                                                                                .callOnYes = ignore,
                                                                                .callOnNo = ignore});
    // The width is asked of the open dialog, less 20, which is why the text cannot be prepared
    // beforehand.
    question->assertContentGroup(
        newSplaination({.text = lengthy, .width = question->availableContentWidth() - 20}));
    snapAlone(sheet, "question", question);
    picture<XDisplayBlockingDialog>(
        sheet, "empty",
        {.xPadding = 10, .callOnApprove = ignore, .callOnDecline = ignore, .callOnSkip = ignore});
});

const Page targets("targetDialogs", [](Sheet& sheet) {
    picture<XDisplayBlockingDialogDistance>(
        sheet, "distance",
        {.title = "Distance", .distance = XLogicDistance::fetchFixedDistance(55, "Yards")});
    // A local list, since it is cut down further on. The use of faces[1] as the current choice
    // needs at least two entries.
    auto faces = XLogicFace::fetchAllFacesSorted();
    picture<XDisplayBlockingDialogFaceSelection>(
        sheet, "faces", {.title = "Face", .choices = faces, .currentChoice = faces[1]});
    // Keeps just the last eight faces: of 20, the first 12 would go. The list must hold at least
    // eight, or end() - 8 would point before its start.
    faces.erase(faces.begin(), faces.end() - 8);
    picture<XDisplayBlockingDialogFaceSelection>(sheet, "lastFaces", {.title = "Face", .choices = faces});
});

const Page shotBefore("shotBeforeDialogs", [](Sheet& sheet) {
    using Groups = XDisplayBlockingDialogSelectFaceGroup;
    using Types = XDisplayBlockingDialogSelectRoundType;
    // Must not be empty, because back() supplies the current choice below.
    const auto groups = XLogicFaceGroup::fetchFaceGroups();
    picture<Groups>(sheet, "faceGroups",
                    {.title = tr("face"), .choices = groups, .currentChoice = groups.back()});
    Groups::CountMap shots;
    // Gives every group the same pair of five-digit counts, keyed by uuid, so each entry has wide
    // numbers to fit.
    for (const auto& group : groups) shots[group->uuid] = {12345, 12300};
    picture<Groups>(sheet, "countedFaceGroups",
                    {.title = tr("face"), .choices = groups, .countMap = shots, .showCloseButton = true});
    // Passes a map that is present but empty, unlike the first picture, which leaves countMap out
    // altogether.
    picture<Groups>(sheet, "noFaceGroups", {.choices = groups, .countMap = Groups::CountMap{}});

    std::map<Uuid, Types::Count> rounds;
    // Names that the lookup does not find are skipped, so the map holds at most five types. The
    // count is merely the length of the type's name, which gives varied but repeatable numbers: a
    // type named "York" gets 4.
    for (const char* name : {"Vegas 300", "FITA 18 Meter", "WA 70m Elimination Round", "900 Round", "York"})
        if (const auto type = XLogicRoundType::findRoundTypeGivenName(name))
            rounds[type->uuid] = {int(type->name.size())};
    picture<Types>(sheet, "roundTypes", {.title = lengthy, .choices = rounds});
    picture<Types>(sheet, "noRoundTypes", {});
});

const Page texts("textDialogs", [](Sheet& sheet) {
    // The text is exactly 18 characters long, the same as maxLength, so the field opens full. The
    // handle is kept because this dialog has to stay open beneath the next one.
    const auto field = nav().popup<XDisplayBlockingDialogTextField>(
        nav().showing(), {.title = tr("name"), .textValue = "Club indoor league", .maxLength = 18});
    sheet.advance(1100);
    sheet.snap("field");
    picture<XDisplayBlockingDialogTextBox>(sheet, "overAnother", {.title = tr("description")});
    // picture() removed only the text box it had opened, so the field below must be removed here
    // before the next dialogs are shown.
    field->remove();
    // Three copies joined end to end bring three line breaks into the box, one from each copy.
    picture<XDisplayBlockingDialogTextBox>(sheet, "box",
                                           {.title = lengthy, .textValue = lengthy + lengthy + lengthy});
    picture<XDisplayBlockingDialogNameAndDescription>(
        sheet, "nameAndDescription", {.title = "Portsmouth", .name = lengthy, .showCloseButton = true});
    picture<XDisplayBlockingDialogNameAndChoices<Setup>>(
        sheet, "nameAndChoices",
        {.title = tr("name"), .choices = setups(4), .currentChoice = Setup{"Indoor"}});
});

const Page wheels("wheelDialogs", [](Sheet& sheet) {
    // A fixed moment instead of the current one, so that the date and time pictures do not change
    // from run to run. Every part after the year is a single digit.
    const utilsDate::LocalTime start{2026, 9, 6, 7, 5};
    picture<XDisplayBlockingDialogDate>(sheet, "date", {.title = "Date", .dateValue = start});
    picture<XDisplayBlockingDialogTime>(sheet, "time", {.title = "Time", .dateValue = start});
    // The wheel gets an empty and an overlong entry around the chosen "50 m", which has to match
    // one of the choices.
    picture<XDisplayBlockingDialogValuePicker>(
        sheet, "value", {.choices = {"18 m", "", "50 m", lengthy}, .currentChoice = "50 m"});
});

const Page choices("choiceDialogs", [](Sheet& sheet) {
    using Category = XEnumCategoryType;
    picture<XDisplayBlockingDialogRadioChoice<Category>>(sheet, "radios",
                                                         {.title = "Category",
                                                          .choices = {Category::TARGET, Category::FIELD},
                                                          .currentChoice = Category::FIELD});
    // Forty entries call for scrolling; the current choice equals the first of them by name.
    picture<XDisplayBlockingDialogScrollingRadioChoice<Setup>>(
        sheet, "scrollingRadios",
        {.title = "Setup", .choices = setups(40), .currentChoice = Setup{"Indoor"}});
    // setups(3) yields the same three names that open setups(10), so the ticked entries are the
    // ordinary, the long and the empty one.
    picture<XDisplayBlockingDialogCheckboxChoices<Setup>>(
        sheet, "checkboxes", {.title = "Setups", .choices = setups(10), .currentChoices = setups(3)});
    picture<XDisplayBlockingDialogScrollingCheckboxes<Setup>>(
        sheet, "scrollingCheckboxes",
        {.title = "Setups", .choices = setups(40), .currentChoices = setups(3)});
});

const Page popups("popups", [](Sheet& sheet) {
    picture<XDBlockingMultiButton>(
        sheet, "quickChoice",
        {.blocking = {.callOnOk = ignore, .onCloseCallback = ignore},
         .under = ui::Point{300, 100},
         .row = {.buttons = {{"HOME"}, {"SELECTALL"}, {"DELETE"}}, .buttonSize = 40, .showCaptions = true}});
    // Builds the panel's content from the width and height the popup passes in, so the picker
    // follows the room it is given. The parentheses in the vector's constructor matter: they ask
    // for 12 copies of "Indoor".
    const auto cards = [](double width, double height) {
        return std::make_shared<XDPickerVerticalCardsSimple<std::string>>(
            XDPickerVerticalCardsSimple<std::string>::Options{
                .maxWidth = width,
                .maxHeight = height,
                .dataObjects = std::vector<std::string>(12, "Indoor"),
                .pickerItemConstructor = makeCard<TitleCard>});
    };
    picture<XDBlockingPopup>(sheet, "panel",
                             {.padding = 8,
                              .title = tr("description"),
                              .subtitle = "Portsmouth",
                              .userUUID = Uuid{},
                              .contentBuilder = cards,
                              .submitCallback = ignore});
    // Without a contentBuilder the panel has only its long title and subtitle to show.
    picture<XDBlockingPopup>(sheet, "emptyPanel",
                             {.title = lengthy, .subtitle = lengthy, .callOnOk = ignore});
    picture<XDBlockingListPicker<std::string>>(sheet, "list",
                                               {.titleString = lengthy,
                                                .dataObjects = {"Indoor", "", "Field"},
                                                .pickerItemConstructor = makeCard<TitleCard>});
    picture<XDBlockingYouTube>(sheet, "video", {.videoId = "stance"});
});

}  // namespace
