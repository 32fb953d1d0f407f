/*
 * Asks the cloud service for one archer's journal and shows the reply as a read-only list. The
 * constructor makes the request and, if that call succeeds, returns with nothing drawn;
 * showEntries() builds the list when the reply comes. If the call returns false, a line of text
 * says that the service is not available.
 */
#include "social/coach/XDWidgetJournalRemote.h"

#include <nlohmann/json.hpp>

#include "XDCommon/texts/XDText.h"
#include "base/tr.h"
#include "cloud/operations.h"
#include "journal/entries/XDPickerJournal.h"

XDWidgetJournalRemote::XDWidgetJournalRemote(const Route& route, ui::Size room)
    : owner_(*route.journalOwnerUUID), room_(room) {
    const auto show = [this](const Json& reply) { showEntries(reply); };
    if (utilsCloud::fetchArcherJournal(owner_, {scope_, {.ok = show}})) return;
    appendItem<XDText>({.text = tr("utilsCloudCommunications_notAvailable"),
                        .x = 10,
                        .y = 30,
                        .width = room.w - 20,
                        .font = BoldFontName,
                        .fontSize = 14});
}

void XDWidgetJournalRemote::showEntries(const Json& reply) {
    constexpr double top = 10;
    XLogicLogEntry::Entries entries;
    // A reply without logEntries counts as an empty list, which shows the journal_empty message,
    // and a record that gives no entry is skipped.
    for (const Json& record : member<Json>(reply, "logEntries").value_or(Json::array()))
        if (auto entry = XLogicLogEntry::populateFauxLogEntry(record)) entries.push_back(std::move(entry));
    appendItem<XDPickerJournal>({.maxWidth = room_.w - 3,
                                 .maxHeight = room_.h - top,
                                 .ownerUUID = owner_,
                                 .entries = std::move(entries),
                                 .isReadOnly = true,
                                 .noPickerItemsMessage = tr("journal_empty")},
                                {.x = 1, .y = top});
}
