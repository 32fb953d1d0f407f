#pragma once

#include <optional>
#include <string>

#include "base/basics.h"

class XLogicUser;

// Calls and mails to a person. Numbers and addresses are entered by others, so they are checked: they must
// open a call or a mail, and nothing else.
namespace social {

void offerCall(const XLogicUser&);  // both ask first
void offerMail(const XLogicUser&);

std::optional<std::string> dialled(std::string phone);  // digits, perhaps after a "+"; none: no number
bool isMailAddress(const std::string& email);           // of exactly one person

}  // namespace social
