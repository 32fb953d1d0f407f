/*
 * Opens a journal in a popup that belongs to `owner`, with a click and a default title if the
 * caller gives none.
 */
#include "journal/entries/openJournal.h"

#include "app/Navigation.h"
#include "base/Notices.h"
#include "base/tr.h"
#include "display/popups/XDBlockingPopup.h"
#include "journal/entries/XDJournal.h"

void journal::openJournal(Scope& owner, const route::XDJournal& route, const JournalPopup& popup) {
    // Captures the route by value, because the popup calls this builder with the size of its
    // content and may outlive the caller's route.
    const auto panel = [route](double width, double height) {
        return std::make_shared<XDJournal>(route, ui::Size{width, height});
    };
    notices().playSound("click");
    nav().popup<XDBlockingPopup>(owner, {.padding = 8,
                                         .title = popup.title.empty() ? tr("journal_title") : popup.title,
                                         .subtitle = popup.subtitle,
                                         .userUUID = *route.ownerUUID,
                                         .contentBuilder = panel,
                                         .exitCallback = popup.exitCallback});
}
