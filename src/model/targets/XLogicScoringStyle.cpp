/*
 * Answers what an arrow can score in a style, how that score is labelled and where the arrow is
 * assumed to lie, by looking up the style's UUID in one constant table. The labels of the score
 * card are the table's values, cut from below by the round and the face; a label can be turned
 * back into a score, and a score into a distance. For an arrow that hit a face, the distance only
 * decides between the top value and X. Where a lookup is needed, a style that is not in the table
 * throws.
 */
#include "model/targets/XLogicScoringStyle.h"

#include "base/text/numbers.h"
#include "base/tr.h"
#include "data/constants/databaseConstants.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/targets/XLogicFace.h"

using namespace databaseConstants;

namespace {

// The X reaches half a ring width from the centre. A plain 10 from the score card lies at 10.51 -
// 10 = 0.51, just outside it.
constexpr double xRadius = 0.5;  // ring widths
constexpr bool X = true, noX = false;

// The distance from the centre, in ring widths, at which an arrow from the score card is taken to lie: `top`
// minus its value, or as `listed`, with the miss last.
struct Nominal {
    // Used only while `listed` is empty. With 10.51, a 9 lies at 1.51 and a miss, whose value is
    // 0, at 10.51.
    double top = 0;
    std::vector<std::pair<int, double>> listed{};
};

// The lowest value on the score card, if it does not offer all values.
struct Lowest {
    // Smaller values are left off the card: 5 keeps 5 to 10 of the values 1 to 10, while 0 cuts
    // nothing.
    int onSixRings = 0, onFiveRings = 0;
    int withOneArrow = 0;  // except in rounds where second and third arrows score less
};

struct StyleRule {
    Uuid style;
    bool hasX;
    // Must increase: the last one is taken as the maximum and as the worth of an X, and the card
    // shows them in this order.
    std::vector<int> values;
    Lowest lowest;
    Nominal nominal;
};

// clang-format off
const StyleRule styleRules[] = {
    {scoreStyleZeroToTenXUUID,    X,   {1, 2, 3, 4, 5, 6, 7, 8, 9, 10},      {5, 6},     {10.51}},
    {scoreStyleZeroToInner10UUID, noX, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10},      {5, 6},     {10.51}},
    {scoreStyleZeroToElevenUUID,  noX, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11},  {5, 6},     {11.51}},
    {scoreStyleImperialUUID,      noX, {1, 3, 5, 7, 9},                      {5, 5},     {9.51}},
    {scoreStyleZeroToFiveXUUID,   X,   {1, 2, 3, 4, 5},                      {3, 3},     {5.51}},
    {scoreStyleZeroToFourUUID,    noX, {1, 2, 3, 4},                         {},         {4.51}},
    {scoreStyleWorcesterUUID,     noX, {1, 2, 3, 4, 5},                      {},         {5.5}},
    {scoringStyleDAIR11_UUID,     noX, {8, 10, 11, 12},                      {},         {10.5}},
    {scoringStyleDAIR1114_UUID,   noX, {8, 10, 11, 12, 14},                  {},         {10.5}},
    {scoringStyleDAIR10_UUID,     noX, {8, 10, 12},                          {},         {10.5}},
    {scoringStyleDAIR1014_UUID,   noX, {8, 10, 12, 14},                      {},         {10.5}},
    {scoringStyle3DIBO_UUID,      noX, {5, 8, 10, 11},                       {},         {10.5}},
    {scoringStyle3DIBO12_UUID,    noX, {5, 8, 10, 12},                       {},         {10.5}},
    {scoringStyle3DASA_UUID,      noX, {5, 8, 10, 12},                       {},         {10.5}},
    {scoringStyle3DASA14_UUID,    noX, {5, 8, 10, 12, 14},                   {},         {10.5}},
    {scoringStyleNFAS_UUID,       noX, {4, 8, 10, 14, 16, 20, 24},           {0, 0, 16}, {10.5}},
    {scoreStyleHitOrMissUUID,     noX, {1},                                  {},
        {.listed = {{1, 0.5}, {0, 1.5}}}},
    {scoreStyleZero345XUUID,      X,   {3, 4, 5},                            {},
        {.listed = {{5, 0.51}, {4, 2}, {3, 4}, {0, 5.51}}}},
    {scoreStyleZero3456_UUID,     noX, {3, 4, 5, 6},                         {},
        {.listed = {{6, 0.25}, {5, 0.75}, {4, 2}, {3, 4}, {0, 5.51}}}},
    {scoreStyle123456_UUID,       noX, {1, 2, 3, 4, 5, 6},                   {},
        {.listed = {{6, 0.25}, {5, 0.75}, {4, 1.5}, {3, 2.5}, {2, 3.5}, {1, 4.5}, {0, 5.51}}}},
    {scoreStyleZero1234567_UUID,  noX, {1, 2, 3, 4, 5, 6, 7},                {},
        {.listed = {{7, 0}, {6, 0.5}, {5, 0.75}, {4, 1.5}, {3, 2.5}, {2, 3.5}, {1, 4.5}, {0, 5.51}}}},
    {scoringStyleAnimalIfaa_UUID, noX, {10, 12, 14, 16, 18, 20},             {0, 0, 18},
        {.listed = {{20, 0.5}, {16, 0.5}, {12, 0.5}, {18, 1.5}, {14, 1.5}, {10, 1.5}, {0, 5.5}}}},
    {scoringStyleAnimalNfaa_UUID, noX, {10, 12, 13, 14, 16, 17, 18, 20, 21}, {0, 0, 18},
        {.listed = {{21, 0.5}, {17, 0.5}, {13, 0.5}, {20, 1.5}, {16, 1.5}, {12, 1.5},
                    {18, 2.5}, {14, 2.5}, {10, 2.5}, {0, 5.5}}}},
};
// clang-format on

const StyleRule& ruleOf(const Uuid& style, const std::string& name) {
    const StyleRule* rule = std::ranges::find(styleRules, style, &StyleRule::style);
    if (rule == std::end(styleRules)) throw Error("No support in scoring for: " + name);
    // Refers into the constant table, so callers can hold on to it.
    return *rule;
}
const StyleRule& ruleOf(const XLogicScoringStyle& style) {
    return ruleOf(style.uuid, style.name);
}

int lowestIn(const StyleRule& rule, const XLogicRoundType& round) {
    // Where later arrows score less, their values must be on the card, so nothing is cut. In other
    // rounds the limit applies: 18 leaves just 18 and 20 of the values of
    // scoringStyleAnimalIfaa_UUID.
    const bool hasLaterArrows = rule.style == scoringStyleNFAS_UUID
                                    ? round.is3DRound() || round.isNFASFieldRound()
                                    : round.isNfaaAnimalRound();
    return hasLaterArrows ? 0 : rule.lowest.withOneArrow;
}

int lowestOn(const StyleRule& rule, std::string_view faceType) {
    // Face types are compared by their exact text; one that matches none of these gets the uncut
    // range.
    if (faceType == "Fita 6 Ring") return rule.lowest.onSixRings;
    const bool hasFiveRings =
        faceType == "Fita 5 Ring" || faceType == "Fita Vegas 3-Spot" || faceType == "Fita Vertical 3-Spot";
    return hasFiveRings ? rule.lowest.onFiveRings : 0;
}

bool isX(const StyleRule& rule, double distance, double shaftRadius, bool useInsideOut) {
    // Normally it is enough that the shaft touches the X ring; inside out, the whole shaft must
    // lie within it. With a shaft radius of 0.1 the limits are 0.6 and 0.4.
    if (!useInsideOut) return distance <= xRadius + shaftRadius;
    // An arrow exactly on the inner limit is no X with scoreStyleZeroToTenXUUID, but is one in the
    // other styles with X.
    return rule.style == scoreStyleZeroToTenXUUID ? distance < xRadius - shaftRadius
                                                  : distance <= xRadius - shaftRadius;
}

}  // namespace

Ptr<XLogicScoringStyle> XLogicScoringStyle::fetchScoringStyle(const Uuid& id) {
    return demand<XLogicScoringStyle>(id, "scoringStyle");
}

Ptr<XLogicScoringStyle> XLogicScoringStyle::fetchScoringStyleIfExists(const std::optional<Uuid>& id) {
    return find<XLogicScoringStyle>(id);
}

void XLogicScoringStyle::columns(Columns& column) {
    column("name", name);
    column("langKey", langKey);
    column("canInsideOut", canInsideOut);
}

std::string XLogicScoringStyle::getDisplayString() const {
    return trComputed(langKey + "_name");
}

std::string XLogicScoringStyle::getDescriptionString() const {
    return trComputed(langKey + "_desc");
}

int XLogicScoringStyle::fetchMaxPerArrow() const {
    return ruleOf(*this).values.back();
}

bool XLogicScoringStyle::fetchCanScoreX() const {
    return ruleOf(*this).hasX;
}

int XLogicScoringStyle::convertXToScore() const {
    if (!fetchCanScoreX())
        throw Error("Should never have an X when using scoringStyle: " + getDisplayString());
    // An X is worth the top value: 10 with scoreStyleZeroToTenXUUID, 5 with
    // scoreStyleZeroToFiveXUUID.
    return fetchMaxPerArrow();
}

std::string XLogicScoringStyle::fetchArrowScoreString(std::optional<int> score,
                                                      double ringUnitDistanceToCenter,
                                                      double radiusInRingUnits, bool useInsideOut) const {
    if (!score) return "";
    // Answered before the table is asked, so a miss gets its label even in a style without a rule.
    if (score == 0) return "M";
    const StyleRule& rule = ruleOf(*this);
    // Only the top value can become an X: a 9 stays "9" however small the distance is.
    if (rule.hasX && score == rule.values.back() &&
        isX(rule, ringUnitDistanceToCenter, radiusInRingUnits, useInsideOut))
        return "X";
    return std::to_string(*score);
}

std::vector<std::string> XLogicScoringStyle::possibleValuesArray(const XLogicRoundType& round,
                                                                 const XLogicFace& face) const {
    const StyleRule& rule = ruleOf(*this);
    // Both limits must hold, so the higher one counts. With scoreStyleZeroToTenXUUID on a "Fita 5
    // Ring" face it is max(0, 6) = 6, which gives "-", "M", "6" to "10" and "X".
    const int lowest = std::max(lowestIn(rule, round), lowestOn(rule, face.type));
    // These two must stay first: scoreToPossibleValueIndex returns their columns, 1 and 2, without
    // a search.
    std::vector<std::string> labels{"-", "M"};
    for (const int value : rule.values)
        if (value >= lowest) labels.push_back(std::to_string(value));
    if (rule.hasX) labels.emplace_back("X");
    return labels;
}

std::optional<int> XLogicScoringStyle::labelToScore(std::string_view label) const {
    if (label == "M") return 0;
    // The score no longer tells an X from a plain top value, so scoreToDistance needs the label as
    // well.
    if (label == "X") return convertXToScore();
    return wholeIn(label);
}

int XLogicScoringStyle::scoreToPossibleValueIndex(std::string_view scoreString, std::optional<int> score,
                                                  const XLogicRoundType& round,
                                                  const XLogicFace& face) const {
    if (!score) return 1;
    if (score == 0) return 2;
    const auto labels = possibleValuesArray(round, face);
    // An X is searched by its label, as its score would find the column of the top value. If the
    // card starts with "-", "M" and "6", a 9 has index 5 and so column 6.
    const auto column =
        std::ranges::find(labels, scoreString == "X" && fetchCanScoreX() ? "X" : std::to_string(*score));
    return column == labels.end() ? 1 : int(column - labels.begin()) + 1;
}

std::optional<double> XLogicScoringStyle::scoreToDistance(std::optional<int> score,
                                                          std::string_view label) const {
    if (!score) return {};
    // By its score alone, an X would get the distance of a plain top value, such as 0.51.
    if (ruleOf(*this).hasX && label == "X") return 0;
    return nominalDistance(uuid, *score);
}

double XLogicScoringStyle::nominalDistance(const Uuid& style, int score) {
    // Only the UUID is known here, so its text takes the place of the name in the error.
    const Nominal& nominal = ruleOf(style, std::string(style.text())).nominal;
    if (nominal.listed.empty()) return nominal.top - score;
    for (const auto& [value, distance] : nominal.listed)
        if (value == score) return distance;
    // A value that is not listed is placed like a miss, the last entry.
    return nominal.listed.back().second;
}

std::vector<int> XLogicScoringStyle::possibleValuesNumbersArray(const XLogicRoundType& round) const {
    // No face is given, so only the round cuts the values. X has no entry of its own, as its
    // number is the top value.
    const StyleRule& rule = ruleOf(*this);
    std::vector<int> values{0};
    for (const int value : rule.values)
        if (value >= lowestIn(rule, round)) values.push_back(value);
    return values;
}
