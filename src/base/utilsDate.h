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

int getTimeZoneDelta();  // seconds that local time is ahead of UTC now
}  // namespace utilsDate
