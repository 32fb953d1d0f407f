#pragma once

#include <string>

#include "base/basics.h"
#include "base/storage/files.h"

class XLogicEvent;
class XLogicRound;
class XLogicSet;
class XLogicUser;

// Results for people to read: as text with tabs, as a web page, and as a picture of the face. End-sets and
// rounds are in the order of their dates. `archer` is nullptr if that record is not on this device.
namespace XLogicToHTML {

std::string setToText(const Ptr<XLogicUser>& archer, XLogicSet&);
std::string roundToText(const Ptr<XLogicUser>& archer, const XLogicRound&);
std::string eventToText(const Ptr<XLogicUser>& archer, const XLogicEvent&);

std::string setToTable(const Ptr<XLogicUser>& archer, XLogicSet&);
std::string roundToTable(const Ptr<XLogicUser>& archer, const XLogicRound&);
std::string eventToTable(const Ptr<XLogicUser>& archer, const XLogicEvent&);
std::string pageOf(const std::string& table);  // a whole document, for any program and character set

// Saves a square picture, `pixelDiameter` units wide. false: there is nothing to draw, or it cannot be
// written.
bool captureSetAsFaceAndArrows(const XLogicSet&, double pixelDiameter, const File&);
bool captureRoundAsFaceAndArrows(const XLogicRound&, double pixelDiameter, const File&);
bool captureEventAsFaceAndArrows(const XLogicEvent&, double pixelDiameter, const File&);

}  // namespace XLogicToHTML
