#pragma once

#include "platform/inside/net/Net.h"

// What the library is made of. The program has functions of the like names, so these have a namespace of
// their own.
namespace net {

std::unique_ptr<platform::Net::Exchanges> exchanges();
bool zipFile(const std::string& source, const std::string& archive);
std::optional<std::vector<std::string>> unzipInto(const std::string& folder, const std::string& archive,
                                                  std::uint64_t limit);

}  // namespace net
