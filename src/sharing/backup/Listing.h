#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>

#include "platform/sys.h"

// What lies in the app's folder of the file-hosting service.
namespace backup {

struct Listing {
    std::optional<std::int64_t> databaseModified{};  // by the service's clock; none: there is no backup
    std::set<std::string> uploadedImageNames{};
};

// None: the reply does not tell. Before the first backup it is empty.
std::optional<Listing> readListing(const sys::Reply&);

}  // namespace backup
