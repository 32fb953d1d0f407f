/*
 * Converts between moments, in seconds since 1970, and calendar dates, and parses and formats
 * dates. `moment` reads calendar fields as UTC, for parsed texts; `momentOf` and `localTime` use
 * the time zone of the device. Day and month arithmetic goes through `momentOf`, because `mktime`
 * brings fields that are out of range back into the calendar.
 */
#include "base/time/utilsDate.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <ctime>
#include <string_view>

#include "base/Error.h"
#include "base/Notices.h"
#include "base/time/Clock.h"
#include "base/tr.h"

namespace {

constexpr std::array<std::string_view, 12> months = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                                     "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

std::tm calendarOf(const utilsDate::LocalTime& time) {
    std::tm calendar{};
    // `std::tm` counts years from 1900 and months from 0, while `LocalTime` has the full year and
    // months from 1.
    calendar.tm_year = time.year - 1900;
    calendar.tm_mon = time.month - 1;
    calendar.tm_mday = time.day;
    calendar.tm_hour = time.hour;
    calendar.tm_min = time.min;
    calendar.tm_sec = time.sec;
    return calendar;
}

std::int64_t moment(int year, int month, int day, int hour, int minute, int second) {
    std::tm calendar = calendarOf({year, month, day, hour, minute, second});
    return timegm(&calendar);
}

std::tm localAt(std::time_t moment) {
    std::tm local{};
    localtime_r(&moment, &local);
    return local;
}

}  // namespace

namespace utilsDate {

std::int64_t parseGmtTime(const std::string& text) {
    constexpr std::string_view form = "0000-00-00T00:00:00?000Z";  // 0: a digit, ?: anything
    const auto fits = [](char c, char wanted) {
        return wanted == '?' || (wanted == '0' ? c >= '0' && c <= '9' : c == wanted);
    };
    // The time may stand anywhere in the text; the first place that fits counts. The offsets below
    // are positions in `form`, and the milliseconds are dropped.
    const auto found = std::search(text.begin(), text.end(), form.begin(), form.end(), fits);
    if (found == text.end()) throw Error("No time of the server: \"" + text + '"');
    const auto number = [found](int from, int digits) {
        int value = 0;
        for (const char digit : std::string_view(&found[from], digits)) value = value * 10 + digit - '0';
        return value;
    };
    return moment(number(0, 4), number(5, 2), number(8, 2), number(11, 2), number(14, 2), number(17, 2));
}

std::optional<std::int64_t> parseDate1(const std::string& text) {
    int day, year, hour, minute, second, offsetHours, offsetMinutes, end = 0;
    char name[32], sign[2];
    // `%n` stores how far the reading came but is not counted, so 8 means that everything up to
    // the hours of the offset was found. The width 31 leaves room in `name` for the closing zero.
    const int read =
        std::sscanf(text.c_str(), "%*[A-Za-z], %2d %31[A-Za-z] %4d %2d:%2d:%2d %1[^0-9A-Ya-z ]%2d%n", &day,
                    name, &year, &hour, &minute, &second, sign, &offsetHours, &end);
    const char* rest = text.c_str() + end;
    // The minutes of the offset may follow a colon or come directly: "+02:00" and "+0200" both
    // work.
    const bool isDate = read == 8 && std::sscanf(*rest == ':' ? rest + 1 : rest, "%2d", &offsetMinutes) == 1;
    // Without a full date the empty name matches no month, so both kinds of failure end in the
    // warning below.
    const auto month = std::find(months.begin(), months.end(), isDate ? name : "");
    if (month == months.end()) {
        notices().warningMessage(std::string("Unable to parse the file date month: ") +
                                 (isDate ? name : "nil"));
        return {};
    }
    // Local time is ahead of UTC by a positive offset, so it is subtracted: 07:08:09 +0200 is
    // 05:08:09 UTC.
    const int offset = offsetHours * 3600 + offsetMinutes * 60;
    return moment(year, int(month - months.begin()) + 1, day, hour, minute, second) +
           (*sign == '-' ? offset : -offset);
}

std::int64_t localMoment(const Back& back) {
    const LocalTime now = localTime(Clock::epoch());
    // Month and day may drop to zero or below: in January, two months back gives month -1, which
    // `mktime` takes as November of the year before.
    return momentOf({now.year, now.month - back.months, now.day - back.days, back.hour.value_or(now.hour),
                     back.minute.value_or(now.min), back.second.value_or(now.sec)});
}

LocalTime localTime(std::int64_t moment) {
    const std::tm local = localAt(moment);
    return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min, local.tm_sec};
}

std::int64_t momentOf(const LocalTime& time) {
    std::tm local = calendarOf(time);
    // -1 lets `mktime` find out whether summer time holds at that date; 0 would claim standard
    // time.
    local.tm_isdst = -1;
    return mktime(&local);
}

std::int64_t beginOfDay(std::int64_t moment, int daysLater, int monthsLater) {
    constexpr std::int64_t hour = 3600;
    LocalTime day = localTime(moment);
    // Noon is far from a clock change around midnight, so the change cannot push the result into a
    // neighbouring day.
    day = localTime(momentOf({day.year, day.month + monthsLater, day.day + daysLater, 12}));
    const std::int64_t midnight = momentOf({day.year, day.month, day.day});
    // Where clocks change at midnight, that hour may come twice or not at all. The earlier
    // candidate wins if it already belongs to the day; on an ordinary day it is 23:00 of the day
    // before, and `midnight` is returned. If neither belongs to the day, midnight was skipped and
    // the day begins an hour later.
    for (const std::int64_t begin : {midnight - hour, midnight})
        if (localTime(begin).day == day.day) return begin;
    return midnight + hour;
}

bool areOfOneDay(std::int64_t moment, std::int64_t other) {
    return beginOfDay(moment) == beginOfDay(other);
}

int getTimeZoneDelta() {
    // In seconds east of UTC, with summer time if it holds now.
    return int(localAt(Clock::epoch()).tm_gmtoff);
}

std::string formatted(std::int64_t moment, const char* pattern) {
    const std::tm local = localAt(moment);
    std::string spoken = pattern;
    const auto replace = [&spoken](std::string_view part, const std::string& by) {
        if (const std::size_t at = spoken.find(part); at != spoken.npos) spoken.replace(at, part.size(), by);
    };
    // The order matters: the text put in for "%c" may itself contain the parts replaced after it.
    replace("%c", tr("date_withTime"));
    replace("%X", "%H:%M:%S");  // else the desktop's own, with "PM" or "p. m."
    // Has to come before "%b" is replaced, or this longer part would no longer be found. The
    // language puts the three fields in its own order, and they are filled in afterwards.
    replace("%b %d, %Y", tr("date_order", "%b", "%d", "%Y"));
    // `tm_wday` counts from Sunday as 0, so the list has to begin with Sunday.
    replace("%a", trList("date_weekdays").at(local.tm_wday));
    replace("%b", trList("date_months").at(local.tm_mon));
    char text[128];
    // `strftime` returns 0 if the result does not fit into `text`, which gives an empty string.
    return {text, std::strftime(text, sizeof text, spoken.c_str(), &local)};
}

}  // namespace utilsDate
