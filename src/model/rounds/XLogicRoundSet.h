#pragma once

#include "model/rounds/XLogicRoundEnd.h"

class XLogicScoringStyle;

// One block of a round type. Plain: so many ends at one distance and face. With round ends: each of them is
// shot once, or, if `endsInSet` is given too, the archer picks one of them for each end.
class XLogicRoundSet final : public XLogicSyncable {
public:
    static Ptr<XLogicRoundSet> fetchRoundSetIfExists(const std::optional<Uuid>&);  // as its round type has it

    const char* table() const override { return "roundSet"; }
    std::string getDisplayString(std::optional<int> withShotsPerEnd = {},
                                 const Ptr<XLogicFace>& withFace = {}) const;
    std::string getShotsPerEndString() const;
    int fetchTotalArrows() const;
    int getMaxSetScore(const XLogicScoringStyle&) const;

    // nullptr where its round ends have their own, and for one that this device does not know.
    Ptr<XLogicFace> face() const;
    Ptr<XLogicDistance> distance() const;

    void assertNewRoundEnd(Ptr<XLogicRoundEnd>);
    void save() override;  // once, with its round ends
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
