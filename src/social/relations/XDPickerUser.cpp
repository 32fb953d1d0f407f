/*
 * Keeps a column of relation cards in step with the stored relations. The same update() fills it
 * at the start and runs again after changes of records; it matches shown cards to fetched
 * relations by uuid, so a card whose relation remains is kept, not rebuilt. The uuid of the chosen
 * card goes into a local preference, from which the next picker for that user and type restores
 * the selection.
 */
#include "social/relations/XDPickerUser.h"

#include <map>

#include "base/Notices.h"
#include "data/settings/appLocalPersistence.h"
#include "model/journal/XLogicMedia.h"
#include "model/people/XLogicMessage.h"
#include "model/people/XLogicUser.h"
#include "model/people/XLogicUserGroup.h"
#include "model/people/conversations.h"

namespace {

// Throws std::bad_cast for a card of another class, so this list must hold relation cards only.
XDPickerItemRelation& relationCard(XDPickerItem& card) {
    return dynamic_cast<XDPickerItemRelation&>(card);
}

}  // namespace

XDPickerUser::XDPickerUser(const Options& options)
    : XDPickerVerticalCards({.maxWidth = options.maxWidth,
                             .maxHeight = options.maxHeight,
                             .justify = Justify::Right,
                             .onItemReselectCallback = [](XDPickerItem&) { notices().playSound("click"); },
                             .noPickerItemsMessage = options.noPickerItemsMessage}),
      user_(options.userUUID),
      type_(options.relationTypeEnum),
      lastSelected_{
          appLocalPersistence::binPreference(user_, "last" + std::string(stored(type_)) + "-SelectedUUID")} {
    // The cards must exist before one can be selected. The flag falls only afterwards, so
    // restoring the selection makes no click, scrolls nothing and does not write the preference
    // again.
    update();
    selectRemembered();
    isInitialLoad_ = false;
    recordChanged.connect(scope_, [this](const RecordChange& change) { recordHasChanged(change); });
}

void XDPickerUser::update() {
    const auto unread = unreadMessageCounts();
    const auto unreadFrom = [&](const Uuid& sender) {
        const auto count = unread.find(sender);
        // A sender with nothing unread is missing from the map; the 0 then clears the old count of
        // a kept card.
        return count == unread.end() ? 0 : count->second;
    };
    // Begins with all shown cards and loses those whose relation is still found. With cards A and
    // B and relations B and C, B gets its new count, C is inserted, and A is left over and
    // deleted.
    std::map<Uuid, Ptr<XDPickerItem>> ended;
    for (const Ptr<XDPickerItem>& card : pickerList()) ended[relationCard(*card).uuid] = card;

    for (const auto& relation : XLogicUser::fetchUser(user_)->fetchRelations(type_)) {
        const int count = unreadFrom(relation->otherUUID(user_));
        if (const auto known = ended.extract(relation->uuid))
            relationCard(*known.mapped()).setUnreadMessages(count);
        else  // unanswered requests come first
            insertItem(std::make_shared<XDPickerItemRelation>(
                           XDPickerItemRelation::Relation{relation, user_, count}, maxWidth() - 10),
                       relation->waitsFor(user_) ? std::optional(1) : std::nullopt);
    }
    for (const auto& [uuid, card] : ended) deleteItem(*card);
    updateInViewItems();
}

void XDPickerUser::selectRemembered() {
    const Uuid remembered = lastSelected_.get();
    for (const Ptr<XDPickerItem>& card : pickerList())
        if (relationCard(*card).uuid == remembered) return selectItem(*card);
}

void XDPickerUser::itemSelected(XDPickerItem& card) {
    if (isInitialLoad_) return;
    notices().playSound("click");
    scrollToItemIfNotVisible(card);
    lastSelected_.set(relationCard(card).uuid);
}

// The cloud service sends changes in batches, so one update at the end is enough.
void XDPickerUser::recordHasChanged(const RecordChange& change) {
    if (!change.is<XLogicRelation, XLogicUser, XLogicMedia, XLogicMessage, XLogicUserGroup,
                   XLogicUserGroupMap>())
        return;
    if (update_ != Timer::None) return;
    update_ = scope_.afterOpen(0, [this] {
        // Cleared before update(), so that a change reported during it can start the timer again.
        update_ = Timer::None;
        update();
    });
}
