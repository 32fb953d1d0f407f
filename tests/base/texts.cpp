/*
 * Checks the plain text helpers: grouping of thousands, splitting, trimming of names, e-mail
 * addresses, Base64, and numbers that look the same whatever the locale. The tests are independent
 * of each other; the last one changes the locale of the whole process and sets it back.
 */
#include <gmock/gmock.h>

#include <clocale>
#include <nlohmann/json.hpp>

#include "base/Error.h"
#include "base/json.h"
#include "base/text/numbers.h"
#include "base/text/utilsBase64.h"
#include "base/text/utilsString.h"
#include "base/text/validate.h"
#include "support/DesktopLocale.h"

using namespace utilsString;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(Text, GroupsThousands) {
    EXPECT_EQ(comma_value(100), "100");
    EXPECT_EQ(comma_value(1000), "1,000");
    EXPECT_EQ(comma_value(-1'000'000), "-1,000,000");
    EXPECT_EQ(comma_value(-999), "-999");
    EXPECT_EQ(comma_value(1234.56789), "1,234.56789");
    EXPECT_EQ(comma_value("1234567 arrows"), "1,234,567 arrows");
    EXPECT_EQ(comma_value(std::nullopt), "???");
}

TEST(Text, SplitsAtTheDivider) {
    EXPECT_THAT(explode(",", "a,,b"), ElementsAre("a", "", "b"));
    // Divides from the left: after a, the first two dashes are taken and the third remains as
    // text.
    EXPECT_THAT(explode("--", "--a---"), ElementsAre("", "a", "-"));
    EXPECT_THAT(explode(",", ""), ElementsAre(""));
    // An empty text has one empty piece, but an empty divider gives none at all.
    EXPECT_THAT(explode("", "a"), IsEmpty());
}

TEST(Text, IsTrimmedAndCutBetweenCharacters) {
    const auto times = [](int count, const std::string& text) {
        std::string all;
        while (count--) all += text;
        return all;
    };
    struct Case {
        std::string given, kept;
    };
    // White space goes first, then the rest is cut to 64 bytes without splitting a character. With
    // an a before it, é of 2 bytes fits 31 times, as 1 + 62 = 63 and the next would end at 65. The
    // cut may leave spaces at the end, since nothing is trimmed after it.
    for (const Case& c : {
             Case{" \t\n\v\f\r Bow \r\n", "Bow"},
             Case{" \n ", ""},
             Case{times(64, "a") + "  ", times(64, "a")},
             Case{times(70, "a"), times(64, "a")},
             Case{times(60, "a") + "      b", times(60, "a") + "    "},
             Case{times(64, "é"), times(32, "é")},
             Case{"a" + times(64, "é"), "a" + times(31, "é")},
             Case{"ab" + times(64, "🎯"), "ab" + times(15, "🎯")},
             Case{times(21, "弓") + "é", times(21, "弓")},
         })
        EXPECT_EQ(validate::trimName(c.given), c.kept) << c.given;
}

TEST(EmailAddress, NeedsSomethingAroundItsAtAndTwoLettersAfterADot) {
    for (const char* text : {"a@b.cd", "a@b.cd9!", "a@b.c.de", "@@b.cd", "é@ü.fr"})
        EXPECT_TRUE(validate::isEmailAddress(text)) << text;
    for (const char* text : {"", "a@", "a@b.c", "@b.cd", "a@.cd", "a b@c.de", "a@b.cd e", "a.bc@d", "a@b.c9"})
        EXPECT_FALSE(validate::isEmailAddress(text)) << text;
}

TEST(Base64, GivesBackEveryByte) {
    using namespace utilsBase64;
    for (const auto& [bytes, text] : {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}})
        EXPECT_EQ(enc(bytes), text);
    std::string all;
    for (int i = 0; i < 256; ++i) all += char(i);
    std::string broken = enc(all);
    // Puts a line break or a space after every few letters, which dec has to skip.
    for (std::size_t at = 5; at < broken.size(); at += 7) broken.insert(at, at % 2 ? "\r\n" : " ");
    EXPECT_EQ(dec(broken), all);
    // A single letter left over holds six bits, too few for a byte.
    EXPECT_EQ(dec("Zm9vY"), "foo");
}

TEST(Numbers, AreWrittenAndReadTheSameInEveryLanguage) {
    const DesktopLocale spanish("es_ES");
    ASSERT_NE(std::setlocale(LC_ALL, "es_ES"), nullptr);
    // With a decimal point the checks below would pass without proving anything.
    ASSERT_STREQ(std::localeconv()->decimal_point, ",");

    EXPECT_EQ(textOf(1.82), "1.82");
    EXPECT_EQ(textOf(-3), "-3");
    EXPECT_EQ(textOf(-0.), "-0") << "the whole part of -5/32 inch";
    // The sum is 0.30000000000000004 as a double, so textOf must not write all its digits.
    EXPECT_EQ(textOf(0.1 + 0.2), "0.3");
    EXPECT_EQ(numberIn("1.82"), 1.82);
    EXPECT_EQ(numberIn("1,82"), std::nullopt);
    EXPECT_EQ(numberIn("nan"), std::nullopt);
    EXPECT_EQ(wholeIn("12 "), std::nullopt);
    EXPECT_EQ(Json::parse("1.82").get<double>(), 1.82);
    EXPECT_EQ(Json(1.82).dump(), "1.82");
    std::setlocale(LC_ALL, "C");
}
