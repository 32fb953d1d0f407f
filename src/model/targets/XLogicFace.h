#pragma once

#include "model/targets/BuiltInRecord.h"

class XLogicFaceGroup;

// One printed target face, such as the 40 cm three-spot.
class XLogicFace final : public model::BuiltInRecord {
public:
    using Faces = std::vector<Ptr<XLogicFace>>;

    static Ptr<XLogicFace> fetchFace(const Uuid&);
    static Ptr<XLogicFace> fetchFaceIfExists(const std::optional<Uuid>&);
    static Faces fetchAllFacesSorted();  // by type, the commonest first, then by size
    static Faces fetchFaceGroupFacesSorted(const XLogicFaceGroup&);
    static Faces fetchFacesInEquivalencyGroup(const std::optional<std::string>& name);
    static Ptr<XLogicFace> fetchFirstFaceInFaceGroup(const XLogicFaceGroup&);

    // The face on which the shots of several faces are plotted together: the one that shows most rings. For a
    // plot by arrow it has only one spot if the faces differ. nullptr: all are unknown.
    static Ptr<XLogicFace> leastRestrictiveFace(std::vector<Uuid>);
    static Ptr<XLogicFace> faceForPlotByArrow(const std::vector<Uuid>&);

    const char* table() const override { return "face"; }
    std::string getDisplayString() const;
    std::string fetchFaceTypeNameString() const;
    bool hasRings() const;  // a value says how far from its centre an arrow lies; false: an animal, or 3D

    std::string type;  // "Fita 6 Ring"; decides how it is drawn and scored
    std::string printname, langKey;
    double size = 0;    // its diameter in `units`
    std::string units;  // "cm", "in"
    double cmDiameter = 0;
    double faceGroupScaleFactor = 1;  // the part of the full face that it shows
    int spotCount = 1;
    std::optional<std::string> equivalencyGroup;  // a full face and those that show a part of it
    Ptr<XLogicFaceGroup> faceGroup;

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    Uuid faceGroupUUID_;
};
