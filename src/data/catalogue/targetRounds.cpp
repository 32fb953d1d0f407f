/*
 * Turns compact tables of target rounds into the rows that are stored for them. `targetRounds`
 * walks through the families and the rounds of each, and `rowOf` joins what a round has of its own
 * with what its family shares: category, scoring style and the pattern of the description. Sets
 * get identifiers counted up from the first one. Descriptions are filled in from the pattern, and
 * two lists of exceptions, searched by identifier, take precedence over the usual texts. The
 * sample round takes the same path, but `sampleCustomRound` returns it alone.
 */
#include <algorithm>
#include <span>

#include "data/catalogue/families.h"
#include "data/constants/databaseConstants.h"

using namespace databaseConstants;

namespace catalogue {
namespace {

// One distance of a round. It holds plain values and views instead of strings, so that whole
// tables can be `constexpr`.
struct TargetSet {
    // Arrows of the whole set, not of an end. It has to be a multiple of the round's
    // `arrowsPerEnd`, as the ends come from an integer division. Zero marks an unused place:
    // `setsOf` stops at the first one, so a set without arrows would hide those after it.
    int arrows = 0;
    // Its unit is also the word that the description prints, "Meters" or "Yards".
    Distance distance{};
    // The face's print name, which is resolved to an identifier when the round is stored.
    std::string_view face{};
};

// All sets of a round share the arrows and the seconds of an end; a round whose sets differ in
// these does not fit this form.
struct TargetRound {
    // The numbers after the first set must be free for the others. "FITA Combined" has its first
    // set at 0x0008, so the second is 0x0009 and the next round starts at 0x000A; a third set
    // would collide with that round's number.
    Uuid uuid, firstSet;  // `countOn` gives the other sets
    std::string_view name;
    // The seconds are whole minutes in the tables, since the description divides them by 60 and
    // drops any rest.
    int arrowsPerEnd, secondsPerEnd;
    // Places that a table leaves out get 0 arrows, which is how the end of the list is found.
    TargetSet sets[4];
};

// clang-format off

constexpr std::string_view
    full40        = "FITA Full 40cm",
    full60        = "FITA Full 60cm",
    full80        = "FITA Full 80cm",
    full92        = "FITA Full 92cm",
    full122       = "FITA Full 122cm",
    sixRing80     = "FITA 6 Ring 80cm",
    vegas3Spot    = "FITA Vegas 3-Spot",
    vertical3Spot = "FITA Vertical 3-Spot",
    nfaa40        = "NFAA Indoor 40cm",
    nfaa5Spot     = "NFAA Indoor 5-Spot",
    worcester     = "Worcester 16in";

constexpr Uuid byDefault = defaultRoundUUID;  // the round that is proposed before the archer has shot one

// Round, first set, name, arrows and seconds for an end; then each set's arrows, distance and face.
constexpr TargetRound indoor[] = {
    {0x0001_id, 0x0002_id, "FITA 18 Meter",                3, 120, {{60, 18_m, full40}}},
    {0x0003_id, 0x0004_id, "FITA 25 Meter",                3, 120, {{60, 25_m, full60}}},
    {0x0005_id, 0x0006_id, "FITA 3 Spot",                  3, 120, {{60, 18_m, vertical3Spot}}},
    {0x0007_id, 0x0008_id, "FITA Combined",                3, 120, {{60, 25_m, full60}, {60, 18_m, full40}}},
    {0x000A_id, 0x000B_id, "Imperial: Bray I",             5, 120, {{30, 20_yd, full40}}},
    {0x000C_id, 0x000D_id, "Imperial: Bray II",            5, 120, {{30, 25_yd, full60}}},
    {0x000E_id, 0x000F_id, "Imperial: Portsmith",          3, 120, {{60, 20_yd, full60}}},
    {0x0010_id, 0x0011_id, "Imperial: Worcester",          5, 180, {{60, 20_yd, worcester}}},
    {0x0012_id, 0x0013_id, "Vegas 300",                    3, 120, {{30, 20_yd, vegas3Spot}}},
    {0x0014_id, 0x0015_id, "NFAA/IFAA 300",                5, 240, {{60, 20_yd, nfaa5Spot}}},
    {0x0016_id, 0x0017_id, "NFAA/IFAA 300: Cub",           5, 240, {{60, 10_yd, nfaa40}}},
    {0x0018_id, 0x0019_id, "IFAA 150 Indoor: Adult/Youth", 5, 240, {{30, 20_yd, nfaa5Spot}}},
    {0x001A_id, 0x001B_id, "IFAA 150 Indoor: Cub",         5, 240, {{30, 10_yd, nfaa40}}},
    {0x001C_id, 0x001D_id, "Australian Indoor 1",          3, 240, {{30, 18_m, full40}}},
    {0x001E_id, 0x001F_id, "Australian Indoor 2",          3, 240, {{30, 25_m, full60}}},
    {0x0020_id, 0x0021_id, "Australian Combined Indoor",   3, 240, {{30, 18_m, full40}, {30, 25_m, full60}}},
};

// Here the rounds are numbered in one run, 0x0023 to 0x0041, and their sets in another, 0x0042 to
// 0x00AC, whereas in `indoor` and `metric` each round is followed by its own sets. The first round
// has the fixed default identifier in place of a number. A round with four sets moves the next
// `firstSet` on by 4: 0x0042, 0x0046, 0x004A.
constexpr TargetRound fita[] = {
    {byDefault, 0x0042_id, "FITA Men Senior",             6, 240, {{36, 90_m, full122}, {36, 70_m, full122}, {36, 50_m, full80}, {36, 30_m, full80}}},
    {0x0023_id, 0x0046_id, "FITA Women Senior",           6, 240, {{36, 70_m, full122}, {36, 60_m, full122}, {36, 50_m, full80}, {36, 30_m, full80}}},
    {0x0024_id, 0x004A_id, "FITA Men Master 50+",         6, 240, {{36, 70_m, full122}, {36, 60_m, full122}, {36, 50_m, full80}, {36, 30_m, full80}}},
    {0x0025_id, 0x004E_id, "FITA Women Master 50+",       6, 240, {{36, 60_m, full122}, {36, 50_m, full122}, {36, 40_m, full80}, {36, 30_m, full80}}},
    {0x0026_id, 0x0052_id, "FITA Men Master 60+",         6, 240, {{36, 70_m, full122}, {36, 60_m, full122}, {36, 50_m, full80}, {36, 30_m, full80}}},
    {0x0027_id, 0x0056_id, "FITA Women Master 60+",       6, 240, {{36, 60_m, full122}, {36, 50_m, full122}, {36, 40_m, full80}, {36, 30_m, full80}}},
    {0x0028_id, 0x005A_id, "FITA Men Master 70+",         6, 240, {{36, 60_m, full122}, {36, 50_m, full122}, {36, 40_m, full80}, {36, 30_m, full80}}},
    {0x0029_id, 0x005E_id, "FITA Women Master 70+",       6, 240, {{36, 60_m, full122}, {36, 50_m, full122}, {36, 40_m, full80}, {36, 30_m, full80}}},
    {0x002A_id, 0x0062_id, "FITA Cadet Men",              6, 240, {{36, 70_m, full122}, {36, 60_m, full122}, {36, 50_m, full80}, {36, 30_m, full80}}},
    {0x002B_id, 0x0066_id, "FITA Cadet Women",            6, 240, {{36, 60_m, full122}, {36, 50_m, full122}, {36, 40_m, full80}, {36, 30_m, full80}}},
    {0x002C_id, 0x006A_id, "FITA Junior Men",             6, 240, {{36, 90_m, full122}, {36, 70_m, full122}, {36, 50_m, full80}, {36, 30_m, full80}}},
    {0x002D_id, 0x006E_id, "FITA Junior Women",           6, 240, {{36, 70_m, full122}, {36, 60_m, full122}, {36, 50_m, full80}, {36, 30_m, full80}}},
    {0x002E_id, 0x0072_id, "Half FITA Men Senior",        6, 240, {{18, 90_m, full122}, {18, 70_m, full122}, {18, 50_m, full80}, {18, 30_m, full80}}},
    {0x002F_id, 0x0076_id, "Half FITA Women Senior",      6, 240, {{18, 70_m, full122}, {18, 60_m, full122}, {18, 50_m, full80}, {18, 30_m, full80}}},
    {0x0030_id, 0x007A_id, "Half FITA Men Master 50+",    6, 240, {{18, 70_m, full122}, {18, 60_m, full122}, {18, 50_m, full80}, {18, 30_m, full80}}},
    {0x0031_id, 0x007E_id, "Half FITA Women Master 50+",  6, 240, {{18, 60_m, full122}, {18, 50_m, full122}, {18, 40_m, full80}, {18, 30_m, full80}}},
    {0x0032_id, 0x0082_id, "Half FITA Men Master 60+",    6, 240, {{18, 70_m, full122}, {18, 60_m, full122}, {18, 50_m, full80}, {18, 30_m, full80}}},
    {0x0033_id, 0x0086_id, "Half FITA Women Master 60+",  6, 240, {{18, 60_m, full122}, {18, 50_m, full122}, {18, 40_m, full80}, {18, 30_m, full80}}},
    {0x0034_id, 0x008A_id, "Half FITA Men Master 70+",    6, 240, {{18, 60_m, full122}, {18, 50_m, full122}, {18, 40_m, full80}, {18, 30_m, full80}}},
    {0x0035_id, 0x008E_id, "Half FITA Women Master 70+",  6, 240, {{18, 60_m, full122}, {18, 50_m, full122}, {18, 40_m, full80}, {18, 30_m, full80}}},
    {0x0036_id, 0x0092_id, "Half FITA Cadet Men",         6, 240, {{18, 70_m, full122}, {18, 60_m, full122}, {18, 50_m, full80}, {18, 30_m, full80}}},
    {0x0037_id, 0x0096_id, "Half FITA Cadet Women",       6, 240, {{18, 60_m, full122}, {18, 50_m, full122}, {18, 40_m, full80}, {18, 30_m, full80}}},
    {0x0038_id, 0x009A_id, "Half FITA Junior Men",        6, 240, {{18, 90_m, full122}, {18, 70_m, full122}, {18, 50_m, full80}, {18, 30_m, full80}}},
    {0x0039_id, 0x009E_id, "Half FITA Junior Women",      6, 240, {{18, 70_m, full122}, {18, 60_m, full122}, {18, 50_m, full80}, {18, 30_m, full80}}},
    {0x003A_id, 0x00A2_id, "FITA 50: 50 Meter",           6, 240, {{72, 50_m, full80}}},
    {0x003B_id, 0x00A3_id, "FITA 60: 60 Meter",           6, 240, {{72, 60_m, full122}}},
    {0x003C_id, 0x00A4_id, "FITA 70: 70 Meter",           6, 240, {{72, 70_m, full122}}},
    {0x003D_id, 0x00A5_id, "FITA 720",                    6, 240, {{72, 70_m, full122}}},
    {0x003E_id, 0x00A6_id, "FITA 900",                    6, 240, {{30, 60_m, full122}, {30, 50_m, full122}, {30, 40_m, full122}}},
    {0x003F_id, 0x00A9_id, "FITA Standard",               6, 240, {{36, 50_m, full122}, {36, 30_m, full122}}},
    {0x0040_id, 0x00AB_id, "FITA Compound Qualification", 6, 240, {{72, 50_m, sixRing80}}},
    {0x0041_id, 0x00AC_id, "FITA Compound Individual",    3, 240, {{15, 50_m, sixRing80}}},
};

// The number of ends is not written, as it follows from the arrows: "Half Metric III" has 18 / 6 =
// 3 ends at each distance, and "Half Metric IV", with 3 arrows an end, has 18 / 3 = 6. A round and
// its sets take consecutive numbers, so 0x00AD with its four sets is followed by 0x00B2.
constexpr TargetRound metric[] = {
    {0x00AD_id, 0x00AE_id, "Metric I",                6, 240, {{36, 70_m, full122}, {36, 60_m, full122}, {36, 50_m, full80}, {36, 30_m, full80}}},
    {0x00B2_id, 0x00B3_id, "Metric II",               6, 240, {{36, 60_m, full122}, {36, 50_m, full122}, {36, 40_m, full80}, {36, 30_m, full80}}},
    {0x00B7_id, 0x00B8_id, "Metric III",              6, 240, {{36, 50_m, full122}, {36, 40_m, full122}, {36, 30_m, full80}, {36, 20_m, full80}}},
    {0x00BC_id, 0x00BD_id, "Metric IV",               6, 240, {{36, 40_m, full122}, {36, 30_m, full122}, {36, 20_m, full80}, {36, 10_m, full80}}},
    {0x00C1_id, 0x00C2_id, "Metric V",                6, 240, {{36, 30_m, full122}, {36, 20_m, full122}, {36, 15_m, full80}, {36, 10_m, full80}}},
    {0x00C6_id, 0x00C7_id, "Half Metric I",           6, 240, {{18, 70_m, full122}, {18, 60_m, full122}, {18, 50_m, full80}, {18, 30_m, full80}}},
    {0x00CB_id, 0x00CC_id, "Half Metric II",          6, 240, {{18, 60_m, full122}, {18, 50_m, full122}, {18, 40_m, full80}, {18, 30_m, full80}}},
    {0x00D0_id, 0x00D1_id, "Half Metric III",         6, 240, {{18, 50_m, full122}, {18, 40_m, full122}, {18, 30_m, full80}, {18, 20_m, full80}}},
    {0x00D5_id, 0x00D6_id, "Half Metric IV",          3, 120, {{18, 40_m, full122}, {18, 30_m, full122}, {18, 20_m, full80}, {18, 10_m, full80}}},
    {0x00DA_id, 0x00DB_id, "Half Metric V",           3, 120, {{18, 30_m, full122}, {18, 20_m, full122}, {18, 15_m, full80}, {18, 10_m, full80}}},
    {0x00DF_id, 0x00E0_id, "Long Metric (Gentlemen)", 6, 240, {{36, 90_m, full122}, {36, 70_m, full122}}},
    {0x00E2_id, 0x00E3_id, "Long Metric (Ladies)",    6, 240, {{36, 70_m, full122}, {36, 60_m, full122}}},
    {0x00E5_id, 0x00E6_id, "Long Metric I",           6, 240, {{36, 70_m, full122}, {36, 60_m, full122}}},
    {0x00E8_id, 0x00E9_id, "Long Metric II",          6, 240, {{36, 60_m, full122}, {36, 50_m, full122}}},
    {0x00EB_id, 0x00EC_id, "Long Metric III",         6, 240, {{36, 60_m, full122}, {36, 50_m, full122}}},
    {0x00EE_id, 0x00EF_id, "Long Metric IV",          6, 120, {{36, 40_m, full122}, {36, 30_m, full122}}},
    {0x00F1_id, 0x00F2_id, "Long Metric V",           6, 120, {{36, 30_m, full122}, {36, 20_m, full122}}},
    {0x00F4_id, 0x00F5_id, "Short Metric I",          3, 120, {{36, 50_m, full80}, {36, 30_m, full80}}},
    {0x00F7_id, 0x00F8_id, "Short Metric II",         3, 120, {{36, 40_m, full80}, {36, 30_m, full80}}},
    {0x00FA_id, 0x00FB_id, "Short Metric III",        3, 120, {{36, 30_m, full80}, {36, 20_m, full80}}},
    {0x00FD_id, 0x00FE_id, "Short Metric IV",         3, 120, {{36, 20_m, full80}, {36, 10_m, full80}}},
    {0x0100_id, 0x0101_id, "Short Metric V",          3, 120, {{36, 15_m, full80}, {36, 10_m, full80}}},
    {0x0103_id, 0x0104_id, "Frostbite",               3, 120, {{36, 30_m, full80}}},
};

// The arrows may differ from set to set, as the 72, 48 and 24 of "Imperial: York" do, so this
// family's description gives the dozens for each distance. That needs multiples of 12. The 30
// arrows of "Imperial: American" are none, and this round has a text of its own in
// `oddDescriptions`.
constexpr TargetRound imperial[] = {
    {0x0105_id, 0x0106_id, "Imperial: York",                  6, 240, {{72, 100_yd, full122}, {48, 80_yd, full122}, {24, 60_yd, full122}}},
    {0x0109_id, 0x010A_id, "Imperial: Hereford",              6, 240, {{72,  80_yd, full122}, {48, 60_yd, full122}, {24, 50_yd, full122}}},
    {0x010D_id, 0x010E_id, "Imperial: Bristol I",             6, 240, {{72,  80_yd, full122}, {48, 60_yd, full122}, {24, 50_yd, full122}}},
    {0x0111_id, 0x0112_id, "Imperial: Bristol II",            6, 240, {{72,  60_yd, full122}, {48, 50_yd, full122}, {24, 40_yd, full122}}},
    {0x0115_id, 0x0116_id, "Imperial: Bristol III",           6, 240, {{72,  50_yd, full122}, {48, 40_yd, full122}, {24, 30_yd, full122}}},
    {0x0119_id, 0x011A_id, "Imperial: Bristol IV",            6, 240, {{72,  40_yd, full122}, {48, 30_yd, full122}, {24, 20_yd, full122}}},
    {0x011D_id, 0x011E_id, "Imperial: Bristol V",             6, 240, {{72,  30_yd, full122}, {48, 20_yd, full122}, {24, 10_yd, full122}}},
    {0x0121_id, 0x0122_id, "Imperial: St. George",            6, 240, {{36, 100_yd, full122}, {36, 80_yd, full122}, {36, 60_yd, full122}}},
    {0x0125_id, 0x0126_id, "Imperial: Albion",                6, 240, {{36,  80_yd, full122}, {36, 60_yd, full122}, {36, 50_yd, full122}}},
    {0x0129_id, 0x012A_id, "Imperial: Windsor",               6, 240, {{36,  60_yd, full122}, {36, 50_yd, full122}, {36, 40_yd, full122}}},
    {0x012D_id, 0x012E_id, "Imperial: Short Windsor",         6, 240, {{36,  50_yd, full122}, {36, 40_yd, full122}, {36, 30_yd, full122}}},
    {0x0131_id, 0x0132_id, "Imperial: Junior Windsor",        6, 240, {{36,  40_yd, full122}, {36, 30_yd, full122}, {36, 20_yd, full122}}},
    {0x0135_id, 0x0136_id, "Imperial: Short Junior Windsor",  6, 240, {{36,  30_yd, full122}, {36, 20_yd, full122}, {36, 10_yd, full122}}},
    {0x0139_id, 0x013A_id, "Imperial: New Western",           6, 240, {{48, 100_yd, full122}, {48, 80_yd, full122}}},
    {0x013C_id, 0x013D_id, "Imperial: Long Western",          6, 240, {{48,  80_yd, full122}, {48, 60_yd, full122}}},
    {0x013F_id, 0x0140_id, "Imperial: Western",               6, 240, {{48,  60_yd, full122}, {48, 50_yd, full122}}},
    {0x0142_id, 0x0143_id, "Imperial: Short Western",         6, 240, {{48,  50_yd, full122}, {48, 40_yd, full122}}},
    {0x0145_id, 0x0146_id, "Imperial: Junior Western",        6, 240, {{48,  40_yd, full122}, {48, 30_yd, full122}}},
    {0x0148_id, 0x0149_id, "Imperial: Short Junior Western",  6, 240, {{48,  30_yd, full122}, {48, 20_yd, full122}}},
    {0x014B_id, 0x014C_id, "Imperial: American",              6, 240, {{30,  60_yd, full122}, {30, 50_yd, full122}, {30, 40_yd, full122}}},
    {0x014F_id, 0x0150_id, "Imperial: St. Nicholas",          6, 240, {{48,  40_yd, full122}, {36, 30_yd, full122}}},
    {0x0152_id, 0x0153_id, "Imperial: New National",          6, 240, {{48, 100_yd, full122}, {24, 80_yd, full122}}},
    {0x0155_id, 0x0156_id, "Imperial: Long National",         6, 240, {{48,  80_yd, full122}, {24, 60_yd, full122}}},
    {0x0158_id, 0x0159_id, "Imperial: National",              6, 240, {{48,  60_yd, full122}, {24, 50_yd, full122}}},
    {0x015B_id, 0x015C_id, "Imperial: Short National",        6, 240, {{48,  50_yd, full122}, {24, 40_yd, full122}}},
    {0x015E_id, 0x015F_id, "Imperial: Junior National",       6, 240, {{48,  40_yd, full122}, {24, 30_yd, full122}}},
    {0x0161_id, 0x0162_id, "Imperial: Short Junior National", 6, 240, {{48,  30_yd, full122}, {24, 20_yd, full122}}},
    {0x0164_id, 0x0165_id, "Imperial: New Warwick",           6, 240, {{24, 100_yd, full122}, {24, 80_yd, full122}}},
    {0x0167_id, 0x0168_id, "Imperial: Long Warwick",          6, 240, {{24,  80_yd, full122}, {24, 60_yd, full122}}},
    {0x016A_id, 0x016B_id, "Imperial: Warwick",               6, 240, {{24,  60_yd, full122}, {24, 50_yd, full122}}},
    {0x016D_id, 0x016E_id, "Imperial: Short Warwick",         6, 240, {{24,  50_yd, full122}, {24, 40_yd, full122}}},
    {0x0170_id, 0x0171_id, "Imperial: Junior Warwick",        6, 240, {{24,  40_yd, full122}, {24, 30_yd, full122}}},
    {0x0173_id, 0x0174_id, "Imperial: Short Junior Warwick",  6, 240, {{24,  30_yd, full122}, {24, 20_yd, full122}}},
};

// This family's description does not mention the face. "Aussie: Melbourne" and "Aussie: Holt"
// differ in nothing else, with 90 arrows at 50 meters on 122cm or 80cm, and so do "Aussie:
// Geelong" and "Aussie: Drake" at 30 meters. `oddDescriptions` therefore has texts for these four
// that name the face.
constexpr TargetRound aussie[] = {
    {0x0176_id, 0x0177_id, "Aussie: Fremantle",       6, 240, {{36, 60_m, full122}, {36, 50_m, full122}, {36, 40_m, full80}, {36, 30_m, full80}}},
    {0x017B_id, 0x017C_id, "Aussie: Intermediate",    6, 240, {{36, 55_m, full122}, {36, 45_m, full122}, {36, 35_m, full80}, {36, 25_m, full80}}},
    {0x0180_id, 0x0181_id, "Aussie: Horsham",         6, 240, {{36, 40_m, full122}, {36, 35_m, full122}, {36, 30_m, full80}, {36, 25_m, full80}}},
    {0x0185_id, 0x0186_id, "Aussie: Long Sydney",     6, 240, {{30, 90_m, full122}, {30, 70_m, full122}, {30, 60_m, full122}, {30, 50_m, full122}}},
    {0x018A_id, 0x018B_id, "Aussie: Sydney",          6, 240, {{30, 70_m, full122}, {30, 60_m, full122}, {30, 50_m, full122}, {30, 40_m, full122}}},
    {0x018F_id, 0x0190_id, "Aussie: Long Brisbane",   6, 240, {{30, 90_m, full122}, {30, 70_m, full122}, {30, 60_m, full80}, {30, 50_m, full80}}},
    {0x0194_id, 0x0195_id, "Aussie: Brisbane",        6, 240, {{30, 70_m, full122}, {30, 60_m, full122}, {30, 50_m, full80}, {30, 40_m, full80}}},
    {0x0199_id, 0x019A_id, "Aussie: Adelaide",        6, 240, {{30, 60_m, full122}, {30, 50_m, full122}, {30, 40_m, full80}, {30, 30_m, full80}}},
    {0x019E_id, 0x019F_id, "Aussie: Short Adelaide",  6, 240, {{30, 50_m, full122}, {30, 40_m, full122}, {30, 30_m, full80}, {30, 20_m, full80}}},
    {0x01A3_id, 0x01A4_id, "Aussie: Hobart",          6, 240, {{30, 90_m, full122}, {30, 70_m, full122}, {30, 50_m, full122}}},
    {0x01A7_id, 0x01A8_id, "Aussie: Perth",           6, 240, {{30, 70_m, full122}, {30, 60_m, full122}, {30, 50_m, full122}}},
    {0x01AB_id, 0x01AC_id, "Aussie: Canberra",        6, 240, {{30, 60_m, full122}, {30, 50_m, full122}, {30, 40_m, full122}}},
    {0x01AF_id, 0x01B0_id, "Aussie: Short Canberra",  6, 240, {{30, 50_m, full122}, {30, 40_m, full122}, {30, 30_m, full122}}},
    {0x01B3_id, 0x01B4_id, "Aussie: Junior Canberra", 6, 240, {{30, 40_m, full122}, {30, 30_m, full122}, {30, 20_m, full122}}},
    {0x01B7_id, 0x01B8_id, "Aussie: Grange",          6, 240, {{90, 60_m, full122}}},
    {0x01B9_id, 0x01BA_id, "Aussie: Melbourne",       6, 240, {{90, 50_m, full122}}},
    {0x01BB_id, 0x01BC_id, "Aussie: Darwin",          6, 240, {{90, 40_m, full122}}},
    {0x01BD_id, 0x01BE_id, "Aussie: Geelong",         6, 240, {{90, 30_m, full122}}},
    {0x01BF_id, 0x01C0_id, "Aussie: Newcastle",       6, 240, {{90, 20_m, full122}}},
    {0x01C1_id, 0x01C2_id, "Aussie: Holt",            6, 240, {{90, 50_m, full80}}},
    {0x01C3_id, 0x01C4_id, "Aussie: Drake",           6, 240, {{90, 30_m, full80}}},
    {0x01C5_id, 0x01C6_id, "Aussie: Wollongong",      6, 240, {{36, 90_m, full122}, {36, 70_m, full122}}},
    {0x01C8_id, 0x01C9_id, "Aussie: Townsville",      6, 240, {{36, 70_m, full122}, {36, 60_m, full122}}},
    {0x01CB_id, 0x01CC_id, "Aussie: Launcheston",     6, 240, {{36, 50_m, full80}, {36, 30_m, full80}}},
};

// The distances, arrows and faces are those of `american810`. The tables are separate because the
// scoring style belongs to the family and not to the round.
constexpr TargetRound american900[] = {
    {0x01CE_id, 0x01CF_id, "NFAA/American 900",               5, 300, {{30, 60_yd, full122}, {30, 50_yd, full122}, {30, 40_yd, full122}}},
    {0x01D2_id, 0x01D3_id, "NFAA/American 900: Junior/Youth", 5, 300, {{30, 50_yd, full122}, {30, 40_yd, full122}, {30, 30_yd, full122}}},
    {0x01D6_id, 0x01D7_id, "NFAA/American 900: Cub",          5, 300, {{30, 30_yd, full122}, {30, 20_yd, full122}, {30, 10_yd, full122}}},
};

// The family gives these rounds the imperial scoring style and adds "5-Zone Scoring" to the
// description; a round moved to `american900` would lose both.
constexpr TargetRound american810[] = {
    {0x01DA_id, 0x01DB_id, "NFAA/American 810",               5, 300, {{30, 60_yd, full122}, {30, 50_yd, full122}, {30, 40_yd, full122}}},
    {0x01DE_id, 0x01DF_id, "NFAA/American 810: Junior/Youth", 5, 300, {{30, 50_yd, full122}, {30, 40_yd, full122}, {30, 30_yd, full122}}},
    {0x01E2_id, 0x01E3_id, "NFAA/American 810: Cub",          5, 300, {{30, 30_yd, full122}, {30, 20_yd, full122}, {30, 10_yd, full122}}},
};

// Sets keep the order in which they are written. The classic rounds go from the nearest distance
// to the farthest, and their descriptions follow with "each of 40, 50 and 60 Yards". Ends of 5
// arrows make 20 / 5 = 4 ends at each distance.
constexpr TargetRound nfaa600[] = {
    {0x01E6_id, 0x01E7_id, "NFAA 600",                              5, 240, {{20, 60_yd, full122}, {20, 50_yd, full122}, {20, 40_yd, full122}}},
    {0x01EA_id, 0x01EB_id, "NFAA 600: Junior/Youth",                5, 240, {{20, 50_yd, full122}, {20, 40_yd, full122}, {20, 30_yd, full122}}},
    {0x01EE_id, 0x01EF_id, "NFAA 600: Cub",                         5, 240, {{20, 30_yd, full122}, {20, 20_yd, full122}, {20, 10_yd, full122}}},
    {0x01F2_id, 0x01F3_id, "NFAA 600 Classic/Dakota",               5, 240, {{20, 40_yd, full92}, {20, 50_yd, full92}, {20, 60_yd, full92}}},
    {0x01F6_id, 0x01F7_id, "NFAA 600 Classic/Dakota: Junior/Youth", 5, 240, {{20, 30_yd, full92}, {20, 40_yd, full92}, {20, 50_yd, full92}}},
    {0x01FA_id, 0x01FB_id, "NFAA 600 Classic/Dakota: Cub",          5, 240, {{20, 10_yd, full92}, {20, 20_yd, full92}, {20, 30_yd, full92}}},
};

// An array of one, since `Family` takes a span. The round's identifier is a constant of its own,
// and its single set is numbered apart from those of the tables above.
constexpr TargetRound sample[] = {
    {custom6ArrowRoundTypeUUID, 0x054A_id, "Indoor 6 Arrow Practice", 6, 240, {{60, 18_m, full40}}},
};

// Texts of version 1.0 that do not follow the patterns below. Version 1.4 replaces them all by translated ones.
struct Oddity {
    // Of a set in `oddSetNames`, of a round in `oddDescriptions`.
    Uuid uuid;
    // Takes the place of the whole text. A description still passes through `describe`, but comes
    // out unchanged because it has no gaps in braces.
    std::string_view text;
};
// Searched with the identifiers that `countOn` gives: 0x00EC and 0x00ED are the two sets of round
// 0x00EB. An entry changes the name alone; arrows and distance are still taken from the table.
constexpr Oddity oddSetNames[] = {
    {0x0013_id, "30 Arrows at 18 Meters"},
    {0x00EC_id, "36 Arrows at 50 Meters"},
    {0x00ED_id, "36 Arrows at 40 Meters"},
};
// An entry replaces the family's pattern for one round. Nothing is filled in here, so a change to
// the round's numbers in its table does not reach this text.
constexpr Oddity oddDescriptions[] = {
    {0x0001_id, "Shoot 20 Ends of 3 Arrows shot in 2 minutes per End."},
    {0x0003_id, "Shoot 20 Ends of 3 Arrows shot in 2 minutes per End."},
    {0x001C_id, "30 Arrows at 18 Meters. 10 Ends of 3 Arrows."},
    {0x003D_id, "Shoot 12 Ends of 6 Arrows in 4 minutes per End at each of 70 Meters."},
    {0x0041_id, "Shoot 5 Ends of 3 Arrows in 2 minutes per End at 50 Meters."},
    {0x00EB_id, "Shoot 6 Ends of 6 Arrows at each of 50 and 40 Meters, given 4 minutes per end."},
    {0x00EE_id, "Shoot 12 Ends of 3 Arrows at each of 40 and 30 Meters, given 2 minutes per end."},
    {0x00F1_id, "Shoot 12 Ends of 3 Arrows at each of 30 and 20 Meters, given 2 minutes per end."},
    {0x014B_id, "30 Arrows at each of 60, 50 and 40 Yards. Ends of 6 Arrows in 4 minutes."},
    {0x01B9_id, "90 Arrows at 50 Meters on 122cm Face."},
    {0x01BD_id, "90 Arrows at 30 Meters on 122cm Face"},
    {0x01C1_id, "90 Arrows at 50 Meters on 80cm Face."},
    {0x01C3_id, "90 Arrows at 30 Meters on 80cm Face"},
};

// What the rounds of one table have in common.
struct Family {
    // Refers to the table without a copy, which works because the tables last as long as the
    // program.
    std::span<const TargetRound> rounds;
    // The category also decides how the sets are named, see `rowOf`. An empty style is stored as
    // NULL.
    Uuid category, style;
    // A pattern with gaps in braces for `describe`; a gap with a name that it does not know stays
    // in the text.
    std::string_view description;
};
// `targetRounds` returns the rounds in this order. {arrows} and {ends} are taken from the first
// set, so they suit families whose rounds have equally many arrows in each set; the imperial
// rounds use {dozens} instead. Their pattern writes "yards" itself because {dozens} ends without a
// unit.
constexpr Family families[] = {
    {indoor,      roundCategoryIndoor,     {},                     "{arrows} Arrows at {distances}. {ends} Ends of {perEnd} Arrows in {minutes} minutes."},
    {fita,        roundCategoryFita,       {},                     "Shoot {ends} Ends of {perEnd} Arrows in {minutes} minutes per End at {distances}."},
    {metric,      roundCategoryMetric,     {},                     "Shoot {ends} Ends of {perEnd} Arrows at {distances}, given {minutes} minutes per end."},
    {imperial,    roundCategoryImperial,   scoreStyleImperialUUID, "{dozens} yards. Ends of {perEnd} Arrows in {minutes} minutes."},
    {aussie,      roundCategoryAussie,     {},                     "{arrows} Arrows at {distances}."},
    {american900, roundCategoryNfaaTarget, {},                     "{arrows} Arrows at {distances}."},
    {american810, roundCategoryNfaaTarget, scoreStyleImperialUUID, "{arrows} Arrows at {distances}. 5-Zone Scoring"},
    {nfaa600,     roundCategoryNfaaTarget, {},                     "{arrows} Arrows at {distances}."},
};
// It is not one of `families`, so `targetRounds` does not return it. The description has no gaps:
// its 60 arrows, 6 per end and 4 minutes are written out and have to agree with `sample`.
constexpr Family sampleFamily = {sample, roundCategoryCustomTarget, {},
    "Shoot 60 Arrows 6 per End in 4 minutes. Same as FITA Indoor round but 6 Arrows per end."};

// clang-format on

using std::string, std::to_string;

// The result is a view, either of a text in the list or of what `usual` points at, so a caller
// with a temporary text has to copy the result before that text is gone.
std::string_view oddityOr(std::span<const Oddity> oddities, const Uuid& uuid, std::string_view usual) {
    const auto odd = std::ranges::find(oddities, uuid, &Oddity::uuid);
    return odd == oddities.end() ? usual : odd->text;
}

// Gives a view into the round, not copies, because `rowOf` works out a set's number from its
// address. If all four places are used, no zero is found and the view reaches to the end of the
// array. It is valid as long as the round is.
std::span<const TargetSet> setsOf(const TargetRound& round) {
    return {round.sets, std::ranges::find(round.sets, 0, &TargetSet::arrows)};
}

// Builds two lists of the distances in one pass and then fills the gaps of the pattern, of which
// it has its own copy. "FITA Men Senior" becomes "Shoot 6 Ends of 6 Arrows in 4 minutes per End at
// each of 90, 70, 50 and 30 Meters." The round needs at least one set, as the first one is read
// without a check.
string describe(const TargetRound& round, string form) {
    const auto sets = setsOf(round);
    // A single distance goes without "each of", as in "at 18 Meters".
    string distances = sets.size() > 1 ? "each of " : "", dozens;
    for (const TargetSet& set : sets) {
        // Sets are compared by address and not by value, so the loop has to run over references.
        const bool isLast = &set == &sets.back();
        // The first set is tested before the last, as a single set is both and must not begin with
        // " and ".
        const string comma = &set == &sets.front() ? "" : isLast ? " and " : ", ";
        const string count = to_string(set.distance.count), unit = string(" ").append(set.distance.unit);
        // The unit is written once, after the last distance, so the sets of a round have to share
        // it.
        distances += comma + count + (isLast ? unit : "");
        // Here it is the other way round: the last distance has no unit, since the pattern goes on
        // with " yards". "Imperial: York" gives "6 doz. at 100 Yards, 4 doz. at 80 Yards and 2
        // doz. at 60".
        dozens += comma + to_string(set.arrows / 12) + " doz. at " + count + (isLast ? "" : unit);
    }
    // Replaces the first occurrence of a gap and does nothing if there is none, so each pattern
    // can go through all the calls below, whichever gaps it uses.
    const auto fill = [&](std::string_view gap, const string& words) {
        if (const auto at = form.find(gap); at != form.npos) form.replace(at, gap.size(), words);
    };
    fill("{arrows}", to_string(sets[0].arrows));
    // The ends at one distance, not of the whole round: "FITA Combined" gets 60 / 3 = 20, though
    // it has two sets.
    fill("{ends}", to_string(sets[0].arrows / round.arrowsPerEnd));
    fill("{perEnd}", to_string(round.arrowsPerEnd));
    fill("{minutes}", to_string(round.secondsPerEnd / 60));
    fill("{distances}", distances);
    fill("{dozens}", dozens);
    return form;
}

// `set` must be an element of `round.sets`, because its offset in the array is the number of steps
// from the first identifier: the third set of "Imperial: York" gets 0x0106 + 2 = 0x0108. Outside
// the category tested below the usual name is empty, and one is then made from arrows, ends and
// distance when the set is stored.
SetRow rowOf(const TargetSet& set, const TargetRound& round, const Family& family) {
    const Uuid uuid = countOn(round.firstSet, int(&set - round.sets));
    // A mistake: the American rounds are shot in yards. Version 1.301 corrects these names.
    const string usualName =
        family.category == roundCategoryNfaaTarget
            ? to_string(set.arrows) + " Arrows at " + to_string(set.distance.count) + " Meters"
            : "";
    // `arrows` changes its meaning here, from those of the set to those of an end: 60 arrows with
    // 3 an end become 3 arrows and 20 ends. A name made on storing multiplies the two again, so a
    // remainder would be missing there as well. The name is copied into a string because
    // `usualName` ends with this function.
    return {.uuid = uuid,
            .distance = set.distance,
            .face = set.face,
            .arrows = round.arrowsPerEnd,
            .ends = set.arrows / round.arrowsPerEnd,
            .seconds = round.secondsPerEnd,
            .name = string(oddityOr(oddSetNames, uuid, usualName))};
}

// The text is chosen first and filled in afterwards, so an exception and a pattern go the same
// way. The face group stays empty, which leaves it to the face of the first set when the round is
// stored, and the empty language key becomes NULL.
RoundRow rowOf(const TargetRound& round, const Family& family) {
    RoundRow row{
        .uuid = round.uuid,
        .name = string(round.name),
        .description = describe(round, string(oddityOr(oddDescriptions, round.uuid, family.description))),
        .category = family.category,
        .style = family.style};
    // The order has to be kept, as the first set decides the face group.
    for (const TargetSet& set : setsOf(round)) row.sets.push_back(rowOf(set, round, family));
    return row;
}

}  // namespace

// Builds the rows anew at each call and stores nothing. Faces are still print names and distances
// still counts with a unit, to be resolved when the rows are written.
std::vector<RoundRow> targetRounds() {
    std::vector<RoundRow> rows;
    for (const Family& family : families)
        for (const TargetRound& round : family.rounds) rows.push_back(rowOf(round, family));
    return rows;
}

// Joins the sample with the family that is kept out of the list. Its set becomes 60 / 6 = 10 ends
// of 6 arrows at 18 meters.
RoundRow sampleCustomRound() {
    return rowOf(sample[0], sampleFamily);
}

}  // namespace catalogue
