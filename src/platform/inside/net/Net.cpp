#include "platform/inside/net/Net.h"

#include "platform/inside/companion.h"
#include "platform/inside/sys/Http.h"
#include "platform/inside/sys/archives.h"

using platform::Net;

Net* Net::load() {
    static Net* const net = []() -> Net* {
        const auto make = companion("archer-net", "archerNet");
        return make ? reinterpret_cast<Net* (*)()>(make)() : nullptr;
    }();
    return net;
}

namespace sys {

void Http::send(Call call, const Request& request, std::function<void(const Reply&)> answer) {
    Net* const net = exchanges_ ? nullptr : Net::load();
    if (net) exchanges_ = net->exchanges();
    if (!exchanges_) return answer({.networkError = true});
    exchanges_->send(call, request, std::move(answer));
}

void Http::cancel(Call call) {
    if (exchanges_) exchanges_->cancel(call);
}

bool zipFile(const std::string& source, const std::string& archive) {
    Net* const net = Net::load();
    return net && net->zipFile(source, archive);
}

std::optional<std::vector<std::string>> unzipInto(const std::string& folder, const std::string& archive,
                                                  std::uint64_t limit) {
    Net* const net = Net::load();
    return net ? net->unzipInto(folder, archive, limit) : std::nullopt;
}

}  // namespace sys
