/*
 * Puts an English bar label into the chosen language. Known phrases are tried in the order of the
 * table and the first one found is replaced; only without one is the end of the label read as a
 * date and written anew.
 */
#include "reports/graphs/shownLabel.h"

#include <cstdio>

#include "base/text/utilsString.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"

namespace {

std::string beforeNumber(const std::string& thing) {
    return tr("numberedName", utilsString::capitalized(thing), "");
}

struct Wording {
    std::string_view english;
    std::string (*shown)();
};
// The space at the end keeps " Second " from matching inside " Seconds ".
constexpr Wording wordings[] = {
    {"End #", [] { return beforeNumber(tr("endstring")); }},
    {"Arrow #", [] { return beforeNumber(tr("arrow")); }},
    {"Spot #", [] { return beforeNumber(tr("spot")); }},
    {"Score ", [] { return tr("score") + ' '; }},
    {" Second ", [] { return ' ' + tr("second") + ' '; }},
    {" Seconds ", [] { return ' ' + utilsString::capitalized(tr("seconds")) + ' '; }},
    {" Meters ", [] { return ' ' + tr("Meters") + ' '; }},
    {" Yards ", [] { return ' ' + tr("Yards") + ' '; }},
    {" Feet ", [] { return ' ' + tr("Feet") + ' '; }},
};

// The day stands at the end, for some bars behind an hour.
void translateDay(std::string& label) {
    constexpr std::string_view months = "JanFebMarAprMayJunJulAugSepOctNovDec";
    constexpr std::size_t length = std::string_view("Mar 01, 2024").size();
    // A shorter label cannot hold such a date, and the subtraction below would wrap round.
    if (label.size() < length) return;
    const std::string day = label.substr(label.size() - length);
    const std::size_t month = months.find(day.substr(0, 3));
    // Noon keeps clear of clock changes at night, which could move the day.
    utilsDate::LocalTime noon{.hour = 12};
    // A month starts at a multiple of three: "anF" is found at 1 and is none.
    if (month == months.npos || month % 3 != 0 ||
        std::sscanf(day.c_str() + 3, " %2d, %4d", &noon.day, &noon.year) != 2)
        return;
    noon.month = int(month / 3) + 1;
    label.replace(label.size() - length, length,
                  utilsDate::formatted(utilsDate::momentOf(noon), "%b %d, %Y"));
}

}  // namespace

std::string reports::shownLabel(std::string label) {
    for (const auto& [english, shown] : wordings)
        if (const std::size_t at = label.find(english); at != label.npos)
            return label.replace(at, english.size(), shown());
    translateDay(label);
    return label;
}
