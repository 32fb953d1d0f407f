#pragma once

#include "FaceLogic/groups/shotGroups.h"
#include "platform/Group.h"

class XDisplayFace;

// Shows groups of shots on a face, and describes them.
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

// Draws a halo around each group, also on the magnified face. Its radius is twice the spread.
Clustering doClustering(XDisplayFace&, std::span<const PlottedShot>, GroupThresholds, const HaloStyle& = {});

// The number of groups and a line about each. The origin is the top-left corner. Without `showText`, there
// are only the titles of the spots.
std::shared_ptr<ui::Group> describeGroups(const faces::ShotGroups&, double width, bool showText = true);

}  // namespace utilsAnalysis
