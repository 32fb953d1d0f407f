#pragma once

#include "FaceLogic/groups/shotGroups.h"
#include "platform/Group.h"

class XDisplayFace;

// Shot groups, as the archer sees them.
namespace utilsAnalysis {

struct HaloStyle {
    ui::Color ringColor = "GREEN", fringeColor = "ORANGE";
    bool useFringePattern = false;
};

struct Clustering {
    void clear();  // takes the halos off the face

    faces::ShotGroups groups;
    ui::NodeRef faceOverlay, zoomOverlay;
};

// Puts a halo around each group, on the face and on its magnified twin: its radius is twice the spread.
Clustering doClustering(XDisplayFace&, std::span<const PlottedShot>, GroupThresholds, const HaloStyle& = {});

// Counts the groups and tells of each, from the top-left corner. Without `showText`, only the titles of
// spots.
std::shared_ptr<ui::Group> describeGroups(const faces::ShotGroups&, double width, bool showText = true);

}  // namespace utilsAnalysis
