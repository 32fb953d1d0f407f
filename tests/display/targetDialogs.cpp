/*
 * Opens four selection dialogs on a simulated device and checks what they show, what their getters
 * report and what they hand to callOnOk. Each test creates its OnScreen before it fetches stored
 * records or opens a popup, and the clock moves only by advance, so time is passed between
 * opening, pressing and checking. The face and group tests also suspend and resume before OK;
 * their answer is then compared with a record fetched anew by uuid.
 */
#include "display/dialogs/choices/XDisplayBlockingDialogFaceSelection.h"
#include "display/dialogs/choices/XDisplayBlockingDialogSelectFaceGroup.h"
#include "display/dialogs/choices/XDisplayBlockingDialogSelectRoundType.h"
#include "display/dialogs/wheels/XDisplayBlockingDialogDistance.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "support/OnScreen.h"

using testing::IsEmpty;

namespace {

using DistanceDialog = XDisplayBlockingDialogDistance;
using FaceDialog = XDisplayBlockingDialogFaceSelection;
using GroupDialog = XDisplayBlockingDialogSelectFaceGroup;
using TypeDialog = XDisplayBlockingDialogSelectRoundType;

// Filtering keeps the sorted order, so the same index gives the same face in each test. Callers
// read the result with at(), so a type with too few faces throws instead of reading past the end.
std::vector<Ptr<XLogicFace>> facesOf(const std::string& type) {
    auto faces = XLogicFace::fetchAllFacesSorted();
    std::erase_if(faces, [&](const auto& face) { return face->type != type; });
    return faces;
}

}  // namespace

// Count and unit fall back separately: 1 and 200 are kept, 0 and 201 become 40 with their unit
// unchanged, and the unknown unit of 18 Paces becomes Meters while the 18 stays. Without a start
// both defaults apply.
TEST(DistanceDialog, StartsAtTheGivenDistanceOrAtForty) {
    const OnScreen device;
    // Built by hand instead of fetched, so that a case can hold a count or unit which the dialog
    // has to replace.
    const auto counting = [](int count, const std::string& unit) {
        const auto distance = std::make_shared<XLogicDistance>();
        distance->unitCount = count;
        distance->unitType = unit;
        return distance;
    };
    struct Case {
        Ptr<XLogicDistance> start;
        std::string shown;
    };
    for (const Case& c : {Case{nullptr, "40 Meters"}, Case{counting(1, "Meters"), "1 Meters"},
                          Case{counting(200, "Feet"), "200 Feet"}, Case{counting(201, "Feet"), "40 Feet"},
                          Case{counting(0, "Yards"), "40 Yards"}, Case{counting(18, "Paces"), "18 Meters"}})
        EXPECT_EQ(nav()
                      .popup<DistanceDialog>(nav().showing(), {.distance = c.start})
                      ->getDistance()
                      ->getDisplayString(),
                  c.shown);
}

// The wheel offers the French word “pieds”, yet the answer has to equal the stored record for 56
// “Feet”: the translation is for display and must not reach the result.
TEST(DistanceDialog, AnswersWithTheStoredDistanceInAnyLanguage) {
    OnScreen device({.language = "fr"});
    Ptr<XLogicDistance> answer;
    nav().popup<DistanceDialog>(nav().showing(),
                                {.distance = XLogicDistance::fetchFixedDistance(55, "Yards"),
                                 .callOnOk = [&](const auto& distance) { answer = distance; }});
    // Both the opening and each turn of a wheel need time to come to rest before the next label
    // can be tapped.
    device.advance(1100);
    for (const char* press : {"56", "pieds", "OK"}) {
        device.tap(press);
        device.advance(1100);
    }
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer, XLogicDistance::fetchFixedDistance(56, "Feet"));
}

// Headings follow runs, not types: Full, Full, Field, Full makes three runs, so the Full heading
// appears twice and the Field heading once. The order of the choices is left as given.
TEST(FaceDialog, GivesEachRunOfATypeItsHeading) {
    OnScreen device;
    const auto full = facesOf("Fita Full"), field = facesOf("Fita Field");
    const auto dialog = nav().popup<FaceDialog>(
        nav().showing(), {.choices = {full.at(0), full.at(1), field.at(0), full.at(2)}});
    device.advance(500);
    EXPECT_EQ(std::ranges::count(device.texts(), full[0]->fetchFaceTypeNameString()), 2);
    EXPECT_EQ(std::ranges::count(device.texts(), field[0]->fetchFaceTypeNameString()), 1);
    EXPECT_FALSE(dialog->getFaceSelected());
}

TEST(FaceDialog, AnswersWithTheFaceLastPressedAlsoAfterASuspend) {
    OnScreen device;
    const auto full = facesOf("Fita Full"), field = facesOf("Fita Field");
    Ptr<XLogicFace> answer;
    const auto dialog =
        nav().popup<FaceDialog>(nav().showing(), {.choices = {full.at(0), full.at(1), field.at(0)},
                                                  .currentChoice = full[1],
                                                  .callOnOk = [&](const auto& face) { answer = face; }});
    device.advance(500);
    EXPECT_EQ(dialog->getFaceSelected(), full[1]);
    const ui::Rect label = device.find(field[0]->getDisplayString()).value();
    // A point 20 to the left of the label, at half its height, hits the switch and not the text,
    // so both ways of choosing a face are covered.
    device.tapAt({label.x - 20, label.y + label.h / 2});
    EXPECT_EQ(dialog->getFaceSelected(), field[0]) << "by its switch";
    device.advance(500);
    device.tap(full[0]->getDisplayString());

    // The press on full[0] is not yet confirmed here, so the dialog has to carry the selection
    // through the suspend.
    device.suspend();
    device.resume();
    device.advance(500);
    device.tap("OK");
    device.advance(500);
    EXPECT_EQ(answer, XLogicFace::fetchFace(full[0]->uuid));
}

// Without a countMap every choice is offered; with one, a group that has no entry in it is left
// out.
TEST(FaceGroupDialog, OffersAllOrThoseShotOnAndAnswersWithTheOneThatIsOn) {
    OnScreen device;
    const auto groups = XLogicFaceGroup::fetchFaceGroups();
    Ptr<XLogicFaceGroup> answer;
    // The second popup uses a copy of these options. The copied callback still refers to the same
    // answer, so the later OK overwrites the earlier result.
    const GroupDialog::Options options{.choices = {groups.at(0), groups.at(1), groups.at(2)},
                                       .currentChoice = groups[2],
                                       .callOnOk = [&](const auto& group) { answer = group; }};
    nav().popup<GroupDialog>(nav().showing(), options);
    device.advance(500);
    device.press("OK");
    EXPECT_EQ(answer, groups[2]);

    GroupDialog::Options counted = options;
    counted.currentChoice = nullptr;
    // Each pair holds the shots and then the numbered shots, so {12, 6} reads “(12 shots, 6
    // numbered shots)”. groups[0] has no entry and disappears.
    counted.countMap = {{groups[1]->uuid, {12, 6}}, {groups[2]->uuid, {3, 0}}};
    const auto dialog = nav().popup<GroupDialog>(nav().showing(), counted);
    device.advance(500);
    EXPECT_FALSE(dialog->getFaceGroupSelected());
    EXPECT_FALSE(device.shows(groups[0]->getDisplayString()));
    EXPECT_TRUE(device.shows("(12 shots, 6 numbered shots)"));
    // Two groups are pressed in turn; the second press switches the first off, so groups[1] is the
    // answer.
    for (const auto& group : {groups[2], groups[1]}) device.press(group->getDisplayString());
    device.suspend();
    device.resume();
    device.advance(500);
    device.press("OK");
    EXPECT_EQ(answer, XLogicFaceGroup::fetchFaceGroup(groups[1]->uuid));
}

// Choices are keyed by uuid with a count of rounds. The second uuid belongs to no round type here,
// so its row with 7 rounds is dropped instead of shown without a name.
TEST(RoundTypeDialog, OffersThoseThatThisDeviceKnows) {
    OnScreen device;
    const auto vegas = XLogicRoundType::findRoundTypeGivenName("Vegas 300");
    Ptr<XLogicRoundType> answer;
    const auto dialog = nav().popup<TypeDialog>(
        nav().showing(),
        {.choices = {{vegas->uuid, {4}}, {Uuid("00000000-0000-0000-0000-000000000001"), {7}}},
         .callOnOk = [&](const auto& type) { answer = type; }});
    device.advance(500);
    EXPECT_FALSE(dialog->getRoundTypeSelected());
    EXPECT_FALSE(device.shows("(7 rounds)"));
    // Pressing the line with the count selects the row as well.
    device.press({"(4 rounds)", "OK"});
    EXPECT_EQ(answer, vegas);
}
