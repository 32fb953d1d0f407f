#pragma once

#include "data/XLogicSyncable.h"

class XLogicDistance;
class XLogicFace;
class XLogicRoundEnd;
class XLogicScoringStyle;

// A part of a round type. Without `roundEnds` it has `endsInSet` equal ends at one distance and face. With
// them, each is shot once; if `endsInSet` is also given, the archer chooses one of them for each end.
class XLogicRoundSet final : public XLogicSyncable {
public:
    static Ptr<XLogicRoundSet> fetchRoundSetIfExists(const std::optional<Uuid>&);  // that of its round type

    const char* table() const override { return "roundSet"; }
    std::string getDisplayString(std::optional<int> withShotsPerEnd = {},
                                 const Ptr<XLogicFace>& withFace = {}) const;
    std::string getShotsPerEndString() const;
    int fetchTotalArrows() const;
    int getMaxSetScore(const XLogicScoringStyle&) const;

    // nullptr: the `roundEnds` have their own, or it is unknown on this device.
    Ptr<XLogicFace> face() const;
    Ptr<XLogicDistance> distance() const;

    void assertNewRoundEnd(Ptr<XLogicRoundEnd>);
    void save() override;  // only once; also saves the `roundEnds`
    void erase() override;

    Uuid roundTypeUUID;
    int setInRound = 0;
    std::optional<std::string> name, langKey;
    std::optional<Uuid> faceUUID, distanceUUID;
    std::optional<int> shotsPerEnd, secondsPerEnd;
    std::optional<int> endsInSet;  // 0: as many as the archer likes
    std::vector<Ptr<XLogicRoundEnd>> roundEnds;

protected:
    void columns(Columns&) override;
    void loaded() override;
};
