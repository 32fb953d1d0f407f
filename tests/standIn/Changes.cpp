/*
 * Keeps the waiting records in two maps that must change together: `inOrder_` leads from place to
 * change, `places_` from table and uuid to place. A place is never used again, so a walk through
 * `inOrder_` starts with the record that has waited longest. `first` only reads; entries leave
 * through `acknowledge` or `drop`.
 */
#include "standIn/Service.h"

namespace standIn {

void Changes::add(Change change) {
    // A later version keeps the earlier `from`: a record due at 500 stays due then, even if its
    // new version says 9000.
    auto [place, isNew] = places_.try_emplace({change.table, change.uuid}, lastPlace_ + 1);
    if (isNew)
        ++lastPlace_;
    else
        change.from = inOrder_.at(place->second).from;
    inOrder_.insert_or_assign(place->second, std::move(change));
}

void Changes::acknowledge(const std::set<std::int64_t>& ids) {
    // What is acknowledged stands at the front of the list, except records with a later version.
    std::size_t left = ids.size();
    for (auto change = inOrder_.begin(); left > 0 && change != inOrder_.end();) {
        if (!ids.contains(change->second.id)) {
            ++change;
            continue;
        }
        places_.erase({change->second.table, change->second.uuid});
        change = inOrder_.erase(change);
        --left;
    }
}

void Changes::drop(const std::string& table, const std::string& uuid) {
    if (const auto place = places_.extract({table, uuid})) inOrder_.erase(place.mapped());
}

bool Changes::has(const std::string& table, const std::string& uuid) const {
    return places_.contains({table, uuid});
}

std::vector<Changes::Change> Changes::first(std::size_t count, std::int64_t now) const {
    std::vector<Change> changes;
    // Changes that are not yet due are passed over without counting, so they hold up none behind
    // them.
    for (auto change = inOrder_.begin(); change != inOrder_.end() && changes.size() < count; ++change)
        if (change->second.from <= now) changes.push_back(change->second);
    return changes;
}

}  // namespace standIn
