#pragma once

#include <cstring>
#include <optional>
#include <string>

// The value of a header in a whole request. Its name may stand there in capitals or not.
inline std::optional<std::string> headerOf(const std::string& request, const std::string& name) {
    const std::string head = request.substr(0, request.find("\r\n\r\n")) + "\r\n",
                      start = "\r\n" + name + ": ";
    const char* const found = strcasestr(head.c_str(), start.c_str());
    if (!found) return {};
    const std::size_t value = found - head.c_str() + start.size();
    return head.substr(value, head.find("\r\n", value) - value);
}
