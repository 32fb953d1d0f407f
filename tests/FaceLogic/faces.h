/*
 * Finds a face record by its type string and throws when none matches, so callers need no null
 * check.
 */
#pragma once

#include "model/targets/XLogicFace.h"
#include "model/targets/XLogicFaceGroup.h"
#include "model/targets/XLogicScoringStyle.h"

inline Ptr<XLogicFace> faceOfType(std::string_view type) {  // the smallest
    for (const auto& face : XLogicFace::fetchAllFacesSorted())
        if (face->type == type) return face;
    throw Error("No face is of the type " + std::string(type));
}
