#pragma once

#include "data/enumeration.h"

// How the scoring zones of a 3D target lie before the archer; on a DAIR target, which 12 ring counts.
ENUMERATION(Aspect, "xdAnalysisFaceCluster_", LEFT, RIGHT, VERTOVAL, CIRCLE, DAIR_UPPER12, DAIR_LOWER12,
            DAIR_BOTH12);
