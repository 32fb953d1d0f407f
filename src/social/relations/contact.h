#pragma once

#include <optional>
#include <string>

#include "base/basics.h"

class XLogicUser;

// Calls and mails to someone. Whatever people have entered as their number or address, it opens a call or a
// mail, and nothing else.
namespace social {

void offerCall(const XLogicUser&);  // each asks first
void offerMail(const XLogicUser&);

std::optional<std::string> dialled(std::string phone);  // digits, perhaps after a "+"; none: no number
bool isMailAddress(const std::string& email);           // of one person, and nothing but that

}  // namespace social
