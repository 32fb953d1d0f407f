#pragma once

#include "platform/inside/net/Net.h"

// The parts of the library. The program has functions of the same names, hence the namespace.
namespace net {

std::unique_ptr<platform::Net::Exchanges> exchanges();
bool zipFile(const std::string& source, const std::string& archive);
std::optional<std::vector<std::string>> unzipInto(const std::string& folder, const std::string& archive,
                                                  std::uint64_t limit);

}  // namespace net
