#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/sys.h"

namespace platform {

// Requests over the network, and zip archives, in a library that is loaded at its first use.
class Net {
public:
    struct Exchanges {
        virtual void send(sys::Call, const sys::Request&, std::function<void(const sys::Reply&)>) = 0;
        virtual void cancel(sys::Call) = 0;
        virtual ~Exchanges() = default;
    };

    virtual std::unique_ptr<Exchanges> exchanges() = 0;
    virtual bool zipFile(const std::string& source, const std::string& archive) = 0;
    virtual std::optional<std::vector<std::string>> unzipInto(const std::string& folder,
                                                              const std::string& archive,
                                                              std::uint64_t limit) = 0;
    virtual ~Net() = default;

    static Net* load();  // from any thread; nullptr: the library is not there
};

}  // namespace platform
