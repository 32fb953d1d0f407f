/*
 * Plays an archer who shoots three arrows, writes a comment and mails the results, then reads the
 * mail and its table back as another program would. readCsv splits the table into fields, and
 * looseTags finds markup that does not balance. The second half restarts the app first, so what it
 * mails has to come from what was stored.
 */
#include <gmock/gmock.h>

#include <regex>

#include "base/storage/files.h"
#include "support/Journey.h"

using testing::ElementsAre, testing::HasSubstr, testing::SizeIs;

namespace {

// As spreadsheets read it: a quoted field may hold commas, line breaks and doubled quotes.
std::vector<std::vector<std::string>> readCsv(const std::string& text) {
    std::vector<std::vector<std::string>> rows{{""}};
    bool isQuoted = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char letter = text[i];
        // A doubled quote inside a quoted field stands for one quote: "a""b",c gives a"b and c. At
        // the end of the text, text[i + 1] is the terminating zero, so looking ahead stays in
        // bounds.
        if (letter == '"' && isQuoted && text[i + 1] == '"')
            rows.back().back() += text[++i];
        else if (letter == '"')
            isQuoted = !isQuoted;
        else if (letter == ',' && !isQuoted)
            rows.back().emplace_back();
        else if (letter == '\n' && !isQuoted)
            rows.push_back({""});
        else
            rows.back().back() += letter;
    }
    rows.pop_back();  // what follows the last line break
    return rows;
}

// The tags that are left open, or were closed out of turn.
std::vector<std::string> looseTags(const std::string& page) {
    // The lazy middle part leaves a final slash to the third group, which marks the tags that
    // close themselves.
    static const std::regex tag("<(/?)([a-z]+)[^>]*?(/?)>");
    std::vector<std::string> open;
    for (std::sregex_iterator each(page.begin(), page.end(), tag), end; each != end; ++each) {
        const std::string name = (*each)[2];
        if ((*each)[3].length() > 0) continue;
        if ((*each)[1].length() == 0)
            open.push_back(name);
        else if (!open.empty() && open.back() == name)
            open.pop_back();
        else
            open.push_back("/" + name);
    }
    return open;
}

TEST_F(Journey, ARoundIsMailedAndReadElsewhere) {
    press({"#SHOOT", "New event", "Target", "Round types", "Australian Indoor 1", "OK", "#SUBMIT"});
    press({"#SCORE_TARGET", "#ENDSETCONFIG", "#SWITCH_TARGET_TO_SCORECARD"});
    back();
    press({"#ROW1", "#ROW2", "#ROW3"});
    back();
    press({"Event #1", "#TRAY", "#JOURNAL", "#PLUS", "#COMMENT"});
    type("Wind<left");
    press("OK");
    back();
    press({"Australian Indoor 1", "#TRAY", "#SUMMARY", "#EMAIL"});

    const auto mails = newlyLogged("mail");
    ASSERT_THAT(mails, SizeIs(1));
    const std::string page = mails[0]["body"];
    EXPECT_THAT(looseTags(page), testing::IsEmpty());
    EXPECT_THAT(page, HasSubstr("<td align='right'>15</td>"));
    const auto rows = readCsv(utilsFile::readFile({"round.csv", Folder::Temporary}).value());
    ASSERT_THAT(rows, SizeIs(10));
    EXPECT_THAT(rows[0], ElementsAre("End-Set #1", "1", "", "5", "5", "5", "15", "15"));
    // An end without arrows shows dashes and adds 0, so the running total stays at 15.
    EXPECT_THAT(rows[9], ElementsAre("", "10", "", "-", "-", "-", "0", "15"));

    back();
    restart();
    press({"#SHOOT", "#TRAY", "#SUMMARY", "#EMAIL"});
    const std::string ofEvent = newlyLogged("mail").at(0)["body"];
    EXPECT_THAT(looseTags(ofEvent), testing::IsEmpty());
    // Unescaped, the typed text would read as an opening tag named left.
    EXPECT_THAT(ofEvent, HasSubstr("<i>Wind&lt;left</i>"));
}

}  // namespace
