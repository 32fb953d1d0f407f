/*
 * Reads a tournament by its uuid and erases its matches on request.
 */
#include "model/scoring/inside/Tournament.h"

namespace model {

namespace {

// Has no columns, because erasing a match here needs none of its contents.
struct MatchRow final : XLogicSyncable {
    const char* table() const override { return "match"; }
    void columns(Columns&) override {}
};

}  // namespace

Ptr<Tournament> Tournament::find(const std::optional<Uuid>& id) {
    return id ? firstOf(load<Tournament>("uuid=:uuid", {{"uuid", id}})) : nullptr;
}

void Tournament::columns(Columns& column) {
    column("name", name, Never);
    column("startDate", startDate, Never);
    column("locationUUID", locationUUID, Never);
    column("tournamentType", type_, Never);
}

// Erases row by row through erase(), not with a single DELETE.
void Tournament::eraseMatches() {
    for (const auto& match : load<MatchRow>("tournamentUUID=:uuid", {{"uuid", uuid}})) match->erase();
}

}  // namespace model
