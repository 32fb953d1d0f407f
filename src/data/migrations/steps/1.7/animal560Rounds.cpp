/*
 * Adds two catalogue rounds, one for the NFAA and one for the IFAA, which share a single course
 * and differ in names, faces, scoring style and identifiers. What differs stands in
 * `associations`, what is common in `course`, both constant tables. For each association roundOf
 * makes the round with one set for each lap, and stationsOf pairs the course with the identifiers
 * of that lap to make the stations. The finished round goes to insertMissingRounds. The
 * identifiers are written out, so each run builds the same rows.
 */
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "data/migrations/steps/1.7/dbMigration1700.h"

// Twice round a course of 14 animals. At each an archer has three arrows, and the first that scores counts.

using namespace catalogue;
using namespace databaseConstants;
using std::string, std::string_view;

namespace {

// A run of neighbouring stations with the same distance, sequence and face. The animals of the
// four groups, 3 + 3 + 4 + 4, must add up to the 14 stations of a Lap, since stationsOf takes one
// entry there for each animal.
struct Group {
    string_view name;
    int animals;
    Distance distance;
    string_view sequence;
};

// `end` identifies the row of the station and `arrow` that of its single position. Both are a
// Uuid, so swapping them in the table would still compile.
struct Station {
    Uuid end, arrow;
};
struct Lap {
    Uuid set;
    // In the order of the course: 0 to 2 belong to the first group, 3 to 5 to the second, 6 to 9
    // to the third and 10 to 13 to the last. A fifteenth entry would not compile, but a forgotten
    // one would go unnoticed and leave a default Uuid at the end.
    Station stations[14];
};
struct Association {
    // `key` is the stem of the language keys. The round appends "Round" to it, the sets "Set1" and
    // "Set2".
    string_view name, key;
    Uuid round, style;
    // The index is that of the group in `course`, so whoever reorders the groups must reorder the
    // faces of both associations too.
    string_view faces[4];  // one for each group
    Lap laps[2];
};

// clang-format off
constexpr Group course[] = {
    {"Longer Walkup @ XL Target",     3, yards(60, 40), "WALKUP"},
    {"Shorter Walkup @ Large Target", 3, yards(45, 30), "WALKUP"},
    {"Medium Animal Target",          4, yards(35, 20), "FIXED"},
    {"Small Animal Target",           4, yards(20, 10), "FIXED"},
};

// The identifiers are what ties these entries to rows in existing databases, so they must stay as
// they are even if a name or a face changes.
constexpr Association associations[] = {
    {"NFAA Animal/Animal 560", "db_roundType_nfaaAnimal560", roundTypeUUID_nfaaAnimal560,
     scoringStyleAnimalNfaa_UUID,
     {"NFAA Animal XLarge 14.25 x 8.75 in", "NFAA Animal Large 10.25 x 6.75 in",
      "NFAA Animal Medium 6.75 x 4.25 in",  "NFAA Animal Small 3.375 x 2 in"},
     {{roundSetUUID_nfaaAnimal560Set1, {
         {"546E4069-B0DA-DDB4-89A1-CD35D8450F52", "546E40A3-1D9D-6A34-99FB-875D5943BB4A"},
         {"546E4069-1BDD-5184-51C4-928201D94751", "546E40A3-2E92-9DB4-39FB-AE737F299B68"},
         {"546E4069-20BF-0624-652C-CDD0533E3BD3", "546E40A3-99E9-D144-350A-CC54BA784982"},
         {"546E4069-9D38-E164-E12D-9AF5A9B61620", "546E40A3-5018-6354-7541-A6F475C921B5"},
         {"546E4069-252D-C724-258A-E219262CFC11", "546E40A3-2B31-BA74-5514-A04592466541"},
         {"546E4069-FEE9-9654-01C9-C5BF88840808", "546E40A3-B461-84B4-61B7-B6A339F3B985"},
         {"546E4069-D599-5B24-61D4-BAA05F8DF0F7", "546E40B3-6CB4-C7E4-790E-E7B0148A3AB3"},
         {"546E4069-A602-0A54-8900-F36F80DBB0DE", "546E40B3-8BAF-CF54-E1B9-AB2C93383A35"},
         {"546E4069-C5AC-CAC4-B5DA-8ED5C64EF87E", "546E40B3-F2F8-9BB4-41C9-CD9EB7071E31"},
         {"546E4069-A1B2-CEF4-19D7-C153930F37D1", "546E40B3-044C-4D44-61A5-BFC6A20D1F68"},
         {"546E40A3-7399-7264-9910-C3FCE55935F2", "546E40B3-DA9C-4134-E5C1-93D79E5B47CA"},
         {"546E40A3-C120-5864-5DEC-B21B757839F2", "546E40B3-5910-2EC4-595F-EEBFF6CC83FA"},
         {"546E40A3-A5C3-C604-4D18-D93DE7C99A89", "546E40B3-2B48-8FD4-FDD7-815216AF6505"},
         {"546E40A3-9575-5D74-AD9A-C848492FA4B3", "546E40B3-1333-8B54-2933-A2113535AF20"}}},
      {roundSetUUID_nfaaAnimal560Set2, {
         {"546E4132-2143-BE24-B9B7-CFAA4BCFEE67", "546E4145-49F1-7C64-A586-EAB1AC716E76"},
         {"546E4132-82F3-57A4-4583-CE688DEAB73B", "546E4145-9310-22A4-C12F-AB44EA746AF6"},
         {"546E4132-2B53-6884-6940-C24CC3DC2BCD", "546E4145-557C-74E4-E5E0-CF726C013C9F"},
         {"546E4132-D0E1-A224-6920-961EB2E985C8", "546E4145-8B3C-4684-7D13-C5649227E7D0"},
         {"546E4132-A348-0854-957F-B00FFAFDB422", "546E4145-7A58-4C84-DDBC-9E8A17305808"},
         {"546E4132-0513-6144-45FF-8189F64534DE", "546E4145-5429-6204-857A-BC658C940490"},
         {"546E4132-3E54-2184-8124-DF1F9C0DC29C", "546E4153-787E-AD84-DD4C-EC37B23AC70F"},
         {"546E4132-DC6E-BBD4-357A-A09291EC7F42", "546E4153-A6FB-C3A4-6947-8B8ECE91EB02"},
         {"546E4132-F879-FB44-155E-D3D09532925E", "546E4153-D52E-D824-1D2C-F45557964FD7"},
         {"546E4132-33CB-5CC4-41A7-C727B831B6D1", "546E4153-F7EE-4B54-F96B-81FFA99D93EF"},
         {"546E4145-C2BC-DAD4-E55F-FF9BDF65A013", "546E4153-0FDE-E164-71FF-E3E72CFD1B6D"},
         {"546E4145-E65D-F634-F595-9AD5B4950D94", "546E4153-C8F4-39F4-55DA-C097964634B8"},
         {"546E4145-E79A-3014-052C-8723D72E3102", "546E4153-E48A-2B24-09B3-85E79A543122"},
         {"546E4145-0F56-E1E4-5DD9-DFC5D3BBD4B9", "546E4153-89A9-E0A4-5DF6-CAA0380DEA93"}}}}},

    {"IFAA Animal/Animal 560", "db_roundType_ifaaAnimal560", roundTypeUUID_ifaaAnimal560,
     scoringStyleAnimalIfaa_UUID,
     {"IFAA Animal XLarge 14.5 x 9 in", "IFAA Animal Large 10.5 x 7 in",
      "IFAA Animal Medium 7 x 4.5 in",  "IFAA Animal Small 3.625 x 2.5 in"},
     {{roundSetUUID_ifaaAnimal560Set1, {
         {"546E514B-3278-97A4-D140-F989E530CDD1", "546E514B-0ABC-D894-7956-D12CFF30576C"},
         {"546E514B-06C2-C024-BDD4-C13746F82CB0", "546E514B-C251-6AC4-D59C-A381F058C4CA"},
         {"546E514B-5C0D-94B4-BD4E-FF499031C73B", "546E514B-FB66-F104-9DFD-C5DB1D4E948E"},
         {"546E514B-D585-33C4-0585-EA39DDFA15D4", "546E514B-EAF9-AC84-25E7-A9A357A4B64F"},
         {"546E514B-BA41-1DC4-2967-F506DBD327DC", "546E514B-A5D0-1684-B55F-CDB50E864E0D"},
         {"546E514B-C09F-3F94-2987-9779341DCAF1", "546E514B-F086-2034-3DCB-AF89E78DB7DD"},
         {"546E514B-61E0-C524-3D18-B6E785C9AE06", "546E514B-DE13-E154-3958-F1324F1B4232"},
         {"546E514B-E92D-9674-0D91-9D5AF71F83B1", "546E514B-94FE-BE44-6D26-F5D218BDDBDD"},
         {"546E514B-99F0-5F44-356A-FFCB01F6605D", "546E514B-69DD-53B4-7D9A-9F532EED5F5C"},
         {"546E514B-8DF9-E574-75A2-EC56950C8D0C", "546E514B-6EF3-3214-2966-BFA4ED16009C"},
         {"546E514B-EAA4-EB54-85D5-EEC918376F18", "546E514B-5044-A5D4-B57F-9E64C8BF8125"},
         {"546E514B-57F5-B054-8D0A-AC3B802610E4", "546E514B-67CD-F684-31FA-A93E87C99726"},
         {"546E514B-1D54-7D44-85A3-AE47E89ED67F", "546E514B-070B-91F4-C946-8AA202A13ECF"},
         {"546E514B-8903-5094-BDAA-A56507361F19", "546E514B-43B5-4394-5559-FA78E3C70717"}}},
      {roundSetUUID_ifaaAnimal560Set2, {
         {"546E5130-A548-30E4-71DE-844491D99076", "546E5130-3EF3-D474-79C9-CC57BF6126E5"},
         {"546E5130-008D-5084-CD62-9A18119E5E6B", "546E5130-CF3A-03A4-71FD-A4155B8F1519"},
         {"546E5130-D114-ADB4-A175-E2CDE8F6D8A7", "546E5130-1E4D-6E14-2139-995747B98004"},
         {"546E5130-4135-1DB4-BDA5-FC2471383728", "546E5130-015F-2F64-C1FB-BBCEB17F6ADF"},
         {"546E5130-32DE-9AB4-D1D0-FAF8F8765F2A", "546E5130-6F83-3F14-8DC6-E55B83C51054"},
         {"546E5130-DA8A-D414-BDD4-D856F7912884", "546E5130-475C-EA44-2963-F2DAD2B17342"},
         {"546E5130-C29D-D484-A174-8AB81232B081", "546E5130-E86C-3A34-755C-89B06B50149F"},
         {"546E5130-89FC-1B44-6143-D8F29D8FB758", "546E5130-EA2B-DCB4-B9AE-CC3404B657F1"},
         {"546E5130-3769-F1A4-A1F9-80EB6BFA6311", "546E5130-3D27-D134-BD57-864CC38A9FFB"},
         {"546E5130-48AD-6B44-99AC-8036DDC7568A", "546E5130-6724-8254-693D-E4D2E2901ACF"},
         {"546E5130-4866-2A24-B5AF-B71E33C9FA4C", "546E5130-70E2-0634-EDA3-C36AA3B9DD21"},
         {"546E5130-23C2-B704-7D2B-CEEBC2DA8B6F", "546E5130-61BA-1524-8D5C-85D0273E0102"},
         {"546E5130-B360-6894-55E9-99F46EBC438C", "546E5130-A704-0474-95A6-8ADC3E71BE1A"},
         {"546E5130-EDFC-4174-5540-E9E70B5B4A2A", "546E5130-AE47-BCE4-11A9-A47FB95F69DB"}}}}},
};
// clang-format on

std::vector<StationRow> stationsOf(const Lap& lap, const Association& association) {
    // The growing size doubles as the index into the lap, and runs on from one group to the next.
    std::vector<StationRow> stations;
    // A range-for gives no index, so `size` counts the groups to find the face of each.
    for (std::size_t size = 0; const Group& group : course) {
        const string_view face = association.faces[size++];
        for (int animal = 1; animal <= group.animals; ++animal) {
            // Before the push_back, the size is the index of the station about to be added. At the
            // first animal of the third group there are six stations, so it takes stations[6].
            // Both names refer into `lap` and not into the growing vector, so they stay valid when
            // it reallocates.
            const auto& [end, arrow] = lap.stations[stations.size()];
            // The number in the name starts again at 1 in each group, so the fourth station is
            // "Shorter Walkup @ Large Target #1" and the last "Small Animal Target #4". One
            // position is enough for the three arrows, because one score at most counts.
            stations.push_back({.uuid = end,
                                .name = string(group.name) + " #" + std::to_string(animal),
                                .face = face,
                                .seconds = 120,
                                .sequence = group.sequence,
                                .positions = {{group.distance, 1, "FIRST_OF_3", arrow}}});
        }
    }
    return stations;
}

RoundRow roundOf(const Association& association) {
    // Strings rather than views, because the keys and names below are joined with +, which does
    // not take a string and a string_view.
    const string name(association.name), key(association.key);
    RoundRow round{.uuid = association.round,
                   .name = name,
                   .langKey = key + "Round",
                   .category = roundCategoryNfaaAnimalAdult,
                   .style = association.style};
    for (const Lap& lap : association.laps) {
        // The sets already there give the number, so this must come before the push_back. The
        // first lap of the NFAA gets the name "Set1 of NFAA Animal/Animal 560" and the key
        // "db_roundType_nfaaAnimal560Set1".
        const string set = "Set" + std::to_string(round.sets.size() + 1);
        round.sets.push_back({.uuid = lap.set,
                              .name = set + " of " + name,
                              .langKey = key + set,
                              .stations = stationsOf(lap, association)});
    }
    return round;
}

}  // namespace

void dbMigration1700::addAnimal560Rounds() {
    // A copy, so that the two messages replaced below change for these rounds alone. The rest stay
    // as in laterFailures.
    Failures failures = laterFailures;
    failures.station = "unable to assert _assertAnimalEndsAndArrows into the DB: {code}  Reason: {message}";
    failures.position =
        "unable to assert _assertAnimalEndsAndArrows roundArrows into the DB: {code}  Reason: {message}";
    for (const Association& association : associations) insertMissingRounds({roundOf(association)}, failures);
}
