#pragma once

#include "data/XLogicSyncable.h"
#include "data/enums.h"
#include "model/rounds/XLogicRoundCategory.h"

class XLogicFaceGroup;
class XLogicRoundSet;
class XLogicScoringStyle;

// A kind of round that an archer can shoot, such as "FITA 18 Meter": built in, or custom, made by a user. It
// consists of round sets, which may have round ends, which may have round arrows.
class XLogicRoundType final : public XLogicSyncable {
public:
    static Ptr<XLogicRoundType> fetchRoundType(const Uuid&);
    static Ptr<XLogicRoundType> fetchRoundTypeIfExists(const std::optional<Uuid>&);
    static Ptr<XLogicRoundType> findRoundTypeGivenName(std::string_view);  // in any letter case, or nullptr
    // Most used first.
    static std::vector<Ptr<XLogicRoundType>> fetchRoundTypesGivenCategories(const std::vector<Uuid>&);

    // Someone else's, read-only. nullptr: this device cannot show it; the system log has a line.
    static Ptr<XLogicRoundType> populateFauxItem(const Json& serverRecord);

    const char* table() const override { return "roundType"; }
    std::string getDisplayString() const;
    std::string getDescriptionString() const;
    Ptr<XLogicFaceGroup> faceGroup() const;  // nullptr for the practice session
    Ptr<XLogicScoringStyle> defaultScoringStyle() const;
    int getMaxRoundScore(const XLogicScoringStyle&) const;

    bool isPracticeSession() const;
    bool isTargetRound() const { return is(Kind::Target); }
    bool isCustomTargetRound() const { return is(Kind::CustomTarget); }
    bool isFieldRound() const { return is(Kind::Field); }
    bool isNfaaRound() const { return is(Kind::Nfaa); }
    bool isNfaaAnimalRound() const { return is(Kind::NfaaAnimal); }
    bool isFitaFieldRound() const { return is(Kind::WaField); }
    bool isNFASFieldRound() const { return is(Kind::NfasField); }
    bool is3DRound() const { return is(Kind::ThreeD); }
    bool isTeamRound() const { return is(Kind::Team); }
    bool canUseTimer() const { return isTargetRound(); }
    bool usesAnimalQuiver() const;  // up to three arrows are shot, and the first hit scores

    bool isWAMatchPlay() const { return is(Kind::MatchPlay); }
    bool isWARecurveMatch() const;     // by set points
    bool isWACompoundMatch() const;    // by the total
    int tieBreakingEndNumber() const;  // throws if it is no match

    // To make a custom one, `create` it, add sets, and call `saveAsNewRoundType`. Later, `save` stores only
    // its texts.
    void assertNewRoundSet(Ptr<XLogicRoundSet> set) { roundSets.push_back(std::move(set)); }
    void saveAsNewRoundType();
    void save() override;
    void incrementUseCount();
    bool deleteUnlessUsed();  // false: a round or favourite uses it; the archer is told

    std::string name, description;
    std::optional<std::string> langKey;  // only of built-in ones
    Uuid roundCategoryUUID, faceGroupUUID;
    std::optional<Uuid> defaultScoringStyleUUID;
    XEnumMatchType matchTypeEnum = XEnumMatchType::VOID;
    int useCount = 0;
    std::vector<Ptr<XLogicRoundSet>> roundSets;

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    using Kind = XLogicRoundCategory::Kind;

    bool is(Kind kind) const { return XLogicRoundCategory::isOfKind(roundCategoryUUID, kind); }
    void erase() override;
};
