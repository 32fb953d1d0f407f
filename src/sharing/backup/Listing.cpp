/*
 * Turns the service's reply about the app's folder into a Listing: when the database there was
 * last modified, and which pictures are there.
 */
#include "sharing/backup/Listing.h"

#include <nlohmann/json.hpp>

#include "base/json.h"
#include "base/time/utilsDate.h"
#include "sharing/backup/jobs.h"

namespace backup {

std::optional<Listing> readListing(const sys::Reply& reply) {
    if (reply.networkError) return {};
    if (reply.status == 404) return Listing{};
    // A status other than 200 parses as an empty text, which yields a discarded value instead of
    // an exception, so the next check turns it away together with malformed JSON.
    const Json folder = Json::parse(reply.status == 200 ? reply.body : "", nullptr, false);
    if (!folder.is_object()) return {};
    Listing listing;
    const std::string inFolder = '/' + getDropboxDirpath();
    for (const Json& entry : member<Json>(folder, "contents").value_or(Json::array())) {
        const std::string path = member<std::string>(entry, "path").value_or("");
        if (path == '/' + getDropboxDbPath())
            listing.databaseModified =
                utilsDate::parseDate1(member<std::string>(entry, "modified").value_or(""));
        for (const char* kind : {"image", "movie", "icon"})
            if (path.starts_with(inFolder + kind))
                listing.uploadedImageNames.insert(path.substr(inFolder.size()));
    }
    return listing;
}

}  // namespace backup
