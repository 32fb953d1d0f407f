// An end as a station of a 3D course.

#include "model/rounds/XLogicRoundEnd.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/inside/analysisRows.h"
#include "model/scoring/shots/XLogicShot.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicDistance.h"
#include "model/targets/XLogicFace.h"

bool XLogicEnd::is3DStation() const {
    return roundEnd && set()->round()->roundType->is3DRound();
}

bool XLogicEnd::canSetAnimal() const {
    return is3DStation() && !isLocked() && !roundEnd->isLocked();
}

bool XLogicEnd::lacksAnimal() const {
    // False also where the archer could not set an animal, so it can serve as a prompt.
    return canSetAnimal() && !roundEnd->animalUUID;
}

// Writes to the station of the course as well as to this end, so it needs a roundEnd;
// canSetAnimal() tells beforehand whether there is one that may be changed.
void XLogicEnd::setAnimal(const XLogicAnimal& animal, const Ptr<XLogicDistance>& distance) {
    demandUnlocked();
    // Arrows that are placed lie by the aspect in which they were shot.
    const bool keepsAspect =
        faceAspect && shotsTakenCount() > 0 && std::ranges::count(animal.faceAspects, *faceAspect) > 0;

    Transaction transaction;
    roundEnd->name = animal.getDisplayString();
    roundEnd->animalUUID = animal.uuid;
    roundEnd->faceUUID = animal.face->uuid;
    // Without a distance the station keeps the one it has.
    if (distance) roundEnd->distanceUUID = distance->uuid;
    roundEnd->save();
    // An end without arrows, or with an aspect that the new animal lacks, takes the animal's first
    // aspect.
    if (!keepsAspect) faceAspect = animal.faceAspects.front();
    save();
    // The rows of scored arrows are written anew, after station and end have their new values.
    for (const XLogicShot& shot : each<XLogicShot>()) {
        if (!shot.score) continue;
        analysisRows::erase(shot);
        analysisRows::updateAnalysisEntry(shot);
    }
    transaction.commit();
}
