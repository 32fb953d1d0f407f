/*
 * Holds what pieces of equipment have in common: whether they are in use, how they are named and
 * how they are deleted. A starter is a row that still has both the key and the English name listed
 * here; it is shown translated and does not block its name for others. rename checks nothing
 * itself, so objectionTo has to be asked first. Deletion passes the ownership, current and last
 * checks before the archer is asked.
 */
#include "model/equipment/Equipment.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "base/Notices.h"
#include "base/text/utilsString.h"
#include "data/sql/Query.h"
#include "data/sync/XLogicChangeLog.h"
#include "model/builtInName.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/inside/ownership.h"
#include "model/inside/softDeletion.h"

using model::Deletion;

namespace {

struct Starter {
    std::string_view langKey, name;
};
// clang-format off
constexpr Starter starters[] = {
    {"db_bow_myRecurve",        "My Recurve Bow"},
    {"db_bow_myCompound",       "My Compound Bow"},
    {"db_quiver_myLineBusters", "My Indoor Line Buster Arrows"},
    {"db_quiver_myMidsized",    "My Midsized Arrows"},
    {"db_quiver_mySkinny",      "My Skinny Outdoor Arrows"},
    {"db_quiver_myMicro",       "My Micro Outdoor Arrows"},
};
// clang-format on

}  // namespace

bool Equipment::isStarterName(const std::optional<std::string>& langKey,
                              const std::optional<std::string>& name) {
    // An empty optional equals no string, so a null key or name is never a starter.
    return std::ranges::any_of(
        starters, [&](const Starter& starter) { return starter.langKey == langKey && starter.name == name; });
}

bool Equipment::isUsed() const {
    // SELECT EXISTS gives exactly one row, so the result can be dereferenced unchecked.
    return *db().first<bool>(
        "SELECT EXISTS (SELECT 1 FROM logEntry WHERE recordUUID=:uuid)"
        " OR EXISTS (SELECT 1 FROM media WHERE owningRecordUUID=:uuid)",
        {{"uuid", uuid}});
}

// part is a column of the setups, and a column name cannot be bound like a value, hence
// quotedName. Setups that are unused starters do not count.
bool Equipment::isUsedAs(std::string_view part) const {
    return std::ranges::any_of(load<XLogicEquipConfig>(quotedName(part) + "=:uuid", {{"uuid", uuid}}),
                               [](const auto& setup) { return !setup->isUnusedStarter(); });
}

void Equipment::baseColumns(Columns& column) {
    XLogicSyncable::baseColumns(column);
    column("name", name);
    column("isDeleted", isDeleted, Once);
}

std::optional<std::string> Equipment::objectionTo(const std::string& typed) const {
    const NameRule rule = nameRule();
    if (isCalled(typed) || rule.validName(typed, uuid)) return {};
    return tr(rule.refusalKey);
}

void Equipment::rename(const std::string& typed) {
    // Typing the name already shown stores nothing. For a starter that may be a translation, and
    // storing it would end its being a starter.
    if (!isCalled(typed)) name = typed;
}

bool Equipment::isCalled(const std::string& typed) const {
    return !typed.empty() && typed == getDisplayString();
}

std::optional<std::string> Equipment::freeName(std::string_view table, std::string_view newName,
                                               const std::optional<Uuid>& current) {
    const std::string trimmed = utilsString::trim(newName);
    if (trimmed.empty()) return {};
    // NOCASE ignores case for ASCII letters only. IS NOT also works when current is null, and then
    // every bearer counts; with <> the condition would hold for no row.
    for (Query bearer("SELECT * FROM " + quotedName(table) +
                          " WHERE name=:name COLLATE NOCASE AND uuid IS NOT :current",
                      {{"name", trimmed}, {"current", current}});
         bearer.next();)
        if (const Json row = bearer.row();
            !isStarterName(member<std::string>(row, "langKey"), member<std::string>(row, "name")))
            return {};
    return trimmed;
}

std::string Equipment::shownName(const std::optional<std::string>& langKey) const {
    return isStarterName(langKey, name) ? builtInName(langKey, *name) : name.value_or("");
}

void Equipment::askToDelete(Scope& owner, Deletion deletion, const DeletionKeys& keys,
                            DeleteCleanup deleteCleanup) {
    if (!isOwnElseTell(*this)) return deleteCleanup(false);
    if (deletion == Deletion::IsCurrent) return notices().infoMessage(tr(keys.isCurrent));
    if (deletion == Deletion::IsLast) {
        notices().infoMessage(tr(keys.isLast));
        return deleteCleanup(false);
    }
    // alive keeps this object until the question is answered, because the lambda uses its members.
    // The outcome is both stored in isDeleted and returned.
    const auto doDelete = [this, alive = shared_from_this()] {
        return isDeleted = deleteSoftly(*this, "Unable to execute delete " + std::string(table()) + '.',
                                        [this] { changeLog().saveTableRecord(table(), uuid, false); });
    };
    confirmDeletion(owner, tr(keys.question, getDisplayString()), doDelete, std::move(deleteCleanup));
}
