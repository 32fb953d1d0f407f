/*
 * Passes calls of the Net interface on to the functions of the same names in namespace net. The
 * object is static: callers share it and must not delete it.
 */
#include "platform/inside/net/parts.h"

namespace {

class WholeNet final : public platform::Net {
    std::unique_ptr<Exchanges> exchanges() override { return net::exchanges(); }
    bool zipFile(const std::string& source, const std::string& archive) override {
        return net::zipFile(source, archive);
    }
    std::optional<std::vector<std::string>> unzipInto(const std::string& folder, const std::string& archive,
                                                      std::uint64_t limit) override {
        return net::unzipInto(folder, archive, limit);
    }
};

}  // namespace

extern "C" platform::Net* archerNet() {
    static WholeNet net;
    return &net;
}
