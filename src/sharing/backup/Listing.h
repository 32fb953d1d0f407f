#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>

#include "platform/sys.h"

// The files in the app's folder of the file-hosting service.
namespace backup {

struct Listing {
    std::optional<std::int64_t> databaseModified{};  // by the service's clock; none: there is no backup
    std::set<std::string> uploadedImageNames{};
};

// none: the reply is not usable. Before the first backup, the listing is empty.
std::optional<Listing> readListing(const sys::Reply&);

}  // namespace backup
