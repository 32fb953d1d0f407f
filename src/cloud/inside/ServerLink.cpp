/*
 * Implements data::ServerLink with an object that has no state of its own. The two row operations
 * build their requests here, and the others forward to utilsCloud. Each returns the result of the
 * underlying call unchanged and moves the caller's replies on to it.
 */
#include "cloud/inside/ServerLink.h"

#include <nlohmann/json.hpp>

#include "cloud/UtilsCloud.h"
#include "cloud/operations.h"
#include "cloud/requests.h"

namespace cloud {

namespace {

struct Link final : data::ServerLink {
    bool isAvailable() const override {
        // Both are needed: a service that is available is still of no use to a device without
        // keys.
        return cloudClient().isCloudAvailable() && !cloudClient().whyNoKeys();
    }
    bool masterPushRowToServer(std::string_view table, const Uuid& uuid, const Json& row,
                               Replies replies) override {
        // The table and the id are parameters and the row is the JSON body, whereas the deletion
        // below needs no body and is no post.
        return send({.path = "secure/masterPushRowToServer", .isPost = true, .isBackground = true},
                    {{std::string(table), std::string(uuid.text())}, jsonText(row)}, std::move(replies));
    }
    bool masterDeleteRowFromServer(std::string_view table, const Uuid& uuid, Replies replies) override {
        return send({.path = "secure/masterDeleteRowFromServer", .isBackground = true},
                    {{std::string(table), std::string(uuid.text())}}, std::move(replies));
    }
    bool withdrawFromTournament(const Uuid& tournament, Replies replies) override {
        return utilsCloud::withdrawFromTournament(tournament, std::move(replies));
    }
    bool withdrawFromMatch(const Uuid& match, Replies replies) override {
        return utilsCloud::withdrawFromMatch(match, std::move(replies));
    }
    bool fetchImage(const Uuid& media, Replies replies) override {
        return utilsCloud::fetchImage(media, std::move(replies));
    }
};

}  // namespace

std::unique_ptr<data::ServerLink> serverLink() {
    return std::make_unique<Link>();
}

}  // namespace cloud
