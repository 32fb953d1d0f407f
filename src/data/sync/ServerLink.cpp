/*
 * Gives access to the link that is set for the database. While none is set, callers get an object
 * that refuses every request, so they need no check for null.
 */
#include "data/sync/ServerLink.h"

#include "data/XLogicDatabase.h"
#include "data/inside/Sync.h"

using data::ReplyHandlers;
using data::ServerLink;

namespace {

struct NoServer final : ServerLink {
    bool isAvailable() const override { return false; }
    bool masterPushRowToServer(std::string_view, const Uuid&, const Json&, Replies) override { return false; }
    bool masterDeleteRowFromServer(std::string_view, const Uuid&, Replies) override { return false; }
    bool withdrawFromTournament(const Uuid&, Replies) override { return false; }
    bool withdrawFromMatch(const Uuid&, Replies) override { return false; }
    bool fetchImage(const Uuid&, Replies) override { return false; }
};

}  // namespace

Replies::Replies(Scope& owner, ReplyHandlers handlers) : owner(owner.weak()) {
    // The two optional handlers are wrapped only if given, so that a missing one stays empty and
    // can be told from one that is set.
    ok = owner.guard(std::move(handlers.ok));
    if (handlers.failed) failed = owner.guard(std::move(handlers.failed));
    if (handlers.unauthorized) unauthorized = owner.guard(std::move(handlers.unauthorized));
}

ServerLink& server() {
    static NoServer none;
    ServerLink* const link = db().sync().server;
    return link ? *link : none;
}

void server(ServerLink* link) {
    db().sync().server = link;
}
