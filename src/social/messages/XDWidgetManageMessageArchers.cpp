/*
 * Builds a column with an explanation, a button row, a divider and a list of archers with
 * checkboxes, then sends one text to the archers that are included. The row opens the shared
 * message dialog, which hands its words and picture back to the send handler. That handler reads
 * the list at that moment, saves the messages inside one transaction, shows how many were sent and
 * closes the tab.
 */
#include "social/messages/XDWidgetManageMessageArchers.h"

#include "XDCommon/texts/standardTexts.h"
#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "data/sql/Transaction.h"
#include "display/quickTabs/XDQuickTabHolder.h"
#include "display/rows/AddRow.h"
#include "model/people/XLogicMessage.h"
#include "platform/transitions.h"
#include "social/coach/ArcherRows.h"
#include "social/messages/writeMessage.h"

XDWidgetManageMessageArchers::XDWidgetManageMessageArchers(const Route& route, ui::Size room) {
    const auto advice = add(newSplaination({.text = tr("xdArcherMessageSlidePanel_splaination"),
                                            .at = {5, 4, ui::TopLeft},
                                            .width = room.w - 10}));
    // The rest is placed from the measured height of the explanation, so a longer translation
    // pushes it down and shortens the list. With an explanation 40 high, the row is at 48, the
    // divider at 87, and the list starts at 89 with room.h - 89 left.
    const double buttonTop = advice->size().h + 8;
    appendItem<AddRow>({.maxWidth = room.w - 8,
                        .buttonName = "PLUS",
                        .caption = tr("secenArcherMessages_createNewMessage"),
                        .add = [this] { doNewMessage(); }},
                       {.x = 4, .y = buttonTop});

    const double top = buttonTop + 39;
    add(ui::box({.at = {0, top, ui::TopLeft}, .size = {room.w, 2}, .fill = "ORANGE"}));
    archers_ = appendItem<social::ArcherRows>({.maxWidth = room.w,
                                               .maxHeight = room.h - top - 2,
                                               .archers = social::fetchArchersInView(*route.coachUUID),
                                               .includeCheckbox = true,
                                               .selectionChangeAction = route.selectionChangeAction,
                                               .selectArcherAction = route.selectArcherAction,
                                               .noArchers = tr("xdArcherMessageSlidePanel_noArchersWarning")},
                                              {.y = top + 2});
    ui::from(scope_, *this, {.alpha = 0, .ms = 300});
}

void XDWidgetManageMessageArchers::doNewMessage() {
    // No picture owner is given, because the messages are only created in send, one for each
    // receiver.
    social::writeMessage(scope_, tr("sceneOverlayMessage_composeToGroup"), {},
                         std::bind_front(&XDWidgetManageMessageArchers::send, this));
}

void XDWidgetManageMessageArchers::send(const std::string& text, const std::optional<Uuid>& picture) {
    const auto receivers = archers_->included();
    // The saves run between here and the commit. If one throws, the commit, the notice and the
    // closing of the tab are skipped.
    Transaction transaction;
    for (const Uuid& archer : receivers) {
        const auto message = XLogicMessage::newFor(archer, XEnumMessageType::TO_USER);
        message->content = text;
        message->mediaUUID = picture;
        message->save();
    }
    transaction.commit();
    notices().transientWarning(tr("xdArcherMessageSlidePanel_messageSent", int(receivers.size())), 2000);
    // Later, because the tab holds the dialog that is still running this handler.
    nav().showing().after(0, [] { gQuickTabs().deactivateTab(QuickTab::MESSAGEARCHERS); });
}
