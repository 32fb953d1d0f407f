/*
 * Adds the rounds for World Archery's elimination matches and later clears the faces of most of
 * their ends. The data is layered: a Match points to its Kind, which holds the texts, and the Kind
 * points to a Lineup, which holds the number and pace of the ends. roundOf turns a Match into a
 * round with one set, using withMeters for the texts and endsOf for the ends. addEliminationRounds
 * inserts these rounds in the step to 1.7. leaveEliminationFacesToTheSets goes through the same
 * table in the step to 1.711, so both rely on the same identifiers.
 */
#include "data/catalogue/rounds.h"
#include "data/constants/databaseConstants.h"
#include "data/constants/roundConstants.h"
#include "data/migrations/change.h"
#include "data/migrations/steps/1.7/dbMigration1700.h"

// World Archery's matches: one set of a few ends, the last of which is the shoot-off.

using namespace catalogue;
using namespace databaseConstants;
using data::rowsIfMissing;
using data::setByKey;
using std::string, std::string_view;

namespace {

// What is shot in one end and the time for it. {3, 60} means three arrows in 60 seconds.
struct Pace {
    int arrows, seconds;
};

// The form of a match, shared by recurve and compound. Regular ends have one pace and the
// shoot-off has its own.
struct Lineup {
    Uuid category;
    // A single match has 5 and thus 6 rows in all, a team match 4 and thus 5 rows.
    int ends;  // before the shoot-off
    Pace end, shootOff;
};

struct Kind {
    // A reference, so the Lineup must outlive the Kind. The constants below do, as they live as
    // long as the program. The same holds for `kind` in Match.
    const Lineup& lineup;
    // Mixed teams have the same type as teams, so this does not tell the two apart. The key does.
    string_view matchType;
    // withMeters replaces one "#" at most, so a pattern must not contain a second. It may have
    // none, as "High Score Wins" shows.
    string_view key, name, setName;  // "#" stands for the meters
};

// One kind of match at one distance. `face` serves both the set and its ends.
struct Match {
    const Kind& kind;
    int meters;
    string_view face;
    Uuid round, set;
    // In shooting order, with the shoot-off last. Team and mixed matches fill five and leave the
    // sixth at its default, which endsOf does not reach. An entry missing by mistake would not be
    // reported by the compiler.
    Uuid ends[6];
};

// clang-format off
constexpr Lineup
    single{roundCategoryWAElimination, 5, {3, 60},  {1, 20}},
    team  {roundCategoryFitaTeam,      4, {6, 120}, {3, 60}},
    mixed {roundCategoryFitaTeam,      4, {4, 80},  {2, 80}};

// The patterns differ in whether an "M" follows the "#". At 70 meters `recurve` becomes "WA
// Recurve Elimination @70M", while `mixedRecurve` becomes "WA Mixed Team Recurve Elimination @70".
constexpr Kind
    recurve      {single, "WA_RECURVE_ELIMINATION",       "WA#Elimination",
                  "WA Recurve Elimination @#M",             "6 Points to Win at # Meters"},
    teamRecurve  {team,   "WA_TEAM_RECURVE_ELIMINATION",  "WA#TeamRecurveElimination",
                  "WA Team Recurve Elimination @#M",        "5 Points wins @#M"},
    mixedRecurve {mixed,  "WA_TEAM_RECURVE_ELIMINATION",  "WA#MixedTeamRecurveElimination",
                  "WA Mixed Team Recurve Elimination @#",   "5 Points wins @#M"},
    compound     {single, "WA_COMPOUND_ELIMINATION",      "WA#IndividualCompoundElimination",
                  "WA Individual Compound Elimination @#",  "High Score Wins"},
    teamCompound {team,   "WA_TEAM_COMPOUND_ELIMINATION", "WA#TeamCompoundElimination",
                  "WA Team Compound Elimination @#",        "High Score Wins"},
    mixedCompound{mixed,  "WA_TEAM_COMPOUND_ELIMINATION", "WA#MixedTeamCompoundElimination",
                  "WA Mixed Team Compound Elimination @#",  "High Score Wins"};

// sixRing80 is more than a name: leaveEliminationFacesToTheSets compares with it to find the
// matches whose ends keep their face.
constexpr string_view full122 = "FITA Full 122cm", sixRing80 = "FITA 6 Ring 80cm", full40 = "FITA Full 40cm";

// The kind decides how many ends are needed: six for `recurve` and `compound`, five for the
// others. The identifiers must not change, because the step to 1.711 uses them to find the rows
// that the step to 1.7 has inserted.
constexpr Match matches[] = {
    {compound, 50, sixRing80,
     roundTypeUUID_WA50CompoundEliminationRound, roundSetUUID_WA50CompoundEliminationRound,
     {"545CD399-E0A5-85E4-3907-B8CFBD319E9A", "545CD399-C0AF-50A4-1D58-800FEED3A61C",
      "545CD399-5A99-2244-A181-AAF173B4B67A", "545CD399-9AF8-38F4-F5F4-C697D8B962DF",
      "545CD399-247C-72B4-A5D4-F218CE648F53", "545CD399-15D3-07D4-7909-E7F3ADDE910E"}},
    {mixedCompound, 50, sixRing80,
     roundTypeUUID_WA50MixedTeamCompoundEliminationRound, roundSetUUID_WA50MixedTeamCompoundEliminationRound,
     {"53A9F024-E46F-5274-31D0-EBFACDEBFD4C", "53A9F024-7E90-3B24-6D14-E5C74305BE89",
      "53A9F024-4195-A114-E591-E250EDAF96A4", "53A9F024-0287-F3A4-2D1B-E075B84F31CF",
      "53A9F024-4CCE-99D4-15E6-EB0A40C1DBFD"}},
    {teamCompound, 50, sixRing80,
     roundTypeUUID_WA50TeamCompoundEliminationRound, roundSetUUID_WA50TeamCompoundEliminationRound,
     {"53A9F024-5F68-C584-E90A-CFF2E841B782", "53A9F024-7749-9864-3D23-D0ABE3296CA7",
      "53A9F024-40B1-3C24-4D8F-FEF194BCA8C9", "53A9F024-49FA-E1D4-75D5-EBC139216096",
      "53A9F024-0FC9-6754-E520-85CAE0068AC4"}},
    {compound, 40, sixRing80,
     roundTypeUUID_WA40CompoundEliminationRound, roundSetUUID_WA40CompoundEliminationRound,
     {"547B32C0-B2DC-BB04-3106-DC895603903D", "547B32C0-F7AF-16A4-418B-D74580E58E04",
      "547B32C0-2939-6C14-91DD-FF59CED7E071", "547B32C0-51DE-E334-6D1F-D1B925386AE8",
      "547B32C0-0DA8-AC64-A94B-9ADDE5B12216", "547B32C0-BEDF-3AA4-8507-FC5F9B162709"}},
    {mixedCompound, 40, sixRing80,
     roundTypeUUID_WA40MixedTeamCompoundEliminationRound, roundSetUUID_WA40MixedTeamCompoundEliminationRound,
     {"547B32C0-B9F0-4734-1D13-8C56E438D628", "547B32C0-254D-FAA4-7D44-F45DFA7975E7",
      "547B32C0-0407-8494-2101-85CC1B2876CE", "547B32C0-B8F0-C374-418B-A68A81A7AE52",
      "547B32C0-6E89-1D44-81B4-EA8E5DDFC099"}},
    {teamCompound, 40, sixRing80,
     roundTypeUUID_WA40TeamCompoundEliminationRound, roundSetUUID_WA40TeamCompoundEliminationRound,
     {"547B32C0-6EAA-73A4-01F1-A4D00FAD4E0B", "547B32C0-E6FE-2F64-9DD9-BDE0E159F94F",
      "547B32C0-4B58-BBF4-1D02-CD853B74FE49", "547B32C0-782D-00D4-CDFD-E794B9B87059",
      "547B32C0-D3E3-1C84-E520-92C221A0A373"}},
    {compound, 18, full40,
     roundTypeUUID_WA18CompoundEliminationRound, roundSetUUID_WA18CompoundEliminationRound,
     {"547B2B81-6043-D744-C5D7-BAF5BC603BB4", "547B2B81-ED8B-4BE4-A15E-8D2DA24DEB74",
      "547B2B81-F734-8444-11CF-B60C8BEC070D", "547B2B81-40C6-C644-A5EA-9A1263293EEA",
      "547B2B81-8622-2F64-595A-C180ECE4A38C", "547B2B81-27BD-F224-610C-E22262376656"}},
    {mixedCompound, 18, full40,
     roundTypeUUID_WA18MixedTeamCompoundEliminationRound, roundSetUUID_WA18MixedTeamCompoundEliminationRound,
     {"547B2B81-958A-D7A4-F90E-AFD480EC4371", "547B2B81-6AA1-7A44-693C-D23C4874578E",
      "547B2B81-1119-B174-C99B-89F763717949", "547B2B81-0528-87F4-7DC1-E1F2549F9862",
      "547B2B81-83EF-F504-A9B3-8392497D7705"}},
    {teamCompound, 18, full40,
     roundTypeUUID_WA18TeamCompoundEliminationRound, roundSetUUID_WA18TeamCompoundEliminationRound,
     {"547B2B81-4A3B-9254-0999-9775C5FF5518", "547B2B81-4402-0944-C125-F6B6F646A852",
      "547B2B81-28CC-7FC4-C9F8-DA16762D2F8D", "547B2B81-FD01-4F44-817F-914FA8EF7058",
      "547B2B81-1390-6DA4-C9D4-C0098E41653B"}},
    {mixedRecurve, 70, full122,
     roundTypeUUID_WA70MixedTeamRecurveEliminationRound, roundSetUUID_WA70MixedTeamRecurveEliminationRound,
     {"53985EE1-098D-0BA4-2DA3-ADC21C8D7F3D", "53985EE1-DA5A-7744-450F-D79E180B3AB0",
      "53985EE1-B53A-2D44-390F-8C4B8AD7AA7B", "53985EE1-1BB2-50D4-BD39-DDE443C03559",
      "5398A13C-7852-60B4-1599-C2803A3B6360"}},
    {teamRecurve, 70, full122,
     roundTypeUUID_WA70TeamRecurveEliminationRound, roundSetUUID_WA70TeamRecurveEliminationRound,
     {"538F637C-A02C-CE84-9530-C318E140A555", "538F637C-CC3D-D234-9924-905B3E9E3B94",
      "538F637C-CB82-E254-9512-C546D564D008", "538F637C-4B09-71F4-AD87-BB44A709C7F6",
      "5398A13C-C9B6-F014-8D62-D968625F37B9"}},
    {recurve, 70, full122,
     roundTypeUUID_WA70EliminationRound, roundSetUUID_WA70EliminationRound,
     {"538880F4-489F-D574-31EB-86CD6904D74A", "538882A8-6742-3774-CDB1-A8FD2CCE4219",
      "538882A8-0677-9F74-F5C6-D43C55B4279D", "538882A8-9EB1-8854-A164-EDA984A6356A",
      "538882A8-AAEC-A044-A54B-EC573B642295", "538882A8-AF0C-5694-5576-B5C2DFB842B8"}},
    {mixedRecurve, 60, full122,
     roundTypeUUID_WA60MixedTeamRecurveEliminationRound, roundSetUUID_WA60MixedTeamRecurveEliminationRound,
     {"547B35D3-DCAE-3474-AD1B-B882C951FF49", "547B35D3-DCE5-4744-F9A4-E3D1F352F684",
      "547B35D3-DF8B-4F84-4DCB-DECD5E8D3717", "547B35D3-CD19-2E04-39DF-91FA058E433F",
      "547B35D3-53B0-5344-D5FC-D8D8564031A7"}},
    {teamRecurve, 60, full122,
     roundTypeUUID_WA60TeamRecurveEliminationRound, roundSetUUID_WA60TeamRecurveEliminationRound,
     {"547B35D3-56A2-C2B4-05BE-F1B5FD8D454A", "547B35D3-9ACB-9284-C18A-DC43C585BB9F",
      "547B35D3-2BB7-0B54-1D11-DDCB596427D3", "547B35D2-5D33-FFD4-19E0-962487947EE5",
      "547B35D2-0CE9-9A94-F1AA-D98F6864116D"}},
    {recurve, 60, full122,
     roundTypeUUID_WA60EliminationRound, roundSetUUID_WA60EliminationRound,
     {"547B35D3-B928-FA24-F5A9-81D9D1B6A547", "547B35D3-F7D4-8664-D1E8-CFD552E402FB",
      "547B35D3-B963-44F4-4D64-9DA996369BBC", "547B35D3-CE9A-1814-4D5D-9960383505F4",
      "547B35D3-0DFE-B154-2971-90F9C742F877", "547B35D3-BC5A-EF04-3513-FA4D4EB16BE4"}},
    {mixedRecurve, 50, full122,
     roundTypeUUID_WA50MixedTeamRecurveEliminationRound, roundSetUUID_WA50MixedTeamRecurveEliminationRound,
     {"547B35D2-F95C-2CC4-B91A-87B4A0749F44", "547B35D2-3B76-D0D4-717A-E71C8F17D68C",
      "547B35D2-0031-CAD4-2502-E8B42B5DF48F", "547B35D2-51FF-6C24-F121-FEC70DA5B7FA",
      "547B35D2-E861-4954-9DA3-BA44A11DF248"}},
    {teamRecurve, 50, full122,
     roundTypeUUID_WA50TeamRecurveEliminationRound, roundSetUUID_WA50TeamRecurveEliminationRound,
     {"547B35D2-8ADA-13C4-0932-E22699603A41", "547B35D2-E74D-B014-E599-A824D30984BE",
      "547B35D2-13A4-7F54-299E-F3B653D1AD1E", "547B35D2-347D-3194-D599-E22BDEDAABBD",
      "547B35D2-9BB0-6E94-F5BA-D6510DCD61DA"}},
    {recurve, 50, full122,
     roundTypeUUID_WA50EliminationRound, roundSetUUID_WA50EliminationRound,
     {"547B3422-4AD4-B3C4-6DAB-9686D4723258", "547B3422-8004-9E74-F915-BDDB1C821851",
      "547B3422-D202-9004-FDF7-9B14D5736678", "547B3422-C3CB-48D4-59F4-FC2C4CD1F402",
      "547B3422-AF5D-2E94-A13A-EC6C6678B0DB", "547B3422-2677-6D04-FDCE-F759F8FB0C2B"}},
    {mixedRecurve, 18, full40,
     roundTypeUUID_WA18MixedTeamRecurveEliminationRound, roundSetUUID_WA18MixedTeamRecurveEliminationRound,
     {"547B3422-110F-18E4-FD35-A46419EB05A7", "547B3422-4105-E434-654A-A7A253D88931",
      "547B3422-2E10-53B4-8959-F69264D94DF0", "547B3422-6F60-1374-91E2-B633C877FB6D",
      "547B3422-C0E9-4184-1D38-E58D47A269FD"}},
    {teamRecurve, 18, full40,
     roundTypeUUID_WA18TeamRecurveEliminationRound, roundSetUUID_WA18TeamRecurveEliminationRound,
     {"547B3422-D35C-4DA4-A974-857E4B94431E", "547B3422-D755-4684-85C1-ECD37981D171",
      "547B3422-9879-3394-A5A8-F9AE7B2266C4", "547B3422-A09E-FB94-0518-A801AD7D3F3C",
      "547B3422-19FF-D8F4-B131-CC4196B039FB"}},
    {recurve, 18, full40,
     roundTypeUUID_WA18EliminationRound, roundSetUUID_WA18EliminationRound,
     {"547B3422-11E2-36C4-4D3D-B083D3747712", "547B3422-2308-ED74-6990-D0136173C6CA",
      "547B3422-A846-B794-F997-B16DFD875E4E", "547B3422-168C-56C4-9DAF-8DFC66C7210F",
      "547B3422-1A60-9DF4-C9E6-FDD37389AAAA", "547B3422-62A0-0984-CD66-907591122F03"}},
};
// clang-format on

string withMeters(string_view pattern, const Match& match) {
    // Works on a copy, since the pattern belongs to a Kind that several matches share.
    string text(pattern);
    const std::size_t place = text.find('#');
    // The number may be longer than the sign it replaces: "WA#Elimination" at 18 meters becomes
    // "WA18Elimination". A pattern without the sign comes back unchanged.
    return place == text.npos ? text : text.replace(place, 1, std::to_string(match.meters));
}

// Serves both steps: roundOf takes the whole rows, leaveEliminationFacesToTheSets just their
// identifiers.
std::vector<StationRow> endsOf(const Match& match) {
    const Lineup& lineup = match.kind.lineup;
    std::vector<StationRow> ends;
    // The <= adds one turn for the shoot-off. With 5 regular ends the index runs from 0 to 5, and
    // 5 is the shoot-off.
    for (int end = 0; end <= lineup.ends; ++end) {
        const bool isShootOff = end == lineup.ends;
        // The shoot-off of a single match is one arrow in 20 seconds instead of three in 60. A
        // mixed team has 80 seconds in both cases, but two arrows instead of four.
        const auto [arrows, seconds] = isShootOff ? lineup.shootOff : lineup.end;
        // Names count from 1, so the last end of a single match is "End #6: Shoot-Off" and that of
        // a team "End #5: Shoot-Off". The values follow the order of the fields in StationRow.
        ends.push_back({match.ends[end],
                        "End #" + std::to_string(end + 1) + (isShootOff ? ": Shoot-Off" : ""),
                        meters(match.meters), match.face, arrows, seconds});
    }
    return ends;
}

RoundRow roundOf(const Match& match) {
    const Kind& kind = match.kind;
    // Both language keys are made from this. For `recurve` at 70 meters they are
    // "db_roundType_WA70EliminationRound" and "db_roundSet_WA70Elimination".
    const string key = withMeters(kind.key, match);
    // The set has the seconds of a regular end. The shoot-off differs and brings its own in its
    // row.
    return {.uuid = match.round,
            .name = withMeters(kind.name, match),
            .langKey = "db_roundType_" + key + "Round",
            .category = kind.lineup.category,
            .style = scoreStyleZeroToTenXUUID,
            .useCount = 3,
            .matchType = kind.matchType,
            .sets = {{.uuid = match.set,
                      .distance = meters(match.meters),
                      .face = match.face,
                      .seconds = kind.lineup.end.seconds,
                      .name = withMeters(kind.setName, match),
                      .langKey = "db_roundSet_" + key,
                      .stations = endsOf(match)}}};
}

}  // namespace

void dbMigration1700::addEliminationRounds() {
    // The single matches refer to this category, so it has to be there before their rounds. Those
    // of the teams use roundCategoryFitaTeam, which is not added here.
    rowsIfMissing("roundCategory", "uuid, name, langKey",
                  {{roundCategoryWAElimination, "WA Elimination", "db_roundCategory_waElimination"}},
                  "unable to assert an initial roundCategory data into the DB: {code}");
    for (const Match& match : matches) insertMissingRounds({roundOf(match)});
}

// An end without a face shows that of its set. Only the compound matches at 50 meters keep theirs.
void dbMigration1700::leaveEliminationFacesToTheSets() {
    for (const Match& match : matches) {
        // Both conditions are needed. The recurve matches at 50 meters have another face, and the
        // compound matches at 40 meters have the same face at another distance. All of these are
        // cleared.
        if (match.meters == 50 && match.face == sixRing80) continue;
        // The ends are built again from the table, so no query is needed to find them. An empty
        // optional stands for NULL, and setting it twice does no harm.
        for (const StationRow& end : endsOf(match))
            setByKey("roundEnd", "uuid, faceUUID", {{end.uuid, std::nullopt}},
                     "Error during setting Elimination roundEnd.faceUUID to null: {code} Reason: {message}");
    }
}
