#pragma once

#include <cstdint>
#include <optional>
#include <string>

// "Moment" means seconds since 1970, UTC.
namespace utilsDate {
// Finds a date of the server anywhere in the text: "2013-05-20T17:43:04.123Z". Throws if there is none.
std::int64_t parseGmtTime(const std::string&);

// Reads a date of the service for backups: "Mon, 20 May 2013 17:43:04 +0000". For others it warns the archer.
std::optional<std::int64_t> parseDate1(const std::string&);

// How far back from now, by the local calendar. A day that a month lacks runs on into the next month.
struct Back {
    int months = 0, days = 0;
    std::optional<int> hour{}, minute{}, second{};  // the time of day; none: that of now
};
std::int64_t localMoment(const Back&);

// Date and time in the local time zone. Months and days count from 1.
struct LocalTime {
    int year = 1970, month = 1, day = 1, hour = 0, min = 0, sec = 0;
};
LocalTime localTime(std::int64_t moment);
std::int64_t momentOf(const LocalTime&);  // knows summer time; 31 February is a day in March

// The first second of the local day of a moment, or of one so much later. It is not always midnight: some
// places change their clocks then, so that midnight comes twice or not at all.
std::int64_t beginOfDay(std::int64_t moment, int daysLater = 0, int monthsLater = 0);
bool areOfOneDay(std::int64_t moment, std::int64_t other);

int getTimeZoneDelta();  // by how many seconds local time is ahead of UTC now

// In local time, by a pattern of `strftime`. Its marks %a, %b, %c and %X follow the language of the app.
inline constexpr char dayPattern[] = "%a %b %d, %Y";
std::string formatted(std::int64_t moment, const char* pattern);
}  // namespace utilsDate
