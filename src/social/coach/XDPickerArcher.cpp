/*
 * Fills a card list with a coach's relations once, in the constructor, and ends it with a card
 * that counts the hidden ones. The last selected card is remembered per coach and selected again
 * when the list is next built. itemSelected serves both that first selection and later taps, and
 * isInitialLoad_ tells them apart.
 */
#include "social/coach/XDPickerArcher.h"

#include "base/Notices.h"
#include "base/tr.h"
#include "data/settings/appLocalPersistence.h"
#include "display/cards/XDPickerItemTitleAndText.h"
#include "model/people/XLogicRelation.h"
#include "model/people/XLogicUser.h"
#include "model/people/conversations.h"
#include "social/relations/XDPickerItemRelation.h"

namespace {

// The coach is part of the key, so coaches who share a device each keep their own selection.
Setting<Uuid> lastRelationSelected(const Uuid& coach) {
    return {appLocalPersistence::binPreference(coach, "lastRelationSelectedUUID")};
}

}  // namespace

XDPickerArcher::XDPickerArcher(const Options& options)
    : XDPickerVerticalCards({.maxWidth = options.maxWidth,
                             .maxHeight = options.maxHeight,
                             .justify = Justify::Right,
                             .onItemReselectCallback = [](XDPickerItem&) { notices().playSound("click"); }}),
      coachUUID_(*options.coachUUID) {
    const double width = maxWidth() - 10;
    const auto unread = unreadMessageCounts();
    const Uuid remembered = lastRelationSelected(coachUUID_).get();
    int hidden = 0;
    for (const auto& relation : XLogicUser::fetchUser(coachUUID_)->fetchArcherCoachRelations()) {
        // isEstablished() is not asked here, unlike in fetchArchersInView, so a relation that is
        // not established gets a card too. Of 5 relations with 2 out of view, 3 get cards and the
        // last card says 2.
        if (!relation->isInView()) {
            ++hidden;
            continue;
        }
        // Archers without unread messages may be absent from the counts, so a failed lookup means
        // 0.
        const auto messages = unread.find(relation->otherUUID(coachUUID_));
        const auto card = std::make_shared<XDPickerItemRelation>(
            XDPickerItemRelation::Relation{.relation = relation,
                                           .user = coachUUID_,
                                           .unreadMessages = messages == unread.end() ? 0 : messages->second},
            width);
        insertItem(card);
        // isInitialLoad_ is still true here, so restoring the selection makes no sound and does
        // not store it again.
        if (card->uuid == remembered) selectItem(*card);
    }
    insertItem(std::make_shared<XDPickerItemTitleAndText>(XDPickerItemTitleAndText::Options{
        .card = {.maxWidth = width, .maxHeight = 40, .style = styles::grayCardExclusion},
        .title = tr("sceneManageArchers_notListed", hidden),
        .text = tr("sceneManageArchers_notListedSplaination")}));
    isInitialLoad_ = false;
}

void XDPickerArcher::itemSelected(XDPickerItem& card) {
    if (isInitialLoad_) return;
    notices().playSound("click");
    // The closing card can be selected too, but is no relation. The cast then gives nullptr, and
    // the remembered selection stays as it was.
    if (const auto* archer = dynamic_cast<XDPickerItemRelation*>(&card))
        lastRelationSelected(coachUUID_).set(archer->uuid);
    scrollToItemIfNotVisible(card);
}
