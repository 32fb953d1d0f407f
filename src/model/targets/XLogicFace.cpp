/*
 * Looks up the predefined faces, orders them for lists, and picks the one on which shots of
 * several faces are plotted together. Two orders matter: the position of a type in the table
 * faceTypes sets the order of the full list, and the order of the identifiers tells which face
 * shows more rings.
 */
#include "model/targets/XLogicFace.h"

#include "base/tr.h"
#include "model/targets/XLogicFaceGroup.h"

namespace {

struct FaceType {
    std::string_view type, nameKey;
    // True unless a row of the table says otherwise, so a new type without rings must give false.
    bool hasRings = true;
};

// In the order in which they are offered.
// clang-format off
constexpr FaceType faceTypes[] = {
    {"Fita Full",            "db_faceType_waFull"},
    {"Fita 6 Ring",          "db_faceType_wa6Ring"},
    {"Fita 5 Ring",          "db_faceType_wa5Ring"},
    {"Fita 3 Ring",          "db_faceType_wa3Ring"},
    {"Fita Vegas 3-Spot",    "db_faceType_waVegas3Spot"},
    {"Fita Vertical 3-Spot", "db_faceType_waVertical3Spot"},
    {"Fita 3 Ring 3-Spot",   "db_faceType_wa3Ring3Spot"},
    {"NFAA Field",           "db_faceType_nfaaField"},
    {"NFAA Expert Field",    "db_faceType_nfaaExpertField"},
    {"NFAA Hunter",          "db_faceType_nfaaHunter"},
    {"NFAA Indoor",          "db_faceType_nfaaIndoor"},
    {"NFAA Indoor 5-Spot",   "db_faceType_nfaaIndoor5Spot"},
    {"Worcester",            "db_faceType_worcester"},
    {"Fita Field",           "db_faceType_WAField"},
    {"Dot, Simple",          "db_faceType_dotSimple"},
    {"Dot, Gridded",         "db_faceType_dotGridded"},
    {"Hit or Miss",          "db_faceType_hitOrMiss"},
    {"3D ASA",               "db_faceType_3dASA",       false},
    {"3D ASA 14",            "db_faceType_3dASA14",     false},
    {"3D IBO",               "db_faceType_3dIBO",       false},
    {"3D NFAS",              "db_faceType_3dNFAS",      false},
    {"DAIR",                 "db_faceType_DAIR",        false},
    {"IFAA Animal",          "db_faceType_ifaaAnimal",  false},
    {"NFAA Animal",          "db_faceType_nfaaAnimal",  false},
    {"NFAS Field",           "db_faceType_nfasField",   false},
};
// clang-format on

const FaceType* typeOf(const XLogicFace& face) {  // the end of the table for an unknown type
    // The result is never nullptr, so callers compare it with the end of the table before they
    // read it.
    return std::ranges::find(faceTypes, face.type, &FaceType::type);
}

}  // namespace

Ptr<XLogicFace> XLogicFace::fetchFace(const Uuid& id) {
    return demand<XLogicFace>(id, "FACE");
}

Ptr<XLogicFace> XLogicFace::fetchFaceIfExists(const std::optional<Uuid>& id) {
    return find<XLogicFace>(id);
}

XLogicFace::Faces XLogicFace::fetchAllFacesSorted() {
    Faces faces = findAll<XLogicFace>("SELECT uuid FROM face ORDER BY type, cmDiameter, rowid");
    // By alphabet, the query puts DAIR before Fita 6 Ring; the sort by table position turns that
    // round. It is stable, so the faces of one type stay in order of cmDiameter. Unknown types
    // come last.
    std::ranges::stable_sort(faces, {}, [](const auto& face) { return typeOf(*face); });
    return faces;
}

XLogicFace::Faces XLogicFace::fetchFaceGroupFacesSorted(const XLogicFaceGroup& group) {
    return findAll<XLogicFace>(
        "SELECT uuid FROM face WHERE faceGroupUUID=:group ORDER BY type, cmDiameter, rowid",
        {{"group", group.uuid}});
}

XLogicFace::Faces XLogicFace::fetchFacesInEquivalencyGroup(const std::optional<std::string>& name) {
    return findAll<XLogicFace>("SELECT uuid FROM face WHERE equivalencyGroup=:name ORDER BY rowid",
                               {{"name", name}});
}

Ptr<XLogicFace> XLogicFace::fetchFirstFaceInFaceGroup(const XLogicFaceGroup& group) {
    // A group without faces gives an empty optional, which find() turns into nullptr. The first by
    // rowid need not be the first of fetchFaceGroupFacesSorted().
    return find<XLogicFace>(db().first<Uuid>(
        "SELECT uuid FROM face WHERE faceGroupUUID=:group ORDER BY rowid", {{"group", group.uuid}}));
}

// Identifiers are chosen so that faces that show more rings come first.
Ptr<XLogicFace> XLogicFace::leastRestrictiveFace(std::vector<Uuid> faces) {
    // The list is a copy, so the caller's order stays as it was. Identifiers that find() cannot
    // resolve are passed over below.
    std::ranges::sort(faces);
    for (const Uuid& id : faces)
        if (auto face = find<XLogicFace>(id)) return face;
    return nullptr;
}

Ptr<XLogicFace> XLogicFace::faceForPlotByArrow(const std::vector<Uuid>& faces) {
    const auto face = leastRestrictiveFace(faces);
    if (!face || faces.size() == 1 || face->spotCount == 1) return face;
    // A single face was returned as it is, even with several spots. For several faces, this takes
    // the smallest identifier of the whole equivalency group, which need not be one of those
    // passed in.
    return std::ranges::min(fetchFacesInEquivalencyGroup(face->equivalencyGroup), {}, &XLogicFace::uuid);
}

void XLogicFace::columns(Columns& column) {
    column("type", type);
    column("printname", printname);
    column("langKey", langKey);
    column("size", size);
    column("units", units);
    column("cmDiameter", cmDiameter);
    column("faceGroupScaleFactor", faceGroupScaleFactor);
    column("spotCount", spotCount);
    column("equivalencyGroup", equivalencyGroup);
    column("faceGroupUUID", faceGroupUUID_);
}

void XLogicFace::loaded() {
    // Throws if the group cannot be read, so a loaded face has one, and setDefaultFace() can use
    // it without a test.
    faceGroup = XLogicFaceGroup::fetchFaceGroup(faceGroupUUID_);
}

std::string XLogicFace::getDisplayString() const {
    return trComputed(langKey);
}

std::string XLogicFace::fetchFaceTypeNameString() const {
    const FaceType* known = typeOf(*this);
    if (known == std::end(faceTypes)) throw Error("Unknown face type: " + type);
    return tr(known->nameKey);
}

bool XLogicFace::hasRings() const {
    const FaceType* known = typeOf(*this);
    // An unknown type counts as having no rings, whereas fetchFaceTypeNameString() throws for it.
    return known != std::end(faceTypes) && known->hasRings;
}
