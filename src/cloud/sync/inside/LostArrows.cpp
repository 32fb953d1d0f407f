#include "cloud/sync/inside/LostArrows.h"

#include "base/text/TextMap.h"
#include "base/tr.h"
#include "model/scoring/events/XLogicEvent.h"

namespace cloud {

// The search begins at the deleted record (the "+" leaves SQLite no other choice), since thousands of changes
// may wait to be sent.
void LostArrows::note(std::string_view table, const Uuid& deleted) {
    static const TextMap<std::string> columns{{"event", "eventUUID"},
                                              {"round", "roundUUID"},
                                              {"endSet", "setUUID"},
                                              {"end", "endUUID"},
                                              {"shot", "shot.uuid"}};
    // The parts of an event that were deleted with it can come before it.
    if (const auto event = byEvent_.find(deleted); event != byEvent_.end()) event->second.isWhole = true;
    const auto column = columns.find(table);
    if (column == columns.end()) return;
    Query arrows(R"(SELECT eventUUID, count(*) FROM shot JOIN "end" ON "end".uuid=endUUID
                    JOIN endSet ON endSet.uuid=setUUID JOIN round ON round.uuid=roundUUID
                    WHERE shot.score IS NOT NULL AND (shot.serverUpdateSeconds IS NULL OR
                        +shot.uuid IN (SELECT recordUUID FROM changeLog WHERE tablename='shot')) AND )" +
                     column->second + "=:uuid GROUP BY eventUUID",
                 {{"uuid", deleted}});
    int count = 0;
    for (Uuid id; arrows.next(id, count);) {
        const auto event = XLogicEvent::fetchEventIfExists(id);
        if (!event) continue;
        Loss& loss = byEvent_[id];
        loss.event = event->getDisplayString();
        loss.isWhole |= id == deleted;
        loss.arrows += count;
    }
}

std::string LostArrows::text() const {
    std::string text;
    for (const auto& [event, loss] : byEvent_)
        text +=
            (text.empty() ? "" : "\n") +
            tr(loss.isWhole ? "cloudSync_eventDeleted" : "cloudSync_partDeleted", loss.event, loss.arrows);
    return text;
}

}  // namespace cloud
