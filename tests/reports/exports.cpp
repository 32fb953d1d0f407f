/*
 * Shoots sample arrows into rounds and compares what is then written about them, as CSV, plain
 * text and HTML, with literal expected strings. Sheets go through a temporary file and are read
 * back, while the text and HTML come back as strings. The tests share a fixture that makes and
 * fills rounds, stores notes and holds the current user. Most expectations rest on a test clock
 * that starts at 22:13 on 14 November 2023, and moving it is how a test gets later dates. Many
 * tests change objects in memory just before exporting, so the order of shooting, changing and
 * exporting matters.
 */
#include <gmock/gmock.h>

#include "data/constants/roundConstants.h"
#include "model/ModelTest.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/people/XLogicLocation.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/events/utilsEvent.h"
#include "model/scoring/serverRecordOf.h"
#include "reports/exports/XLogicCSV.h"
#include "reports/exports/XLogicToHTML.h"
#include "support/samples/gear.h"
#include "support/shooting.h"

namespace {

using namespace shooting;
using testing::AllOf, testing::HasSubstr, testing::Not, testing::StartsWith;

struct Exports : ModelTest {
    // The result is a plain reference and does not keep the round or its sets alive.
    static XLogicSet& setOf(const Ptr<XLogicRound>& round, int index = 0) {
        return *round->endSets().at(index);
    }
    // Makes one end for each string. The first string fills the end that a new practice already
    // has, and the later ones each add an end. An empty string gives an end without arrows, so {"9
    // X", "", "8"} makes three ends with a gap in the middle.
    static Ptr<XLogicRound> practice(const std::vector<std::string>& ends, const RoundOptions& options = {}) {
        const auto round = newPractice(options);
        for (std::size_t i = 0; i < ends.size(); ++i)
            shoot(i == 0 ? *setOf(round).ends().front() : *setOf(round).addEnd(), ends[i]);
        return round;
    }
    // The entry has to be saved, because the exports are handed the user and the event but not the
    // note itself.
    static void comment(XEnumLogEntryType type, const Uuid& about, const std::string& words) {
        const auto entry = XLogicLogEntry::newFor(db().currentUserUUID, type, about);
        entry->comment = words;
        entry->save();
    }
    // EXPECT is used because ASSERT works only in functions that return void. A failed write is
    // therefore reported and the file is read all the same.
    std::string csvOf(XLogicSet& set, std::optional<int> quiverMax = 12) const {
        EXPECT_TRUE(XLogicCSV::setToCSV(set, csv, quiverMax));
        return utilsFile::readFile(csv).value();
    }
    const std::string mark = "\xEF\xBB\xBF";  // of UTF-8
    // Successive exports within a test reuse this one path, and the exact comparisons hold because
    // each write replaces the former content.
    const File csv{"results.csv", Folder::Temporary};
    // Fetched while the fixture is constructed, which is after the ModelTest base. The pointer is
    // const but the user is not, so tests can rename the archer or change the equipment.
    const Ptr<XLogicUser> user = fetchCurrentUser();
};

TEST_F(Exports, ASpreadsheetHasTheColumnsThatProgramsRead) {
    const auto round = newRound("Imperial: York");
    setOf(round).name = "Morning";
    shoot(*setOf(round).endNumbered(1), "9 7 5 3 1 M");
    shoot(*setOf(round).endNumbered(2), "9 7");
    shoot(*setOf(round, 2).endNumbered(1), "1");
    // The set's name stands in its first row only. The last two columns are the sum of the end and
    // the running total: 9+7+5+3+1+0 = 25, then 9+7 = 16 makes 41. Arrows not yet shot are dashes,
    // whereas a miss stays M.
    std::string expected = "Morning,1,,9,7,5,3,1,M,25,25\n,2,,9,7,-,-,-,-,16,41\n";
    // Ends without arrows still get their rows, with a sum of 0 and the total carried on at 41.
    for (int end = 3; end <= 12; ++end) expected += ',' + std::to_string(end) + ",,-,-,-,-,-,-,0,41\n";
    EXPECT_EQ(csvOf(setOf(round)), expected);

    // A set without a name of its own is called by its number, and the running total starts again
    // at 0 with each set.
    expected += "End-Set #2,1,,-,-,-,-,-,-,0,0\n";
    for (int end = 2; end <= 8; ++end) expected += ',' + std::to_string(end) + ",,-,-,-,-,-,-,0,0\n";
    expected += "End-Set #3,1,,1,-,-,-,-,-,1,1\n";
    for (int end = 2; end <= 4; ++end) expected += ',' + std::to_string(end) + ",,-,-,-,-,-,-,0,1\n";
    ASSERT_TRUE(XLogicCSV::roundToCSV(*round, csv, {}));
    EXPECT_EQ(utilsFile::readFile(csv), expected);
    // An event with a single round gives exactly the sheet of that round, without any heading
    // rows.
    ASSERT_TRUE(XLogicCSV::eventToCSV(*round->event(), csv, {}));
    EXPECT_EQ(utilsFile::readFile(csv), expected);
}

TEST_F(Exports, ASpreadsheetTakesAnyName) {
    XLogicSet& set = setOf(newPractice());
    // The first pair spells out its type so that the others can be bare braces. A leading =, + or
    // @ gets an apostrophe, which makes spreadsheets take the cell as text and not as a formula. A
    // minus gets one in "-2+3" but not in the plain number "-23.5" or when alone. Commas and
    // quotes cause quoting with inner quotes doubled, and the byte mark comes only with the
    // non-ASCII name.
    for (const auto& [name, cell] : {std::pair<std::string, std::string>{"Été", mark + "Été"},
                                     {"Indoor, \"cold\"", "\"Indoor, \"\"cold\"\"\""},
                                     {"=HYPERLINK(\"x\")", "\"'=HYPERLINK(\"\"x\"\")\""},
                                     {"+A1", "'+A1"},
                                     {"@A1", "'@A1"},
                                     {"-2+3", "'-2+3"},
                                     {"-23.5", "-23.5"},
                                     {"-", "-"}}) {
        set.name = name;
        EXPECT_EQ(csvOf(set), cell + ",1,,-,0,0\n");
    }
}

TEST_F(Exports, ADistanceThatIsShotOnTheSecondDayHasItsOwnDate) {
    const auto round = newRound("Imperial: York");
    XLogicSet &first = setOf(round), &second = setOf(round, 1), &waiting = setOf(round, 2);
    shoot(*first.endNumbered(1), "9");
    // The clock is advanced in milliseconds. Twelve hours after 22:13 it is 10:13 on the next day.
    run.advance(12 * 3600 * 1000.);
    shoot(*first.endNumbered(2), "7");
    // The arrow is taken back, so this set counts as not begun and must show the date of the
    // round, not the time of the recalled shot.
    waiting.endNumbered(1)->shoot("9")->recallShot();
    shoot(*second.endNumbered(1), "9");
    // Another day passes before the second end, which shows that a set is dated by its first arrow
    // and not by its latest.
    run.advance(24 * 3600 * 1000.);
    shoot(*second.endNumbered(2), "7");
    const std::string begun = "Tue Nov 14, 2023  22:13", nextDay = "Wed Nov 15, 2023  10:13";
    // Date and distance are matched as one string. That ties the date to its own set, since in the
    // mail of a whole round another set's date could otherwise satisfy the check.
    const auto textOf = [](const std::string& date, const XLogicSet& set) {
        return HasSubstr("Date:\t\t\t" + date + "\nDistance:\t\t" + set.getDistanceString() + '\n');
    };
    const auto pageOf = [](const std::string& date, const XLogicSet& set) {
        return HasSubstr("<b>Date:</b> " + date + "<br/><br/>\n<b>Distance:</b>" + set.getDistanceString() +
                         '<');
    };
    EXPECT_THAT(XLogicToHTML::setToText(user, second), textOf(nextDay, second));
    EXPECT_THAT(XLogicToHTML::setToTable(user, second), pageOf(nextDay, second));
    for (const auto& mail :
         {XLogicToHTML::roundToText(user, *round), XLogicToHTML::eventToText(user, *round->event())})
        EXPECT_THAT(mail, AllOf(textOf(begun, first), textOf(nextDay, second), textOf(begun, waiting)));
    for (const auto& mail :
         {XLogicToHTML::roundToTable(user, *round), XLogicToHTML::eventToTable(user, *round->event())})
        EXPECT_THAT(mail, AllOf(pageOf(begun, first), pageOf(nextDay, second), pageOf(begun, waiting)));
}

// The service has the end-sets with the day that the archer has chosen, and the arrows with that of entering.
TEST_F(Exports, ARoundThatWasEnteredAfterwardsKeepsItsDate) {
    const auto round = newRound("Vegas 300");
    shoot(*setOf(round).endNumbered(1), "9");
    Json record = serverRecordOf(*round);
    // This date is in seconds, unlike the milliseconds of the test clock. Two days before 14
    // November is 12 November, and that must win over the later time of the arrow.
    record["endSets"][0]["date"] = Clock::epoch() - 48 * 3600;
    EXPECT_THAT(XLogicToHTML::roundToText(user, *XLogicRound::populateFauxRound(record)),
                HasSubstr("Date:\t\t\tSun Nov 12, 2023  22:13\n"));
}

TEST_F(Exports, AnEventTellsWhichRoundItsEndSetsAreOf) {
    const auto event = newEvent();
    newRound("Vegas 300", {}, event);
    EXPECT_THAT(XLogicToHTML::eventToText(user, *event), HasSubstr("\n\nRound: \tVegas 300\n"));
    // With a second round in the same event, each round's name must stand as a heading directly
    // above its own sets.
    newRound("Half Metric I", {}, event);
    EXPECT_THAT(XLogicToHTML::eventToText(user, *event),
                AllOf(HasSubstr("\n\nRound: \tVegas 300\n\nEnd-Set Details\n"),
                      HasSubstr("\n\nRound: \tHalf Metric I\n\nEnd-Set Details\n")));
    const std::string page = XLogicToHTML::eventToTable(user, *event), name = ">Half Metric I</b>";
    // The first and the last position found are the same only if the name does not occur a second
    // time.
    EXPECT_EQ(page.find(name), page.rfind(name)) << "once, above its four end-sets";
}

// "+" has added the last two, and the archer has gone home.
TEST_F(Exports, APracticeEndsWithTheLastEndThatWasShot) {
    const auto round = practice({"9 X", "", "8", "", ""});
    // Ends 4 and 5 stay incomplete, yet the round counts as complete because nothing was shot
    // after end 3.
    for (const auto& end : setOf(round).ends()) end->setIsComplete(end->endOfSet <= 3);
    EXPECT_TRUE(round->isComplete());
    // The empty end 2 keeps its row because a later end has arrows, while the empty ends 4 and 5
    // are left out. X counts 10 and is put before the 9, so the totals run 19, 19, 27.
    EXPECT_EQ(csvOf(setOf(round)), "End-Set #1,1,,X,9,19,19\n,2,,-,-,0,19\n,3,,8,-,8,27\n");
    EXPECT_THAT(XLogicToHTML::roundToText(user, *round), Not(HasSubstr("\n4\t")));

    // An arrow in end 5 turns end 4 from an unused tail into a gap. Both rows appear, with totals
    // 27 and 34, and the round is open again.
    shoot(*setOf(round).endNumbered(5), "7");  // on another device
    EXPECT_FALSE(round->isComplete());
    EXPECT_THAT(csvOf(setOf(round)), HasSubstr("\n,4,,-,-,0,27\n,5,,7,-,7,34\n"));
}

TEST_F(Exports, AnEndSetWithoutEndsHasItsOwnLine) {
    const auto round = newRound("FITA Men Senior");
    for (const auto& end : setOf(round).ends()) end->erase();
    ASSERT_TRUE(XLogicCSV::roundToCSV(*round, csv, {}));
    // The erased set keeps a row with its name and no end number, and the next set starts on a new
    // line.
    EXPECT_THAT(*utilsFile::readFile(csv), StartsWith("End-Set #1,,\nEnd-Set #2,1,,-,"));
}

TEST_F(Exports, WhatCannotBeWrittenIsSaid) {
    // The folder does not exist, so the file cannot be opened. The export must return false and
    // leave its message as the latest in the log.
    EXPECT_FALSE(XLogicCSV::setToCSV(setOf(newPractice()), {"no/such/folder.csv", Folder::Temporary}, {}));
    EXPECT_THAT(run.log.back(), HasSubstr("Unable to write the CSV file: "));
}

TEST_F(Exports, ATextHasItsColumnsBetweenTabs) {
    const auto round = practice({"9 X 7", "10 M"});
    user->name = "Robin";
    // Arrows are sorted from high to low and short ends filled with a dash. The miss counts as an
    // arrow shot but the dash does not: 26 + 10 = 36 over 5 arrows is 7.2. X and 10 are counted
    // apart.
    EXPECT_EQ(XLogicToHTML::setToText(user, setOf(round)),
              "End-Set Details\nRound: \t" + round->getDisplayString() + "\nArcher:\t\t\tRobin\nName:\t\t\t" +
                  setOf(round).getDisplayString() + "\nFace:\t\t\t" +
                  setOf(round).getFace()->getDisplayString() + "\nDate:\t\t\t" +
                  "Tue Nov 14, 2023  22:13\nDistance:\t\t" + setOf(round).getDistanceString() +
                  "\nEnd:\nEnd #\t1\t2\t3\tSum\tTotal\n1\tX\t9\t7\t26\t26\n2\t10\tM\t-\t10\t36\n"
                  "\t\t\t\tTotal\t36\n\n"
                  "Summary:\n9 Count:\t\t1\n10 Count:\t\t1\nX Count:\t\t1\nArrows shot:\t\t5\n"
                  "Average per arrow:\t\t7.2\n\n");
}

TEST_F(Exports, AMatchTellsHowItStandsAndAgainstWhom) {
    const auto type = XLogicRoundType::fetchRoundType(databaseConstants::roundTypeUUID_WA18EliminationRound);
    const auto match =
        utilsEvent::buildNewRound(*newEvent(), type, {.matchOpponentType = XEnumMatchOpponentType::ELITE});
    // X 9 8 makes 27 against 26, which wins the end and gives 2 points to 0 with the match still
    // open.
    shootMatchEnd(*match, "X 9 8", {26});
    for (const std::string& mail :
         {XLogicToHTML::setToText(user, setOf(match)), XLogicToHTML::roundToText(user, *match),
          XLogicToHTML::eventToTable(user, *match->event())}) {
        EXPECT_THAT(mail, HasSubstr("2 / 0 :: In progress"));
        EXPECT_THAT(mail, HasSubstr("Elite"));
    }
}

TEST_F(Exports, NumberedArrowsStandInTheirColumns) {
    const auto round = newRound("Vegas 300", {.numberedArrows = true});
    const auto end = setOf(round).endNumbered(1);
    end->beginScoring();
    // Arrow number 5 is the only one shot, so its 9 belongs in the fifth column and not in the
    // first.
    nock(*end, 5)->enter("9");
    // The text takes its six columns from the archer's current quiver, whereas the sheet gets the
    // 6 as an argument.
    user->fetchCurrentEquipConfig()->quiver()->arrowCount = 6;
    EXPECT_THAT(XLogicToHTML::setToText(user, setOf(round)), HasSubstr("\n1\t-\t-\t-\t-\t9\t-\t9\t9\n"));
    EXPECT_THAT(csvOf(setOf(round), 6), StartsWith("End-Set #1,1,,-,-,-,-,9,-,9,9\n"));
}

TEST_F(Exports, StationsAreCountedForPeopleOnly) {
    // The course must be saved before the round is made, as newRound gets nothing but the name.
    // The sheet then carries the number 9999 where the text counts stations up to 3.
    saveCourse(3);
    const auto round = newRound("Woods");
    EXPECT_THAT(csvOf(setOf(round)), HasSubstr(",9999,,-,0,0\n"));
    EXPECT_THAT(XLogicToHTML::setToText(user, setOf(round)), HasSubstr("\n3\t-\t0\t0\n"));
}

TEST_F(Exports, ANoteAboutAPlaceIsSentAndOneAboutNoPlaceInParticularIsKeptBack) {
    const auto event = newEvent();
    const auto range = create<XLogicLocation>();
    range->name = "Range";
    range->save();
    comment(XEnumLogEntryType::LOCATION, range->uuid, "Park behind the hall");
    event->locationUUID = range->uuid;
    EXPECT_THAT(XLogicToHTML::eventToText(user, *event), HasSubstr("Park behind the hall"));
    EXPECT_THAT(XLogicToHTML::eventToTable(user, *event), HasSubstr("Park behind the hall"));
    // These two ids are constants shared by whichever events use them, so a note stored under one
    // could belong to a quite different place. Neither form of the mail may contain it.
    for (const Uuid& place :
         {databaseConstants::locationUnspecifiedUUID, databaseConstants::locationVirtualUUID}) {
        comment(XEnumLogEntryType::LOCATION, place, "Gate code 1234");
        event->locationUUID = place;
        EXPECT_THAT(XLogicToHTML::eventToText(user, *event), Not(HasSubstr("1234")));
        EXPECT_THAT(XLogicToHTML::eventToTable(user, *event), Not(HasSubstr("1234")));
    }
}

TEST_F(Exports, WhatPeopleWriteIsNoMarkup) {
    const auto range = create<XLogicLocation>();
    range->name = "Range";
    range->save();
    const auto event = newEvent();
    event->name = "wind<left & \"rain\"";
    event->locationUUID = range->uuid;
    event->save();
    newRound("Vegas 300", {}, event);
    user->name = "<b>Été";
    comment(XEnumLogEntryType::EVENT, event->uuid, "a<script>\nb");
    comment(XEnumLogEntryType::LOCATION, event->locationUUID, "Bring <water>");
    const std::string page = XLogicToHTML::pageOf(XLogicToHTML::eventToTable(user, *event));
    // Markup characters become entities and accented letters become numeric ones, so É is &#201;.
    // A line break in a note turns into a real <br/>, which must itself stay unescaped.
    EXPECT_THAT(page,
                AllOf(StartsWith("<html><body><table border=1 bordercolor='#FFCC00'"),
                      HasSubstr("wind&lt;left &amp; &quot;rain&quot;"), HasSubstr("&lt;b&gt;&#201;t&#233;"),
                      HasSubstr("<i>a&lt;script&gt;<br/>b</i>"),
                      HasSubstr("<b>Location Notes:</b>Bring &lt;water&gt;"), Not(HasSubstr("<script>"))));
    // Plain text needs no escaping, so the same words appear as typed, line break included.
    const std::string text = XLogicToHTML::eventToText(user, *event);
    EXPECT_THAT(text,
                AllOf(HasSubstr("Event: \twind<left & \"rain\"\n"), HasSubstr("\nComment: a<script>\nb\n")));
}

TEST_F(Exports, NameTheEquipmentWithWhichTheArrowsWereShot) {
    const auto round = newRound("Vegas 300");
    const auto expectGear = [&](const std::string& bow, const std::string& quiver) {
        const auto event = round->event();
        for (const auto& mail :
             {XLogicToHTML::roundToText(user, *round), XLogicToHTML::eventToText(user, *event)})
            EXPECT_THAT(mail, HasSubstr("Bow:\t\t\t" + bow + "\nQuiver:\t\t\t" + quiver + '\n'));
        for (const auto& page :
             {XLogicToHTML::roundToTable(user, *round), XLogicToHTML::eventToTable(user, *event)})
            EXPECT_THAT(page, HasSubstr("<b>Bow:</b> " + bow + "<br/>"));
    };
    // Until an arrow is shot, the setup in use at the moment of export is named.
    gear::use(gear::setup("Field"));
    expectGear("Field bow", "Field arrows");
    gear::use(gear::setup("Hall"));
    shoot(*setOf(round).endNumbered(1), "9 9 9");
    // Changing the setup after the first end alters nothing yet, because the arrows so far were
    // shot with Hall. Field is gone, as no arrow was shot with it. New is added, after Hall, once
    // it has shot an end.
    gear::use(gear::setup("New"));
    expectGear("Hall bow", "Hall arrows");
    shoot(*setOf(round).endNumbered(2), "9 9 9");
    expectGear("Hall bow, New bow", "Hall arrows, New arrows");
}

TEST_F(Exports, WriteTheAverageAsTheLanguageDoes) {
    const auto round = practice({"9 9 10"});
    // Written before the language changes, to be compared with the sheet made afterwards. The
    // average 28 / 3 gets a decimal comma in text and HTML, but the sheet must stay the same,
    // since a comma separates its cells.
    const std::string sheet = csvOf(setOf(round));
    UtilsTranslation::get().speak("fr");
    EXPECT_THAT(XLogicToHTML::setToText(user, setOf(round)), HasSubstr("9,33"));
    EXPECT_THAT(XLogicToHTML::setToTable(user, setOf(round)), HasSubstr("9,33"));
    EXPECT_EQ(csvOf(setOf(round)), sheet);
}

TEST_F(Exports, GoOnWithoutASetupOrAnEvent) {
    const auto round = newPractice();
    const std::string known = XLogicToHTML::roundToText(user, *round);
    EXPECT_THAT(known, AllOf(Not(HasSubstr("Unknown")), HasSubstr("\nComment: \n")));
    // Having no archer at all and having an archer without a setup must both print Unknown, not
    // fail.
    for (const Ptr<XLogicUser>& archer : {Ptr<XLogicUser>(), user}) {
        user->currentEquipConfigUUID.reset();
        EXPECT_THAT(XLogicToHTML::roundToText(archer, *round),
                    HasSubstr("Bow:\t\t\tUnknown\nQuiver:\t\t\tUnknown\n"));
        EXPECT_THAT(XLogicToHTML::roundToTable(archer, *round), HasSubstr("<b>Bow:</b> Unknown<br/>"));
    }
    // The event id is freshly made, so it belongs to no stored event, and the list of sets is
    // empty. The loop variable archer is out of scope here, so the name means the one declared
    // outside this test.
    const auto faux = XLogicRound::populateFauxRound({{"uuid", text(utilsUUID::getUUID())},
                                                      {"ownerUUID", text(archer)},
                                                      {"eventUUID", text(utilsUUID::getUUID())},
                                                      {"roundTypeUUID", text(round->roundTypeUUID)},
                                                      {"faceGroupUUID", text(round->faceGroupUUID)},
                                                      {"endSets", Json::array()}});
    ASSERT_TRUE(faux);
    // Without sets there is nothing to date, so the line for the date is dropped, while the
    // scoring is given as Unknown.
    EXPECT_THAT(XLogicToHTML::roundToText(user, *faux),
                AllOf(HasSubstr("\nScoring:\tUnknown\nBow:"), Not(HasSubstr("Date"))));
}

}  // namespace
