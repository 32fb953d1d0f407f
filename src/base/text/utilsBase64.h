#pragma once

#include <string>
#include <string_view>

namespace utilsBase64 {
std::string enc(std::string_view data);  // RFC 4648, without line breaks
std::string dec(std::string_view text);  // ignores all other characters, such as line breaks
}  // namespace utilsBase64
