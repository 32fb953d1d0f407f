#pragma once

#include "base/Uuid.h"
#include "base/basics.h"

class XLogicFaceGroup;
class XLogicRoundType;
class XLogicScoringStyle;

namespace rounds {

struct RoundName {
    std::string name, description{};
    bool operator==(const RoundName&) const = default;
};

// What a wizard has asked so far about a round type of the archer's own. Nothing of it is stored before the
// archer finishes.
struct RoundDraft {
    Ptr<XLogicFaceGroup> faceGroup() const;
    Ptr<XLogicScoringStyle> scoringStyle() const;
    void useFaceGroup(const XLogicFaceGroup&);  // and its usual scoring style

    bool operator==(const RoundDraft&) const = default;

    Ptr<XLogicRoundType> newRoundType(const Uuid& category) const;  // without sets, and not saved yet

    RoundName name;
    bool isNameProposed = true;  // by the app; false: the archer has seen to it
    Uuid faceGroupUUID, scoringStyleUUID;
};

}  // namespace rounds
