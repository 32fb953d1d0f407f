#pragma once

#include <optional>
#include <string_view>

#include "display/XDisplayItemAnchorable.h"

class XLogicFace;
class XLogicFaceGroup;
class XLogicRoundSet;
class XLogicSet;

// The picture of a face for cards and lists, centred on its origin. Below 120 units it has no lines between
// rings. A set without a face of its own shows that of its first station. The picture is empty without a
// face, or if only a later version of the app knows it.
Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicFace&, double size);
Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicFaceGroup&, double size);
Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicRoundSet&, double size);
Ptr<XDisplayItemAnchorable> fetchFaceImage(const XLogicSet&, double size);

// Which type of face "faces/fitaFull.png" or "faces/fitaFullIcon.png" shows.
std::optional<std::string_view> faceTypeOfPicture(std::string_view path);
