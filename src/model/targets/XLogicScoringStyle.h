#pragma once

#include "model/targets/BuiltInRecord.h"

class XLogicFace;
class XLogicRoundType;

// Which values an arrow can score, and what the score card offers.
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

    // The label of an arrow on a face: "X", "9", "M", or empty without a score.
    std::string fetchArrowScoreString(std::optional<int> score, double ringUnitDistanceToCenter,
                                      double radiusInRingUnits, bool useInsideOut) const;

    // The columns of the score card: "-", "M", the values that the face has, upwards, and perhaps "X".
    std::vector<std::string> possibleValuesArray(const XLogicRoundType&, const XLogicFace&) const;
    std::optional<int> labelToScore(std::string_view label) const;
    // From 1. A value that the face does not offer stands under "-".
    int scoreToPossibleValueIndex(std::string_view scoreString, std::optional<int> score,
                                  const XLogicRoundType&, const XLogicFace&) const;
    // Where an arrow that was entered on the card is taken to lie: in ring widths from the centre.
    std::optional<double> scoreToDistance(std::optional<int> score, std::string_view label) const;

    std::vector<int> possibleValuesNumbersArray(const XLogicRoundType&) const;  // 0 and all values, upwards

    std::string name, langKey;
    bool canInsideOut = false;

protected:
    void columns(Columns&) override;
};
