#pragma once

#include <functional>
#include <nlohmann/json.hpp>
#include <string_view>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/json.h"

namespace data {

// One of these is called for each request that was sent, unless it is cancelled or their owner has ended.
struct ReplyHandlers {
    std::function<void(Json&& reply)> ok;  // may move parts out of it
    // nullptr: no usable reply. Returns true if it has dealt with the failure; otherwise the archer is told.
    std::function<bool(const Json* reply)> failed{};
    std::function<void()> unauthorized{};  // if not given, the device is disconnected
};

}  // namespace data

struct Replies : data::ReplyHandlers {
    Replies(Scope& owner, data::ReplyHandlers);
    std::weak_ptr<Scope> owner;
};

namespace data {

// How records reach the cloud service; `cloud` implements it. A request returns false if it was not sent,
// which the archer has been told.
struct ServerLink {
    virtual bool isAvailable() const = 0;
    virtual bool masterPushRowToServer(std::string_view table, const Uuid&, const Json& row, Replies) = 0;
    virtual bool masterDeleteRowFromServer(std::string_view table, const Uuid&, Replies) = 0;
    virtual bool withdrawFromTournament(const Uuid&, Replies) = 0;
    virtual bool withdrawFromMatch(const Uuid&, Replies) = 0;
    virtual bool fetchImage(const Uuid&, Replies) = 0;
    virtual ~ServerLink() = default;
};

}  // namespace data

data::ServerLink& server();      // never available until one is set
void server(data::ServerLink*);  // sets it; nullptr: none
