/*
 * Hands both zip jobs to platform::Net, which is asked for at each call; when it cannot be had,
 * the answer is false or an empty optional, just as after a failure.
 */
#include "platform/inside/sys/archives.h"

#include "platform/inside/net/Net.h"

namespace sys {

bool zipFile(const std::string& source, const std::string& archive) {
    platform::Net* const net = platform::Net::load();
    return net && net->zipFile(source, archive);
}

std::optional<std::vector<std::string>> unzipInto(const std::string& folder, const std::string& archive,
                                                  std::uint64_t limit) {
    platform::Net* const net = platform::Net::load();
    return net ? net->unzipInto(folder, archive, limit) : std::nullopt;
}

}  // namespace sys
