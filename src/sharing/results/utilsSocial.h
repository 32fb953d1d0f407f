#pragma once

#include <optional>

#include "base/basics.h"
#include "sharing/results/utilsFacebook.h"

class XLogicEvent;
class XLogicMedia;
class XLogicRound;
class XLogicSet;
class XLogicUser;

// Mails and posts results and pictures. `pixelDiameter` is the width of the face in the picture of a result.
namespace utilsSocial {

using sharing::PostEnd;

// `archer` is nullptr if that record is not on this device.
void emailEndSetSummary(const Ptr<XLogicSet>&, const Ptr<XLogicUser>& archer, double pixelDiameter);
void emailRoundSummary(const Ptr<XLogicRound>&, const Ptr<XLogicUser>& archer, double pixelDiameter);
void emailEventSummary(const Ptr<XLogicEvent>&, const Ptr<XLogicUser>& archer, double pixelDiameter);

void onFacebookPostEndSetSummary(Scope& owner, const Ptr<XLogicSet>&, double pixelDiameter);
void onFacebookPostRoundSummary(Scope& owner, const Ptr<XLogicRound>&, double pixelDiameter);
void onFacebookPostEventSummary(Scope& owner, const Ptr<XLogicEvent>&, double pixelDiameter);
void onTwitterPostEndSetSummary(Scope& owner, const Ptr<XLogicSet>&, double pixelDiameter);
void onTwitterPostRoundSummary(Scope& owner, const Ptr<XLogicRound>&, double pixelDiameter);
void onTwitterPostEventSummary(Scope& owner, const Ptr<XLogicEvent>&, double pixelDiameter);

void sendFacebookMessage(Scope& owner, const std::string& message, const std::optional<File>& picture,
                         PostEnd);
void sendTwitterMessage(Scope& owner, const std::string& message, const std::optional<File>& picture,
                        PostEnd);

void onEmailPicture(const File&, const std::string& subject);
void onEmailSnapshot(const Ptr<XLogicMedia>&);  // nullptr: does nothing
void onShareSnapshot(Scope& owner, const XLogicMedia&, PostEnd);
void onFacebookPostSnapshot(Scope& owner, const XLogicMedia&, PostEnd);
void onTwitterPostSnapshot(Scope& owner, const XLogicMedia&, PostEnd);

}  // namespace utilsSocial
