/*
 * Makes plotted shots without a screen. shotAt() turns a place in rings into the distance and
 * angle that a PlottedShot keeps, and Volley draws such places from a normal distribution around
 * its aim. Each call of shots() starts the generator from the seed again, so the same settings
 * repeat the same shots.
 */
#pragma once

#include <cmath>
#include <numbers>
#include <random>

#include "base/Error.h"
#include "model/scoring/shots/PlottedShot.h"
#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "platform/geometry.h"

// A shot at a place on a face, in rings from the centre of its spot.
inline PlottedShot shotAt(const XLogicFace& face, ui::Point rings, std::optional<int> spot = {}) {
    PlottedShot shot;
    // {3, 4} gives distance 5 and an angle of about 53.13 degrees; angles lie between -180 and
    // 180.
    shot.distance = std::hypot(rings.x, rings.y);
    shot.angle = std::atan2(rings.y, rings.x) * 180 / std::numbers::pi;
    shot.scoringSpot = spot;
    shot.endOfSet = 1;
    shot.shaftDiameter = .55;
    shot.faceUUID = face.uuid;
    shot.faceCmDiameter = face.cmDiameter;
    shot.faceGroupScaleFactor = face.faceGroupScaleFactor;
    return shot;
}

// Shots that scatter as an archer's do, the same each time. Spots and aspects take turns.
struct Volley {
    Uuid face;
    int count = 6;
    ui::Point aim{};
    double scatter = 1;  // standard deviation, in rings
    int perEnd = 6, ends = 12;
    unsigned seed = 1;

    static Uuid faceOf(std::string_view type, double cmDiameter) {
        for (const auto& face : XLogicFace::fetchAllFacesSorted())
            if (face->type == type && face->cmDiameter == cmDiameter) return face->uuid;
        // The diameter is compared exactly, so a near value ends here too.
        throw Error("No such face: " + std::string(type));
    }

    std::vector<PlottedShot> shots() const {
        const auto record = XLogicFace::fetchFace(face);
        const std::vector<Aspect> aspects = record->faceGroup->getAspectList();
        std::mt19937 random(seed);
        std::normal_distribution<double> error(0, scatter);
        std::vector<PlottedShot> all;
        for (int i = 0; i < count; ++i) {
            PlottedShot& shot =
                all.emplace_back(shotAt(*record, {aim.x + error(random), aim.y + error(random)}));
            // With 6 per end and 12 ends, i = 13 is arrow 2 of end 3, and i = 72 begins end 1
            // again.
            shot.endOfSet = i / perEnd % ends + 1;
            shot.arrowNumber = i % perEnd + 1;
            if (record->spotCount > 1) shot.scoringSpot = i % record->spotCount + 1;
            if (!record->faceGroup->hasFaceAspects) continue;
            // Where a face has aspects, they take turns in place of the spots, and this replaces
            // any spot set above.
            shot.scoringSpot = 1;
            shot.faceAspect = aspects[i % aspects.size()];
        }
        return all;
    }
};
