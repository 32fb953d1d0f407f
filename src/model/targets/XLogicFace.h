#pragma once

#include "model/targets/BuiltInRecord.h"

class XLogicFaceGroup;

// One printed target face, such as the 40 cm three-spot.
class XLogicFace final : public model::BuiltInRecord {
public:
    using Faces = std::vector<Ptr<XLogicFace>>;

    static Ptr<XLogicFace> fetchFace(const Uuid&);
    static Ptr<XLogicFace> fetchFaceIfExists(const std::optional<Uuid>&);
    static Faces fetchAllFacesSorted();  // type by type, the commonest first; each from small to large
    static Faces fetchFaceGroupFacesSorted(const XLogicFaceGroup&);
    static Faces fetchFacesInEquivalencyGroup(const std::optional<std::string>& name);
    static Ptr<XLogicFace> fetchFirstFaceInFaceGroup(const XLogicFaceGroup&);

    // On which to plot the shots of several faces: the one that shows most; for a plot by arrow, with one
    // spot if the faces differ. nullptr: none of them is known.
    static Ptr<XLogicFace> leastRestrictiveFace(std::vector<Uuid>);
    static Ptr<XLogicFace> faceForPlotByArrow(const std::vector<Uuid>&);

    const char* table() const override { return "face"; }
    std::string getDisplayString() const;
    std::string fetchFaceTypeNameString() const;

    std::string type;  // "Fita 6 Ring": tells how it is drawn and scored
    std::string printname, langKey;
    double size = 0;    // its diameter in its own `units`
    std::string units;  // "cm", "in"
    double cmDiameter = 0;
    double faceGroupScaleFactor = 1;  // the share that it shows of the full face
    int spotCount = 1;
    std::optional<std::string> equivalencyGroup;  // a full face and those that show a part of it
    Ptr<XLogicFaceGroup> faceGroup;

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    Uuid faceGroupUUID_;
};
