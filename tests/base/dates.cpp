/*
 * Checks how moments, counted in seconds since 1970 in UTC, are read from text, split into local
 * time, turned into limits and written out. InZone sets the time zone of the process for one
 * block, and PlainRun supplies the clock and collects the notices. A mistake around summer time
 * shows as a difference of 3600.
 */
#include <gmock/gmock.h>

#include <clocale>
#include <ctime>

#include "base/text/UtilsTranslation.h"
#include "base/time/utilsDate.h"
#include "base/time/utilsLimits.h"
#include "support/DesktopLocale.h"
#include "support/PlainRun.h"

using testing::ElementsAre;

namespace {

class InZone {
public:
    explicit InZone(const char* zone) { set(zone); }
    ~InZone() { set("UTC"); }

private:
    static void set(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
};

constexpr std::int64_t hour = 3600, day = 24 * hour;
// Summer time lasts from the second Sunday in March to the first in November. The sign in such a
// zone counts westwards, so 5 means UTC-5, and the -5:30 below means UTC+5:30.
constexpr const char* newYork = "EST5EDT,M3.2.0,M11.1.0";
constexpr const char* kolkata = "IST-5:30";

}  // namespace

TEST(Dates, OfTheServerAreTheSameInEveryZone) {
    for (const char* zone : {"UTC", newYork, kolkata}) {
        const InZone here(zone);
        // The fraction is dropped: .999 does not round up to the next second.
        EXPECT_EQ(utilsDate::parseGmtTime("2013-05-20T17:43:04.999Z"), 1369071784) << zone;
        EXPECT_EQ(utilsDate::parseGmtTime("at 2024-02-29T00:00:00,000Z."), 1709164800) << zone;
        // New York's clocks skip from 2:00 to 3:00 on this day, so a detour through local time
        // would move the result.
        EXPECT_EQ(utilsDate::parseGmtTime("2023-03-12T02:30:00.000Z"), 1678588200) << zone;
    }
    for (const char* none : {"", "2013-05-20", "2013-05-20 17:43:04.999Z", "2013-05-20T17:43:04.99Z"})
        EXPECT_THROW(utilsDate::parseGmtTime(none), Error) << none;
}

TEST(Dates, OfTheBackupServiceHaveAnOffset) {
    PlainRun run;
    const InZone here(newYork);
    const auto moment = [](const std::string& offset) {
        return utilsDate::parseDate1("Mon, 20 May 2013 17:43:04 " + offset);
    };
    EXPECT_EQ(moment("+0000"), 1369071784);
    EXPECT_EQ(moment("-0500"), 1369071784 + 5 * hour);
    EXPECT_EQ(moment("+05:30"), 1369071784 - 5 * hour - hour / 2);
    EXPECT_EQ(moment("Z0000"), 1369071784);
    EXPECT_TRUE(run.notices.said.empty());

    EXPECT_EQ(utilsDate::parseDate1("Mon, 20 Mai 2013 17:43:04 +0000"), std::nullopt);
    // A matcher that recurses for each letter would run out of stack here.
    EXPECT_EQ(utilsDate::parseDate1(std::string(1'000'000, 'a')), std::nullopt);
    EXPECT_THAT(run.notices.said, ElementsAre("warning: Unable to parse the file date month: Mai",
                                              "warning: Unable to parse the file date month: nil"));
}

TEST(Dates, TheTimeZoneOffsetIncludesSummerTime) {
    struct Case {
        const char* zone;
        std::int64_t now, offset;
    };
    constexpr std::int64_t january = 1704110400, july = 1719835200;
    for (const Case& c : {Case{"UTC", july, 0}, Case{newYork, january, -5 * hour},
                          Case{newYork, july, -4 * hour}, Case{kolkata, july, 5 * hour + hour / 2}}) {
        const PlainRun run({.epoch = c.now});
        const InZone here(c.zone);
        EXPECT_EQ(utilsDate::getTimeZoneDelta(), c.offset) << c.zone << ' ' << c.now;
    }
}

TEST(Dates, AChosenDayFindsItsOwnSummerTimeAndRunsOverIntoTheNextMonth) {
    const InZone here(newYork);
    constexpr std::int64_t noon = 1719849600;  // 1 July 2024 in New York
    utilsDate::LocalTime chosen = utilsDate::localTime(noon);
    EXPECT_EQ(utilsDate::momentOf(chosen), noon);
    chosen.month = 2;
    chosen.day = 31;
    // 31 February 2024 runs over to 2 March, 121 days before 1 July. Noon is then 17:00 UTC rather
    // than 16:00, hence the hour; keeping July's summer time would lose it.
    EXPECT_EQ(utilsDate::momentOf(chosen), noon - 121 * day + hour);  // 2 March
}

TEST(Limits, BeginAtLocalMidnightAlsoAcrossSummerTime) {
    const InZone here(newYork);
    constexpr std::int64_t midnight = 1710302400;  // 13 March 2024 in New York, three days into summer time
    const auto lower = [](std::int64_t now, const char* id) {
        const PlainRun run({.epoch = now});
        return utilsLimits::fetchLimits({id}).timeLowerBound;
    };
    // The first second, noon and the last second of a day give the same bound. Seven days back is
    // 6 March, still in winter time, so its midnight comes an hour later in UTC.
    for (const std::int64_t now : {midnight, midnight + 12 * hour, midnight + day - 1})
        EXPECT_EQ(lower(now, "past7Days"), midnight - 7 * day + hour);
    // 14 March 2023 is in summer time too, so no hour is added.
    EXPECT_EQ(lower(midnight, "past365Days"), midnight - 365 * day);
    // Counts from the full hour: at 5:20:34 the bound is 5:00 of the day before.
    EXPECT_EQ(lower(midnight + 5 * hour + 1234, "past24Hours"), midnight + 5 * hour - day);
}

TEST(Limits, ARangeHasItsFirstAndLastDayWhole) {
    struct Case {
        const char* zone;
        std::int64_t firstDay, lastDay, length;  // when they begin
    };
    // Clocks go forward at 0:00, so the Sunday in March has no midnight, and back from 1:00 to
    // 0:00, so the one in November has two.
    constexpr const char* midnightSpring =
        "CST5CDT,M3.2.0/0,M11.1.0/1";  // Sunday begins at 1:00, and ends late
    for (const Case& c :
         {Case{"UTC", 1710288000, 1710288000, day}, Case{kolkata, 1710268200, 1710354600, day},
          Case{newYork, 1710046800, 1710046800, day - hour},  // 10 March 2024
          Case{newYork, 1710046800, 1730606400, day + hour},  // to 3 November
          Case{midnightSpring, 1710046800, 1710046800, day - hour},
          Case{midnightSpring, 1730606400, 1730606400, day + hour}}) {
        const InZone here(c.zone);
        SCOPED_TRACE(testing::Message() << c.zone << ' ' << c.lastDay);
        for (const std::int64_t time : {std::int64_t(0), 2 * hour, c.length - 1}) {
            // The length belongs to the last day. The first day may be the one of 23 hours, so the
            // time in it stops one second before those are over.
            const std::int64_t first = c.firstDay + std::min(time, day - hour - 1), last = c.lastDay + time;
            for (const auto& [start, end] : {std::pair(first, last), std::pair(last, first)}) {
                const auto range = utilsLimits::fetchLimits({"dateRange", start, end});
                // Both bounds lie just outside the range, at the last second before it and the
                // first second after it, in whichever order its ends were given.
                EXPECT_EQ(range.timeLowerBound, c.firstDay - 1);
                EXPECT_EQ(range.timeUpperBound, c.lastDay + c.length);
            }
        }
    }
}

TEST(Limits, OfOtherKinds) {
    EXPECT_EQ(utilsLimits::fetchLimits({"dateRange"}).timeLowerBound, std::nullopt);
    EXPECT_EQ(utilsLimits::fetchLimits({"all"}).timeLowerBound, std::nullopt);
    EXPECT_EQ(utilsLimits::fetchLimits({"past30Shots"}).shotLimit, 30);
    EXPECT_THROW(utilsLimits::fetchLimits({"past8Days"}), Error);
}

TEST(Dates, AreWrittenAsTheLanguageWritesThem) {
    const PlainRun run;
    const std::int64_t christmasEve = utilsDate::momentOf({.year = 2023, .month = 12, .day = 24});
    for (const auto& [language, text] :
         {std::pair("en", "Sun Dec 24, 2023"), {"es", "dom 24 dic 2023"}, {"fr", "dim. 24 déc. 2023"}}) {
        const UtilsTranslation texts(language);
        EXPECT_EQ(utilsDate::formatted(christmasEve, utilsDate::dayPattern), text);
    }
}

TEST(Dates, WithTheirTimeFollowTheLanguageToo) {
    const PlainRun run;
    const std::int64_t evening = utilsDate::momentOf({2026, 3, 6, 19, 2, 11});
    for (const auto& [language, text] : {std::pair("en", "Fri Mar 06, 2026 19:02"),
                                         {"es", "vie 06 mar 2026, 19:02"},
                                         {"fr", "ven. 06 mars 2026, 19:02"}}) {
        const UtilsTranslation texts(language);
        EXPECT_EQ(utilsDate::formatted(evening, "%c"), text);
    }

    const UtilsTranslation english("en");
    // The desktop's own %X would use 12 hours; the texts in use must win over it.
    const DesktopLocale american("en_US");
    ASSERT_NE(std::setlocale(LC_TIME, "en_US"), nullptr);
    EXPECT_EQ(utilsDate::formatted(evening, "%X"), "19:02:11") << "not 07:02:11 PM";
    std::setlocale(LC_TIME, "C");
}
