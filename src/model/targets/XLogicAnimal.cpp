/*
 * Reads the predefined 3D animals and builds their texts and picture paths. Loading an animal also
 * fetches its face, so an animal whose face cannot be read counts as missing itself: lists leave
 * it out, and fetchAnimal() throws.
 */
#include "model/targets/XLogicAnimal.h"

#include <nlohmann/json.hpp>

#include "base/edition.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

Ptr<XLogicAnimal> XLogicAnimal::fetchAnimal(const Uuid& id) {
    return demand<XLogicAnimal>(id, "animal");
}

Ptr<XLogicAnimal> XLogicAnimal::fetchAnimalIfExists(const std::optional<Uuid>& id) {
    return find<XLogicAnimal>(id);
}

XLogicAnimal::Animals XLogicAnimal::fetchAllAnimalsForManufacturer(std::string_view manufacturer) {
    return findAll<XLogicAnimal>("SELECT uuid FROM animal WHERE manufacturer=:maker ORDER BY langKey, rowid",
                                 {{"maker", manufacturer}});
}

XLogicAnimal::Animals XLogicAnimal::fetchAllAnimalsForFaceGroupGivenManufacturer(
    const XLogicFaceGroup& group, std::string_view manufacturer) {
    Animals animals = fetchAllAnimalsForManufacturer(manufacturer);
    // Both pointers are set in a loaded animal, since fetchFace() and fetchFaceGroup() throw
    // instead of giving nullptr.
    std::erase_if(animals, [&](const auto& animal) { return animal->face->faceGroup->uuid != group.uuid; });
    return animals;
}

void XLogicAnimal::columns(Columns& column) {
    column("langKey", langKey);
    column("manufacturer", manufacturer);
    column("imageName", imageName);
    column("scoreOverlay", scoreOverlay);
    column("faceUUID", faceUUID_);
    column("faceAspects", aspectList_);
}

void XLogicAnimal::loaded() {
    face = XLogicFace::fetchFace(faceUUID_);
    // The column holds a JSON list of words, whose order is kept because the first has a meaning
    // of its own. The words are appended, so this must run only once for an object.
    for (const Json& word : SqlValue(aspectList_).as<Json>())
        faceAspects.push_back(SqlValue::ofMember(word).as<Aspect>());
}

std::string XLogicAnimal::getDisplayString() const {
    return trComputed(langKey + "_name");
}

std::string XLogicAnimal::getDisplayDescription() const {
    return trComputed(langKey + "_desc");
}

std::string XLogicAnimal::getImagePath() const {
    return inFolder(imageName + ".jpg");
}

std::string XLogicAnimal::getIconPath() const {
    return inFolder(imageName + "_icon.jpg");
}

std::string XLogicAnimal::getScoreOverlayPath() const {
    // For manufacturer M, overlay asa and image bear, this is M/asa/bear.png below
    // animalsDirectory.
    return inFolder(scoreOverlay + "/" + imageName + ".png");
}

std::string XLogicAnimal::getLogoOverlayPath() const {
    return inFolder("logoOverlay.png");
}

std::string XLogicAnimal::inFolder(const std::string& file) const {
    return std::string(animalsDirectory) + "/" + manufacturer + "/" + file;
}
