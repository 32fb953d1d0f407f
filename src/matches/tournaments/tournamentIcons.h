#pragma once

#include <vector>

#include "display/cards/CardContent.h"

class XLogicMatch;
class XLogicTournament;

namespace matches {

std::vector<CardContent::Icon> iconsOf(const XLogicTournament&);  // published, of which type, open to whom
std::vector<CardContent::Icon> iconsOf(const XLogicMatch&);       // published, open for shooting
std::string participationIn(const XLogicMatch&);                  // "Invited: 3  Joined: 2"

}  // namespace matches
