#include "reports/exports/inside/facts.h"

#include "base/text/utilsString.h"
#include "base/tr.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/people/XLogicLocation.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/scoreLine.h"
#include "model/targets/XLogicScoringStyle.h"

namespace reports::exports {
namespace {

template <class Record>
std::string nameOf(const Ptr<Record>& record) {
    return record ? record->getDisplayString() : tr("unknown");
}

std::string latestEntry(const Uuid& record, XEnumLogEntryType type) {
    const auto entry = XLogicLogEntry::fetchMostRecentForObjectOfType(record, type);
    return entry ? entry->getDisplayString() : "";
}

}  // namespace

std::vector<Ptr<XLogicSet>> setsInOrder(const XLogicRound& round) {
    return round.sortSets(SortOrder::Increasing);
}

std::vector<Ptr<XLogicSet>> setsInOrder(const XLogicEvent& event) {
    std::vector<Ptr<XLogicSet>> all;
    for (const auto& round : event.sortRounds(SortOrder::Increasing))
        std::ranges::copy(round->endSets(), std::back_inserter(all));
    return all;
}

std::string roundBeginningWith(std::size_t place, const std::vector<Ptr<XLogicSet>>& sets) {
    const Uuid& round = sets[place]->roundUUID;
    if (place > 0 && sets[place - 1]->roundUUID == round) return "";
    return sets[place]->round()->getDisplayString();
}

std::string whose(const Ptr<XLogicUser>& archer) {
    return nameOf(archer);
}

Gear::Gear(const Ptr<XLogicUser>& archer) {
    const auto setup = archer ? archer->fetchCurrentEquipConfig() : nullptr;
    bow = nameOf(setup ? setup->bow() : nullptr);
    quiver = nameOf(setup ? setup->quiver() : nullptr);
}

std::string when(const XLogicEvent& event) {
    return event.getDateString() + "  " + event.getTimeString();
}
std::string where(const XLogicEvent& event) {
    return nameOf(event.location());
}
std::string scoring(const XLogicRound& round) {
    return nameOf(round.scoringStyle);
}
std::string latestComment(const XLogicEvent& event) {
    return latestEntry(event.uuid, XEnumLogEntryType::EVENT);
}
std::string notesAbout(const Uuid& location) {
    return XLogicLocation::takesNotes(location) ? latestEntry(location, XEnumLogEntryType::LOCATION) : "";
}

std::vector<std::pair<std::string, std::string>> matchFacts(const XLogicSet& set) {
    if (!set.isMatch()) return {};
    std::vector<std::pair<std::string, std::string>> facts{{tr("match"), resultOf(set.fetchMatchSummary())}};
    if (const auto opponent = set.round()->matchOpponentTypeEnum)
        facts.emplace_back(tr("opponent"), getDisplayString(*opponent));
    return facts;
}

std::string label(const std::string& word) {
    return utilsString::trim(tr("labelAndValue", word, ""));
}

}  // namespace reports::exports
