#pragma once

#include <cstdint>
#include <optional>
#include <string>

// Moments are seconds since 1970, UTC.
namespace utilsDate {
// Of the server, anywhere in the text: "2013-05-20T17:43:04.123Z".
std::int64_t parseGmtTime(const std::string&);

// Of the file hosting: "Mon, 20 May 2013 17:43:04 +0000". What is no such date gives a warning and nothing.
std::optional<std::int64_t> parseDate1(const std::string&);

// Back from now by the local calendar, where 31 February is a day in March.
struct Back {
    int months = 0, days = 0;
    std::optional<int> hour{}, minute{}, second{};  // on the clock of that day; none: as it is now
};
std::int64_t localMoment(const Back&);

// What calendar and clock show here. Months and days count from 1.
struct LocalTime {
    int year = 1970, month = 1, day = 1, hour = 0, min = 0, sec = 0;
};
LocalTime localTime(std::int64_t moment);
std::int64_t momentOf(const LocalTime&);  // finds summer time by itself; 31 February is a day in March

int getTimeZoneDelta();  // seconds that local time is ahead of UTC now

// In local time, by a pattern of `strftime`. Its marks %a, %b, %c and %X follow the language of the app.
inline constexpr char dayPattern[] = "%a %b %d, %Y";
std::string formatted(std::int64_t moment, const char* pattern);
}  // namespace utilsDate
