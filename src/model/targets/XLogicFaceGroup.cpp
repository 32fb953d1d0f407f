/*
 * Looks up face groups and remembers the archer's last face and scoring style for them. The table
 * groupDefaults ties a group to its starting distance and to the setting keys that hold the
 * choices. The methods for defaults reach it through defaultsOf(), which throws for a group
 * without a row. A choice goes into the settings and not into the group, which is why the setters
 * are const.
 */
#include "model/targets/XLogicFaceGroup.h"

#include "data/migrations/referenceRows.h"
#include "data/settings/keys.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicScoringStyle.h"

using namespace keys;

namespace {

struct Defaults {
    Uuid group;
    int distance;
    std::string_view unit;
    // nullptr means that the choice is not remembered. Groups whose row leaves out lastStyle start
    // with their first style each time.
    const Key<Uuid>*lastFace, *lastStyle = nullptr;
};

// clang-format off
constexpr Defaults groupDefaults[] = {
    {faceGroupFitaUUID,            18, "Meters", &lastFitaFaceUUID,       &lastFitaTargetScoringStyleUUID},
    {faceGroupFitaFieldUUID,       18, "Meters", &lastFitaFieldFaceUUID,  &lastFitaFieldScoringStyleUUID},
    {faceGroupNfaaFieldHunterUUID, 18, "Meters", &lastNfaaFieldFaceUUID,  &lastNfaaFieldScoringStyleUUID},
    {faceGroupNfaaIndoorUUID,      18, "Meters", &lastNfaaIndoorFaceUUID, &lastNfaaIndoorScoringStyleUUID},
    {faceGroupDAIR_UUID,           20, "Yards",  &lastDAIRFaceUUID,       &lastDAIRScoringStyleUUID},
    {faceGroup3DIBOUUID,           20, "Yards",  &last3DIBOFaceUUID,      &lastIBOScoringStyleUUID},
    {faceGroupWorcesterUUID,       18, "Meters", &lastWorcesterFaceUUID},
    {faceGroupNfaaExpertFieldUUID, 20, "Yards",  &lastNfaaExpertFieldFaceUUID},
    {faceGroupNFAS3D_UUID,         20, "Yards",  &last3DNFASFaceUUID},
    {faceGroupNFASField_UUID,      20, "Yards",  &lastFieldNFASFaceUUID},
    {faceGroup3DASAUUID,           20, "Yards",  &last3DASAFaceUUID},
    {faceGroup3DASA14UUID,         20, "Yards",  &last3DASA14FaceUUID},
    {faceGroupAnimalIfaaUUID,      20, "Yards",  &lastAnimalIfaaFaceUUID},
    {faceGroupAnimalNfaaUUID,      20, "Yards",  &lastAnimalNfaaFaceUUID},
    {faceGroupDot,                 20, "Yards",  &lastDotFaceUUID},
    {faceGroupHitOrMissUUID,       50, "Meters", nullptr},  // has no last face: always starts with its small one
};
// clang-format on

const Defaults& defaultsOf(const XLogicFaceGroup& group) {
    const Defaults* defaults = std::ranges::find(groupDefaults, group.uuid, &Defaults::group);
    if (defaults == std::end(groupDefaults)) throw Error("Unknown face type: " + group.name);
    return *defaults;
}

}  // namespace

Ptr<XLogicFaceGroup> XLogicFaceGroup::fetchFaceGroup(const Uuid& id) {
    return demand<XLogicFaceGroup>(id, "faceGroup");
}

Ptr<XLogicFaceGroup> XLogicFaceGroup::fetchFaceGroupIfExists(const std::optional<Uuid>& id) {
    return find<XLogicFaceGroup>(id);
}

std::vector<Ptr<XLogicFaceGroup>> XLogicFaceGroup::fetchFaceGroups() {
    return findAll<XLogicFaceGroup>("SELECT uuid FROM faceGroup WHERE uuid<>:placeholder ORDER BY uuid",
                                    {{"placeholder", faceGroupGenericDummyUUID}});
}

// The order is fixed here, and a group that cannot be read makes the call throw, whereas
// fetchFaceGroups() would leave it out.
std::vector<Ptr<XLogicFaceGroup>> XLogicFaceGroup::fetch3DFaceGroups() {
    return {fetchFaceGroup(faceGroup3DIBOUUID), fetchFaceGroup(faceGroup3DASAUUID),
            fetchFaceGroup(faceGroup3DASA14UUID), fetchFaceGroup(faceGroupNFAS3D_UUID)};
}

void XLogicFaceGroup::columns(Columns& column) {
    column("name", name);
    column("langKey", langKey);
    column("hasFaceAspects", hasFaceAspects);
}

void XLogicFaceGroup::loaded() {
    // The rowid of the link table gives the order of the styles, and the first serves as the
    // fallback default. Links to styles that are not stored are left out.
    scoringStyles = findAll<XLogicScoringStyle>(
        "SELECT scoringStyleUUID FROM faceGroupToScoreStyle "
        "WHERE faceGroupUUID=:group AND scoringStyleUUID IN (SELECT uuid FROM scoringStyle) ORDER BY rowid",
        {{"group", uuid}});
    // Only the placeholder group may be without styles.
    if (scoringStyles.empty() && uuid != faceGroupGenericDummyUUID)
        throw Error("There are no scoring styles available for faceGroup: " + name);
}

std::string XLogicFaceGroup::getDisplayString() const {
    return trComputed(langKey);
}

bool XLogicFaceGroup::canUseStyle(const Ptr<XLogicScoringStyle>& style) const {
    // Compares pointers, not identifiers: a copy of a style with the same uuid would not match.
    return !style || std::ranges::count(scoringStyles, style) > 0;
}

std::vector<Aspect> XLogicFaceGroup::getAspectList() const {
    using enum Aspect;
    if (!hasFaceAspects) return {};
    // The flag is tested first, so the DAIR group needs it set too.
    if (uuid == faceGroupDAIR_UUID) return {DAIR_UPPER12, DAIR_LOWER12, DAIR_BOTH12};
    return {LEFT, RIGHT, VERTOVAL, CIRCLE};
}

Ptr<XLogicDistance> XLogicFaceGroup::getDefaultDistance() const {
    const Defaults& defaults = defaultsOf(*this);
    return XLogicDistance::fetchDistance(fetchFixedDistanceUUID(defaults.distance, defaults.unit));
}

Ptr<XLogicScoringStyle> XLogicFaceGroup::getDefaultScoringStyle() const {
    // Must come before defaultsOf(), which has no row for the placeholder group and would throw.
    if (scoringStyles.empty()) return nullptr;
    const Key<Uuid>* lastStyle = defaultsOf(*this).lastStyle;
    const auto last = lastStyle ? XLogicScoringStyle::fetchScoringStyleIfExists(lastStyle->get()) : nullptr;
    // If the remembered style is unknown or does not belong to the group, the first style is used.
    // The test of last itself is needed, since canUseStyle() accepts nullptr.
    return last && canUseStyle(last) ? last : scoringStyles.front();
}

void XLogicFaceGroup::setDefaultScoringStyle(const XLogicScoringStyle& style) const {
    // With fewer than two styles there is no choice to remember. Whether the style fits the group
    // is checked not here but in getDefaultScoringStyle().
    if (scoringStyles.size() < 2) return;
    if (const Key<Uuid>* lastStyle = defaultsOf(*this).lastStyle) lastStyle->set(style.uuid);
}

Uuid XLogicFaceGroup::getDefaultFaceUUID() const {
    const Key<Uuid>* lastFace = defaultsOf(*this).lastFace;
    // The identifier is returned as stored, without looking up the face. setDefaultFace() keeps
    // faces of other groups out of the key.
    return lastFace ? lastFace->get() : faceHitOrMiss30CM_UUID;
}

void XLogicFaceGroup::setDefaultFace(const XLogicFace& face) const {
    if (face.faceGroup->uuid != uuid)
        throw Error(
            "Unable set the default Face ... face is incompatible with the given faceGroup. This is "
            "unfortunate.");
    if (const Key<Uuid>* lastFace = defaultsOf(*this).lastFace) lastFace->set(face.uuid);
}
