/*
 * Shows the conversation between two users as a list of cards and keeps it up to date while it is
 * open. The constructor loads the known messages, selects the last, and then listens for record
 * changes and has the cloud service polled fast. Incoming changes are gathered by
 * serverChangeEvent() and put into the list together by showChanges(), while assertNewItem() adds
 * and selects a single message at once.
 */
#include "social/messages/XDPickerMessages.h"

#include "base/Notices.h"
#include "base/tr.h"
#include "cloud/UtilsCloud.h"
#include "social/messages/XDPickerItemMessage.h"

XDPickerMessages::XDPickerMessages(const Options& options)
    : XDPickerVerticalCards({.maxWidth = options.maxWidth,
                             .maxHeight = options.maxHeight,
                             .justify = Justify::Adaptive,
                             .itemGap = 6,
                             .onItemReselectCallback = [](XDPickerItem&) { notices().playSound("click"); },
                             .noPickerItemsMessage = tr("social_noMessages")}),
      userUUID_(*options.userUUID),
      toUUID_(*options.toUUID) {
    for (const auto& message : fetchMessagesBetween(userUUID_, toUUID_))
        insertItem(createPickerItem(message));
    if (!pickerList().empty()) selectItem(*pickerList().back());
    // Cleared only after the first selection, so that this one jumps to the last card without a
    // click sound.
    isInitialLoad_ = false;

    recordChanged.connect(scope_, [this](const RecordChange& change) { serverChangeEvent(change); });
    cloudClient().setPullCheckFrequencyFast();
    cloudClient().forceCloudPull();
    // The deleter puts the default pull rate back, so the fast rate is tied to scope_.
    scope_.keep(Hold(nullptr, [](void*) { cloudClient().setPullCheckFrequencyDefault(); }));
}

Ptr<XDPickerItemMessage> XDPickerMessages::createPickerItem(Ptr<XLogicMessage> message) const {
    return std::make_shared<XDPickerItemMessage>(XDPickerItemMessage::Options{
        .msgDAO = std::move(message), .userUUID = userUUID_, .maxWidth = maxWidth()});
}

void XDPickerMessages::itemSelected(XDPickerItem& card) {
    if (isInitialLoad_) {
        if (!isItemInViewEnough(card)) jumpToItem(card);
        return;
    }
    notices().playSound("click");
    scrollToItemIfNotVisible(card);
}

void XDPickerMessages::assertNewItem(const Uuid& uuid) {
    const auto message = fetchMessageDAO(uuid);
    if (!message) return;
    const auto card = createPickerItem(message);
    insertItem(card);
    selectItem(*card);
}

void XDPickerMessages::serverChangeEvent(const RecordChange& change) {
    if (!change.is<XLogicMessage>() || change.origin == Origin::Ours) return;
    // Only the first change of a batch schedules showChanges(), so five changes in a row lead to
    // one update. The test has to come before the push.
    if (changes_.empty()) scope_.afterOpen(0, [this] { showChanges(); });
    changes_.push_back(change.uuid);
}

bool XDPickerMessages::belongsHere(const Uuid& uuid) const {
    const auto message = fetch<XLogicMessage>(uuid);
    if (!message) return false;
    // For a TO_MATCH message the receiver is compared with the other party, otherwise the sender.
    return (message->messageTypeEnum == XEnumMessageType::TO_MATCH ? message->toUUID : message->fromUUID) ==
           toUUID_;
}

// Known messages that come again are not announced. Those of other conversations are skipped, since fetching
// one marks it as read.
void XDPickerMessages::showChanges() {
    std::map<Uuid, Ptr<XDPickerItemMessage>> cards;
    for (const Ptr<XDPickerItem>& item : pickerList())
        if (const auto card = std::dynamic_pointer_cast<XDPickerItemMessage>(item))
            cards[card->uuid()] = card;

    bool hasNews = false;
    // The batch is taken out and changes_ emptied first, so that a change arriving during the loop
    // schedules a new run.
    for (const Uuid& uuid : std::exchange(changes_, {})) {
        const auto known = cards.find(uuid);
        if (known == cards.end() && !belongsHere(uuid)) continue;
        const auto message = fetchMessageDAO(uuid);
        if (known != cards.end()) {
            message ? known->second->show(message) : deleteItem(*known->second);
        } else if (message) {
            // The new card goes into cards too, so an id listed twice in the batch is updated the
            // second time and not added again.
            insertItem(cards[uuid] = createPickerItem(message));
            hasNews = true;
        }
    }
    if (!hasNews) return;
    notices().playSound("newMessage");
    selectItem(*pickerList().back());
}
