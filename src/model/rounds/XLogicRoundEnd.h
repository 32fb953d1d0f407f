#pragma once

#include "model/rounds/XLogicRoundArrow.h"

class XLogicAnimal;
class XLogicFace;
class XLogicRoundSet;

// A station of a field or 3D course, or an end of a match: it has its own face, distance or arrow count.
class XLogicRoundEnd final : public XLogicSyncable {
public:
    static Ptr<XLogicRoundEnd> fetchRoundEndIfExists(const std::optional<Uuid>&);  // its set lives as long

    const char* table() const override { return "roundEnd"; }
    std::optional<std::string> shownName() const;  // in the archer's language; none: it has only a number
    std::string arrowDescription() const;          // in one line
    std::string getDescription() const;            // what the archer should find at the stake
    int fetchTotalArrows() const;

    Ptr<XLogicFace> getFace() const;       // its own, else its set's
    Ptr<XLogicDistance> distance() const;  // nullptr: its round arrows have theirs
    Ptr<XLogicAnimal> animal() const;

    void save() override;  // throws for a stored one that is not the user's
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
