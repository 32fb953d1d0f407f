/*
 * Recognises names that come from the app itself and gives their translation. Names with numbers
 * are compared as patterns: takeNumbersOutOf swaps each run of digits for a marker, and the result
 * is looked up. translatedName searches the English wordings and hands the numbers on to the
 * translated text, while isProposedName compares with texts in the current language. builtInName
 * needs no pattern, as its rows carry a key.
 */
#include "model/builtInName.h"

#include <algorithm>
#include <vector>

#include "base/tr.h"

namespace {

// A wording must equal what takeNumbersOutOf makes of a name: markers count up from %1, left to
// right, and a plain digit in a wording would never match.
struct StoredName {
    std::string_view wording, key;  // each marker stands for a number
};
// clang-format off
constexpr StoredName storedNames[] = {
    {"End-Set #%1",                        "storedName_endSet"},
    {"End #%1",                            "storedName_end"},
    {"End #%1: Shoot-Off",                 "storedName_shootOff"},
    {"%1 Shots @ %2cm from %3 Yards",      "storedName_yards"},
    {"%1 Shots @ %2cm from %3 Feet",       "storedName_feet"},
    {"%1 Shot Fan @ %2cm from %3 Yards",   "storedName_fan"},
    {"%1 Shots Fan @ %2cm from %3 Yards",  "storedName_fanOfShots"},
    {"Walkup %1, %2, %3, %4 @ %5cm",       "storedName_walkUp"},
    {"Walkup %1, %2, %3, %4 Yards @ %5cm", "storedName_walkUpYards"},
    {"Walkup %1F, %2F, %3F, %4F @ %5cm",   "storedName_walkUpF"},
    {"Walkup %1, %2, %3, %4 Feet @ %5cm",  "storedName_walkUpFeet"},
    {"Walkup %1 Shots @ %2, %3 @ %4cm",    "storedName_walkUpPairs"},
    {"Longer Walkup @ XL Target #%1",      "storedName_longerWalkUp"},
    {"Shorter Walkup @ Large Target #%1",  "storedName_shorterWalkUp"},
    {"Walkup @ XL Target #%1",             "storedName_animalWalkUp"},
    {"Walkup From %1 @ XL Target",         "storedName_animalWalkUpFrom"},
    {"%1 Yards x %2 @ Large Target",       "storedName_largeAnimal"},
    {"Medium Animal Target #%1",           "storedName_mediumAnimal"},
    {"Small Animal Target #%1",            "storedName_smallAnimal"},
    {"Marked %1 Meter @ %2cm Face",        "storedName_marked"},
    {"Unmarked %1-%2 Meter @ %3cm Face",   "storedName_unmarked"},
    {"Unmarked Distance; Small Face",      "storedName_unmarkedSmall"},
    {"Unmarked Distance; Medium Face",     "storedName_unmarkedMedium"},
    {"Unmarked Distance; Large Face",      "storedName_unmarkedLarge"},
    {"Unmarked Distance; XLarge Face",     "storedName_unmarkedXLarge"},
    {"Archery Range",                      "storedName_archeryRange"},
    {"Backyard Range",                     "storedName_backyardRange"},
    {"Tournament Range",                   "storedName_tournamentRange"},
    {"Generic Field Range",                "storedName_fieldRange"},
    {"New Location",                       "storedName_newLocation"},
    {"None",                               "storedName_noSetup"},
    {"Station",                            "station"},
};
// clang-format on

constexpr std::string_view numberedThings[] = {"event",
                                               "tournament",
                                               "qelEvent",
                                               "qelEventCoach",
                                               "sceneCreateCustomRoundDefaultName",
                                               "threeD_predefined_custom_name"};

// Replaces the numbers by markers, and returns them: "End #3" becomes "End #%1".
std::vector<std::string> takeNumbersOutOf(std::string& name) {
    constexpr char digits[] = "0123456789";
    std::vector<std::string> numbers;
    for (auto from = name.find_first_of(digits); from != name.npos;) {
        // For a number at the very end find_first_not_of gives npos; the length is then far too
        // large, and substr cuts it to what is there.
        numbers.push_back(name.substr(from, name.find_first_not_of(digits, from) - from));
        const std::string marker = '%' + std::to_string(numbers.size());
        name.replace(from, numbers.back().size(), marker);
        // Goes on behind the marker, whose own digit would otherwise be taken for the next number,
        // without end.
        from = name.find_first_of(digits, from + marker.size());
    }
    return numbers;
}

}  // namespace

std::string builtInName(const std::optional<std::string>& langKey, const std::string& name) {
    return langKey && hasText(*langKey) ? tr(*langKey) : name;
}

std::string translatedName(const std::string& stored) {
    std::string wording = stored;
    // "30 Shots @ 40cm from 20 Yards" becomes "%1 Shots @ %2cm from %3 Yards" with 30, 40 and 20.
    // The match is exact, so other capitals or an extra blank leave the name untranslated.
    std::vector<std::string> numbers = takeNumbersOutOf(wording);
    const auto known = std::ranges::find(storedNames, wording, &StoredName::wording);
    if (known == std::end(storedNames)) return stored;
    // Fills up with empty strings, so that the five indexes below exist even for "New Location". A
    // wording with a sixth marker would need a change here and in the call.
    numbers.resize(5);  // as many as any wording has
    return tr(known->key, numbers[0], numbers[1], numbers[2], numbers[3], numbers[4]);
}

bool isProposedName(const std::string& shown) {
    std::string wording = shown;
    takeNumbersOutOf(wording);
    return shown == tr("storedName_newLocation") ||
           std::ranges::any_of(numberedThings, [&](std::string_view thing) {
               // The marker itself is passed as the number, which gives the pattern in the current
               // language: "Event #12" has become "Event #%1" and matches, "Event #12 B" does not.
               return wording == tr("numberedName", tr(thing), "%1");
           });
}
