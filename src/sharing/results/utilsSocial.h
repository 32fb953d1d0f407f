#pragma once

#include <optional>

#include "base/basics.h"
#include "sharing/results/utilsFacebook.h"

class XLogicEvent;
class XLogicMedia;
class XLogicRound;
class XLogicSet;
class XLogicUser;

// Results and pictures on their way out. The face with the shots is so many units wide.
namespace utilsSocial {

using sharing::PostEnd;

// `archer`: nullptr, if not on this device.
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
void onEmailSnapshot(const Ptr<XLogicMedia>&);  // nullptr: nothing
void onShareSnapshot(Scope& owner, const XLogicMedia&, PostEnd);
void onFacebookPostSnapshot(Scope& owner, const XLogicMedia&, PostEnd);
void onTwitterPostSnapshot(Scope& owner, const XLogicMedia&, PostEnd);

}  // namespace utilsSocial
