/*
 * Stores a coach's groups and their memberships, and keeps beside them a setting that lists the
 * groups shown on this device. Saving a new group adds it to that list and erasing a group takes
 * it out, so the two stay in step. A group that is stored without passing through save() here is
 * not in the list and stays hidden until setVisibility is called.
 */
#include "model/people/XLogicUserGroup.h"

#include <algorithm>

#include "base/Error.h"
#include "base/text/alphabetical.h"
#include "base/tr.h"
#include "data/settings/Setting.h"

namespace {

const Setting<std::vector<Uuid>> shownGroups{"enabledArcherGroupUUIDs"};

}  // namespace

Ptr<XLogicUserGroup> XLogicUserGroup::fetchUserGroup(const Uuid& uuid) {
    if (auto group = fetch<XLogicUserGroup>(uuid)) return group;
    throw Error("Could not locate the XLogicUserGroup for uuid: " + std::string(uuid.text()));
}

// Compares only with the groups that hold this relation, that is, this one archer. Two groups may
// both be called "Juniors" as long as no archer is to be in both. Without a currentGroup, name and
// badge both count as new.
std::optional<std::string> XLogicUserGroup::refusalOf(const Look& look,
                                                      const std::optional<Uuid>& currentGroup,
                                                      const Uuid& relation) {
    if (look.name.empty()) return tr("xlArcherGroup_nameCannotBeEmpty");
    // A group may keep its own name and badge, even if another device has given the same to another group.
    const auto current = fetch<XLogicUserGroup>(currentGroup);
    const bool isRenamed = !current || current->name != look.name;
    const bool hasNewBadge =
        !current || current->iconTypeEnum != look.shape || current->iconColorEnum != look.color;
    const auto others = load<XLogicUserGroup>(
        "uuid IN (SELECT userGroupUUID FROM userGroupMap WHERE relationUUID=:relation) ORDER BY rowid",
        {{"relation", relation}});
    for (const auto& other : others) {
        // A group is no rival of itself; without this, changing only the badge could trip over its
        // own old look.
        if (other->uuid == currentGroup) continue;
        if (isRenamed && alphabetical(other->name) == alphabetical(look.name))
            return tr("xlArcherGroup_groupNameInUse", look.name);
        if (hasNewBadge && other->iconTypeEnum == look.shape && other->iconColorEnum == look.color)
            return tr("xlArcherGroup_shapeColorInUse", look.name);
    }
    return {};
}

void XLogicUserGroup::save() {
    // Must be read before the base class saves, since a stored group no longer counts as new.
    const bool wasNew = isNew();
    XLogicSyncable::save();
    if (wasNew) setVisibility(true);
}

void XLogicUserGroup::erase() {
    XLogicSyncable::erase();
    setVisibility(false);
}

bool XLogicUserGroup::getVisibility() const {
    return std::ranges::count(shownGroups.get(), uuid) > 0;
}

void XLogicUserGroup::setVisibility(bool isVisible) {
    // Besides sparing a write, this keeps a group from being listed twice.
    if (getVisibility() == isVisible) return;
    auto shown = shownGroups.get();
    if (isVisible)
        shown.push_back(uuid);
    else
        std::erase(shown, uuid);
    shownGroups.set(shown);
}

void XLogicUserGroup::columns(Columns& column) {
    column("name", name);
    column("iconTypeEnum", iconTypeEnum);
    column("iconColorEnum", iconColorEnum);
}

void XLogicUserGroupMap::columns(Columns& column) {
    column("userGroupUUID", userGroupUUID, Once);
    column("relationUUID", relationUUID, Once);
}
