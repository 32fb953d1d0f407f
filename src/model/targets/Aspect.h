#pragma once

#include "data/enumeration.h"

// The position of the scoring zones on a 3D target, or which 12 ring counts on a DAIR target.
ENUMERATION(Aspect, "xdAnalysisFaceCluster_", LEFT, RIGHT, VERTOVAL, CIRCLE, DAIR_UPPER12, DAIR_LOWER12,
            DAIR_BOTH12);
