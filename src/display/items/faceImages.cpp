/*
 * Finds the picture of a target face in one constant table and wraps it in an image item. The
 * overloads for sets work out which face counts and pass it to the overload for a face, while a
 * face group is looked up by its uuid. Without a face or a matching row, callers get an empty item
 * instead of a null pointer. The table is also read backwards, from a file path to a face type.
 */
#include "display/items/faceImages.h"

#include "base/log.h"
#include "data/constants/databaseConstants.h"
#include "display/items/XDisplayItemImageRect.h"
#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/scoring/XLogicSet.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"

using namespace databaseConstants;

namespace {

// The type must match that of the face letter for letter, and the name is the stem of the file. A
// row without a group cannot be found through a face group.
struct FacePicture {
    std::string_view type, name;
    std::optional<Uuid> group{};  // the face group that it stands for
};
// clang-format off
constexpr FacePicture pictures[] = {
    {"Fita Full",            "fitaFull",            faceGroupFitaUUID},
    {"Fita 6 Ring",          "fita6Ring"},
    {"Fita 5 Ring",          "fita5Ring"},
    {"Fita 3 Ring",          "fita3Ring"},
    {"Fita Vegas 3-Spot",    "fita5Ring3Spot"},
    {"Fita Vertical 3-Spot", "fita5RingVertical3Spot"},
    {"Fita 3 Ring 3-Spot",   "fita3Ring3Spot"},
    {"NFAA Field",           "nfaaField",           faceGroupNfaaFieldHunterUUID},
    {"NFAA Expert Field",    "nfaaExpertField",     faceGroupNfaaExpertFieldUUID},
    {"NFAA Hunter",          "nfaaHunter"},
    {"NFAA Indoor",          "nfaaIndoor",          faceGroupNfaaIndoorUUID},
    {"NFAA Indoor 5-Spot",   "nfaaIndoor5Spot"},
    {"Worcester",            "worcester",           faceGroupWorcesterUUID},
    {"Fita Field",           "fitaField",           faceGroupFitaFieldUUID},
    {"Dot, Simple",          "simpleDot"},
    {"Dot, Gridded",         "gridDot",             faceGroupDot},
    {"Hit or Miss",          "hitOrMiss",           faceGroupHitOrMissUUID},
    {"3D ASA",               "3dAsa",               faceGroup3DASAUUID},
    {"3D ASA 14",            "3dAsa14",             faceGroup3DASA14UUID},
    {"3D IBO",               "3dIbo",               faceGroup3DIBOUUID},
    {"3D NFAS",              "3dNfas",              faceGroupNFAS3D_UUID},
    {"DAIR",                 "3dDair",              faceGroupDAIR_UUID},
    {"IFAA Animal",          "animalVitalsAndBody", faceGroupAnimalIfaaUUID},
    {"NFAA Animal",          "animalNfaa",          faceGroupAnimalNfaaUUID},
    {"NFAS Field",           "animalNfas",          faceGroupNFASField_UUID},
};
// clang-format on

std::string pathOf(const FacePicture& picture, std::string_view ending = ".png") {
    // The row of "Fita Full" gives faces/fitaFull.png, or faces/fitaFullIcon.png with the other
    // ending.
    return "faces/" + std::string(picture.name) + std::string(ending);
}

Ptr<XDisplayItemAnchorable> emptyImage() {
    return std::make_shared<XDisplayItemAnchorable>();
}

Ptr<XDisplayItemAnchorable> imageOf(const FacePicture* picture, const std::string& wanted, double size) {
    // A search without a match gives the end of the table, which must not be dereferenced.
    if (picture == std::end(pictures)) {
        logOnce("Unknown face type: " + wanted);
        return emptyImage();
    }
    return std::make_shared<XDisplayItemImageRect>(
        XDisplayItemImageRect::Options{.imagePath = pathOf(*picture), .width = size, .height = size});
}

}  // namespace

Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicFace& face, double size) {
    return imageOf(std::ranges::find(pictures, face.type, &FacePicture::type), face.type, size);
}

Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicFaceGroup& group, double size) {
    return imageOf(std::ranges::find(pictures, group.uuid, &FacePicture::group), group.name, size);
}

Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicRoundSet& set, double size) {
    Ptr<XLogicFace> face = set.face();
    // Only a set without a face of its own asks its first station. The check for an empty list
    // comes first because front() needs an element.
    if (!face && !set.roundEnds.empty()) face = set.roundEnds.front()->getFace();
    return face ? fetchFaceImage(*face, size) : emptyImage();
}

Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicSet& set, double size) {
    // The set's own face wins over that of its round set, which may in turn fall back on its first
    // station.
    if (const Ptr<XLogicFace> face = set.getFace()) return fetchFaceImage(*face, size);
    return set.roundSet ? fetchFaceImage(*set.roundSet, size) : emptyImage();
}

std::optional<std::string_view> faceTypeOfPicture(std::string_view path) {
    // The type that is returned views a string literal, so it stays valid after the path is gone.
    for (const FacePicture& picture : pictures)
        if (path == pathOf(picture) || path == pathOf(picture, "Icon.png")) return picture.type;
    return {};
}
