#pragma once

#include <optional>
#include <string_view>

#include "display/XDisplayItemAnchorable.h"

class XLogicFace;
class XLogicFaceGroup;
class XLogicRoundSet;
class XLogicSet;

// A face as a picture for cards and pickers, centred on its origin. Below 120 units it has no ring lines.
// A set without a face of its own shows that of its first station.
// Where there is no face, or one that only a later version of the app knows, the picture is empty.
Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicFace&, double size);
Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicFaceGroup&, double size);
Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicRoundSet&, double size);
Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicSet&, double size);

// For the painter of "faces/fitaFull.png" and "faces/fitaFullIcon.png".
std::optional<std::string_view> faceTypeOfPicture(std::string_view path);
