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

// What the archer has entered so far to make a custom round type. Nothing is stored until the end.
struct RoundDraft {
    Ptr<XLogicFaceGroup> faceGroup() const;
    Ptr<XLogicScoringStyle> scoringStyle() const;
    void useFaceGroup(const XLogicFaceGroup&);  // and its usual scoring style

    bool operator==(const RoundDraft&) const = default;

    Ptr<XLogicRoundType> newRoundType(const Uuid& category) const;  // without sets, and not saved yet

    RoundName name;
    bool isNameProposed = true;  // by the app; false: the archer has confirmed it
    Uuid faceGroupUUID, scoringStyleUUID;
};

}  // namespace rounds
