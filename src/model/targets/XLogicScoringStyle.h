#pragma once

#include "model/targets/BuiltInRecord.h"

class XLogicFace;
class XLogicRoundType;

// The values that an arrow can score, and that the score card offers.
class XLogicScoringStyle final : public model::BuiltInRecord {
public:
    static Ptr<XLogicScoringStyle> fetchScoringStyle(const Uuid&);
    static Ptr<XLogicScoringStyle> fetchScoringStyleIfExists(const std::optional<Uuid>&);

    const char* table() const override { return "scoringStyle"; }
    std::string getDisplayString() const;
    std::string getDescriptionString() const;

    int fetchMaxPerArrow() const;
    bool fetchCanScoreX() const;
    int convertXToScore() const;  // throws in a style without X

    // The label of an arrow that hit a face: "X", "9", "M"; empty without a score.
    std::string fetchArrowScoreString(std::optional<int> score, double ringUnitDistanceToCenter,
                                      double radiusInRingUnits, bool useInsideOut) const;

    // The columns of the score card: "-", "M", the values of the face in increasing order, and "X" if it
    // counts.
    std::vector<std::string> possibleValuesArray(const XLogicRoundType&, const XLogicFace&) const;
    std::optional<int> labelToScore(std::string_view label) const;
    // The column of a value, from 1. A value that the face does not have is in that of "-".
    int scoreToPossibleValueIndex(std::string_view scoreString, std::optional<int> score,
                                  const XLogicRoundType&, const XLogicFace&) const;
    // The distance from the centre, in ring widths, that is assumed for an arrow from the score card.
    std::optional<double> scoreToDistance(std::optional<int> score, std::string_view label) const;
    static double nominalDistance(const Uuid& style, int score);  // the same, for a value without X

    std::vector<int> possibleValuesNumbersArray(const XLogicRoundType&) const;  // 0 and all values, upwards

    std::string name, langKey;
    bool canInsideOut = false;

protected:
    void columns(Columns&) override;
};
