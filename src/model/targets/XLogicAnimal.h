#pragma once

#include "model/targets/Aspect.h"
#include "model/targets/BuiltInRecord.h"

class XLogicFace;
class XLogicFaceGroup;

// A 3D target with the scoring zones of one face.
class XLogicAnimal final : public model::BuiltInRecord {
public:
    using Animals = std::vector<Ptr<XLogicAnimal>>;

    static Ptr<XLogicAnimal> fetchAnimal(const Uuid&);
    static Ptr<XLogicAnimal> fetchAnimalIfExists(const std::optional<Uuid>&);
    static Animals fetchAllAnimalsForManufacturer(std::string_view manufacturer);
    static Animals fetchAllAnimalsForFaceGroupGivenManufacturer(const XLogicFaceGroup&,
                                                                std::string_view manufacturer);

    const char* table() const override { return "animal"; }
    std::string getDisplayString() const;
    std::string getDisplayDescription() const;

    // Paths within the documents. The files exist only if the pack of pictures was downloaded.
    std::string getImagePath() const;
    std::string getIconPath() const;
    std::string getScoreOverlayPath() const;
    std::string getLogoOverlayPath() const;
    bool hasLogoOverlay() const { return manufacturer == "Delta"; }

    std::string langKey, manufacturer, imageName, scoreOverlay;
    Ptr<XLogicFace> face;
    std::vector<Aspect> faceAspects;  // an end begins with the first

protected:
    void columns(Columns&) override;
    void loaded() override;

private:
    std::string inFolder(const std::string& file) const;

    Uuid faceUUID_;
    std::string aspectList_;
};
