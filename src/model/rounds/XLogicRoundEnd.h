#pragma once

#include "data/XLogicSyncable.h"
#include "data/enums.h"

class XLogicAnimal;
class XLogicDistance;
class XLogicFace;
class XLogicRoundArrow;
class XLogicRoundSet;

// A station of a field or 3D course, or an end of a match, if it has its own face, distance or number of
// arrows.
class XLogicRoundEnd final : public XLogicSyncable {
public:
    static Ptr<XLogicRoundEnd> fetchRoundEndIfExists(const std::optional<Uuid>&);  // also keeps its set alive

    const char* table() const override { return "roundEnd"; }
    std::optional<std::string> shownName() const;  // translated; none: it has only a number
    std::string arrowDescription() const;          // number of arrows and distance
    std::string getDescription() const;            // several lines: face, sequence, arrows and distances
    int fetchTotalArrows() const;

    Ptr<XLogicFace> getFace() const;       // its own, otherwise that of its set
    Ptr<XLogicDistance> distance() const;  // nullptr: each of its `roundArrows` has one
    Ptr<XLogicAnimal> animal() const;

    void save() override;  // throws for built-in ones and those of others
    void erase() override;

    Uuid roundSetUUID;
    std::weak_ptr<const XLogicRoundSet> roundSet;
    std::optional<std::string> name;
    std::optional<Uuid> faceUUID, distanceUUID, animalUUID;
    std::optional<int> shotsPerEnd, secondsPerEnd, stationNumber;
    XEnumSequenceType sequenceTypeEnum = XEnumSequenceType::FIXED;
    std::vector<Ptr<XLogicRoundArrow>> roundArrows;

protected:
    void columns(Columns&) override;
};
