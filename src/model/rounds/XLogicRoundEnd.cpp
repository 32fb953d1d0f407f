/*
 * Handles a single end or station of a round set: its names and descriptions, its number of
 * arrows, and its face, distance and animal. Whatever the end leaves open, such as the face or the
 * arrows per end, is taken from its set through a weak pointer. That works only while someone
 * keeps the set alive, which is why fetching an end goes through the set.
 */
#include "model/rounds/XLogicRoundEnd.h"

#include "base/text/shownNumber.h"
#include "base/text/utilsString.h"
#include "model/builtInName.h"
#include "model/inside/ownership.h"
#include "model/rounds/XLogicRoundArrow.h"
#include "model/rounds/XLogicRoundSet.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"

// Finds the id of the set first, fetches that set with its ends and picks the end from it, so that
// the end has its arrows and its link to the set.
Ptr<XLogicRoundEnd> XLogicRoundEnd::fetchRoundEndIfExists(const std::optional<Uuid>& id) {
    const auto set = XLogicRoundSet::fetchRoundSetIfExists(
        db().first<Uuid>("SELECT roundSetUUID FROM roundEnd WHERE uuid=:uuid", {{"uuid", id}}));
    if (!set) return nullptr;
    const auto end = std::ranges::find(set->roundEnds, id, &XLogicRoundEnd::uuid);
    // The returned pointer points to the end but shares ownership of the set; otherwise the set
    // could vanish and `roundSet` would expire.
    return end == set->roundEnds.end() ? nullptr : Ptr<XLogicRoundEnd>(set, end->get());
}

void XLogicRoundEnd::columns(Columns& column) {
    column("roundSetUUID", roundSetUUID, Once);
    column("shotsPerEnd", shotsPerEnd, Once);
    column("secondsPerEnd", secondsPerEnd, Once);
    column("sequenceTypeEnum", sequenceTypeEnum, Once);
    column("name", name);
    column("faceUUID", faceUUID);
    column("distanceUUID", distanceUUID);
    column("animalUUID", animalUUID);
    column("stationNumber", stationNumber);
}

// The stored name of a 3D target is in the language of the archer who chose it.
std::optional<std::string> XLogicRoundEnd::shownName() const {
    // The animal's own name wins over the stored one, so the text follows the language of this
    // device.
    if (const auto target = animal()) return target->getDisplayString();
    return name ? std::optional(translatedName(*name)) : std::nullopt;
}

std::string XLogicRoundEnd::arrowDescription() const {
    return shownCount(fetchTotalArrows(), tr("arrow"), tr("arrows")) +
           " :: " + (distanceUUID ? displayStringOf(distance()) : tr("variableDistances") + ".");
}

std::string XLogicRoundEnd::getDescription() const {
    std::string text = shownName().value_or(tr("endstring")) + "\n\n";
    text += tr("labelAndValue", tr("face"), displayStringOf(getFace())) + "\n";
    text += "\n - " + tr("labelAndValue", tr("sequence"), getDisplayString(sequenceTypeEnum));
    // With one distance for the whole end, the total and the distance suffice; otherwise each
    // group of arrows gets a line with its own distance.
    if (distanceUUID) {
        text += "\n - " + tr("labelAndValue", utilsString::capitalized(tr("arrows")), fetchTotalArrows());
        text += "\n - " + tr("labelAndValue", tr("distance"), displayStringOf(distance()));
    } else {
        for (const auto& arrows : roundArrows) text += "\n - " + arrows->getDisplayString();
    }
    return text;
}

int XLogicRoundEnd::fetchTotalArrows() const {
    // Without separate groups of arrows the end's own shotsPerEnd counts, then that of the set,
    // then 0. With groups they alone decide: 2 arrows from one stake and 1 from another give 3,
    // whatever shotsPerEnd says.
    if (roundArrows.empty()) {
        const auto set = roundSet.lock();
        return shotsPerEnd.value_or(set ? set->shotsPerEnd.value_or(0) : 0);
    }
    int total = 0;
    for (const auto& arrows : roundArrows) total += arrows->shotCount;
    return total;
}

Ptr<XLogicFace> XLogicRoundEnd::getFace() const {
    const auto set = roundSet.lock();
    return faceUUID || !set ? XLogicFace::fetchFaceIfExists(faceUUID) : set->face();
}

Ptr<XLogicDistance> XLogicRoundEnd::distance() const {
    return XLogicDistance::fetchDistanceIfExists(distanceUUID);
}

Ptr<XLogicAnimal> XLogicRoundEnd::animal() const {
    return XLogicAnimal::fetchAnimalIfExists(animalUUID);
}

void XLogicRoundEnd::save() {
    // Comes first, so that nothing is written when it throws.
    demandOwn(*this);
    XLogicSyncable::save();
}

void XLogicRoundEnd::erase() {
    // The arrows and the end go together: the commit is reached only after each of them is erased.
    Transaction transaction;
    for (const auto& arrows : roundArrows) arrows->erase();
    XLogicSyncable::erase();
    transaction.commit();
}
