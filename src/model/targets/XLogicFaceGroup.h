#pragma once

#include "model/targets/Aspect.h"
#include "model/targets/BuiltInRecord.h"

class XLogicDistance;
class XLogicFace;
class XLogicScoringStyle;

// Faces that are scored in the same way, with the last choices of the archer.
class XLogicFaceGroup final : public model::BuiltInRecord {
public:
    static Ptr<XLogicFaceGroup> fetchFaceGroup(const Uuid&);
    static Ptr<XLogicFaceGroup> fetchFaceGroupIfExists(const std::optional<Uuid>&);
    static std::vector<Ptr<XLogicFaceGroup>> fetchFaceGroups();
    static std::vector<Ptr<XLogicFaceGroup>> fetch3DFaceGroups();  // those for custom 3D rounds

    const char* table() const override { return "faceGroup"; }
    std::string getDisplayString() const;
    bool canUseStyle(const Ptr<XLogicScoringStyle>&) const;  // also true for nullptr
    std::vector<Aspect> getAspectList() const;

    Ptr<XLogicDistance> getDefaultDistance() const;
    Ptr<XLogicScoringStyle> getDefaultScoringStyle() const;
    void setDefaultScoringStyle(const XLogicScoringStyle&) const;
    Uuid getDefaultFaceUUID() const;
    void setDefaultFace(const XLogicFace&) const;  // throws for a face of another group

    std::string name, langKey;
    bool hasFaceAspects = false;
    std::vector<Ptr<XLogicScoringStyle>> scoringStyles;  // in the order in which they are offered

protected:
    void columns(Columns&) override;
    void loaded() override;
};
