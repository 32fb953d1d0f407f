/*
 * Gathers the facts that the exports print around the scores, and puts the end-sets in order. A
 * list from setsInOrder is what Gear and roundBeginningWith work on, the one to find the setups in
 * use, the other to see where a new round begins. A missing record turns into the translated word
 * for unknown, while a missing journal entry turns into an empty text that callers can test for.
 * All texts are returned unescaped, so a page has to escape them itself.
 */
#include "reports/exports/inside/facts.h"

#include <algorithm>

#include "base/text/utilsString.h"
#include "base/time/utilsDate.h"
#include "base/tr.h"
#include "model/equipment/XLogicBow.h"
#include "model/equipment/XLogicEquipConfig.h"
#include "model/equipment/XLogicQuiver.h"
#include "model/journal/XLogicLogEntry.h"
#include "model/people/XLogicLocation.h"
#include "model/people/XLogicUser.h"
#include "model/rounds/XLogicRoundType.h"
#include "model/scoring/XLogicEnd.h"
#include "model/scoring/XLogicRound.h"
#include "model/scoring/XLogicSet.h"
#include "model/scoring/scoreLine.h"
#include "model/scoring/shots/XLogicShot.h"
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

// In the order in which they were shot with.
std::vector<std::optional<Uuid>> setupsOf(const std::vector<Ptr<XLogicSet>>& sets) {
    // Shots without a score or a setup are passed over. Setups A, B, A give A, B, as each one is
    // looked up in the list before it is added.
    std::vector<std::optional<Uuid>> setups;
    for (const auto& set : sets)
        for (const auto& end : set->ends())
            for (const auto& shot : end->shots())
                if (const auto& setup = shot->equipConfigUUID;
                    shot->score && setup && std::ranges::count(setups, setup) == 0)
                    setups.push_back(setup);
    return setups;
}

// The earliest placement time in the end-set, or nothing if no arrow was shot. An end without
// shots taken does not count, even if it has a time.
std::optional<std::int64_t> firstArrowOf(const XLogicSet& set) {
    std::optional<std::int64_t> first;
    for (const auto& end : set.ends())
        if (const auto shot = end->getFirstPlacementTime(); shot && end->shotsTakenCount() > 0)
            first = std::min(*shot, first.value_or(*shot));
    return first;
}

// "Hoyt, Hall": each name once.
std::string listed(const std::vector<std::string>& names) {
    std::string list;
    for (auto name = names.begin(); name != names.end(); ++name)
        if (std::find(names.begin(), name, *name) == name) list += (list.empty() ? "" : ", ") + *name;
    return list;
}

}  // namespace

std::vector<Ptr<XLogicSet>> setsInOrder(const XLogicRound& round) {
    return round.sortSets(SortOrder::Increasing);
}

std::vector<Ptr<XLogicSet>> setsInOrder(const XLogicEvent& event) {
    std::vector<Ptr<XLogicSet>> all;
    // The end-sets of a round stay together, which roundBeginningWith relies on.
    for (const auto& round : event.sortRounds(SortOrder::Increasing))
        std::ranges::copy(round->endSets(), std::back_inserter(all));
    return all;
}

std::string roundBeginningWith(std::size_t place, const std::vector<Ptr<XLogicSet>>& sets) {
    const Uuid& round = sets[place]->roundUUID;
    // Compares with the end-set before, so the list must be in the order of setsInOrder. Two
    // end-sets of one round and then one of another give a name at places 0 and 2 and an empty
    // text at 1. The place must be within the list.
    if (place > 0 && sets[place - 1]->roundUUID == round) return "";
    return sets[place]->round()->getDisplayString();
}

std::string whose(const Ptr<XLogicUser>& archer) {
    return nameOf(archer);
}

Gear::Gear(const Ptr<XLogicUser>& archer, const std::vector<Ptr<XLogicSet>>& sets) {
    std::vector<std::optional<Uuid>> setups = setupsOf(sets);
    // Without an archer this leaves one empty entry, so the loop still runs once.
    if (setups.empty()) setups = {archer ? archer->currentEquipConfigUUID : std::nullopt};
    std::vector<std::string> bows, quivers;
    for (const auto& uuid : setups) {
        const auto setup = fetch<XLogicEquipConfig>(uuid);
        bows.push_back(nameOf(setup ? setup->bow() : nullptr));
        quivers.push_back(nameOf(setup ? setup->quiver() : nullptr));
    }
    // Setups can share a bow and differ in the quiver, so repeats are dropped from each list
    // separately.
    bow = listed(bows);
    quiver = listed(quivers);
}

std::string when(const XLogicEvent& event) {
    return event.getDateString() + "  " + event.getTimeString();
}

// An end-set has the date of its round, also if it was shot on the second day of that. One that is dated
// before it was made was shot then, and its arrows were entered later.
std::string when(const XLogicSet& set) {
    // The id tells when the end-set was made. Say it is dated 3 May and its first arrow was placed
    // on 4 May at 10:15: if it was made on 3 May, the time of the arrow is shown, but if it was
    // made on 5 May, its own date is.
    const bool wasEnteredLater = set.date < utilsDate::beginOfDay(utilsUUID::timeOf(set.uuid));
    if (const auto first = firstArrowOf(set);
        first && !wasEnteredLater && !utilsDate::areOfOneDay(*first, set.date))
        return utilsDate::formatted(*first, utilsDate::dayPattern) + "  " +
               utilsDate::formatted(*first, "%H:%M");
    return set.getDateString() + "  " + set.getTimeString();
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
    // The journal is searched only for a location that takes notes.
    return XLogicLocation::takesNotes(location) ? latestEntry(location, XEnumLogEntryType::LOCATION) : "";
}

std::vector<std::pair<std::string, std::string>> matchFacts(const XLogicSet& set) {
    if (!set.isMatch()) return {};
    std::vector<std::pair<std::string, std::string>> facts{{tr("match"), resultOf(set.fetchMatchSummary())}};
    // The opponent is recorded with the round, not with the end-set, and is left out if none is
    // set.
    if (const auto opponent = set.round()->matchOpponentTypeEnum)
        facts.emplace_back(tr("opponent"), getDisplayString(*opponent));
    return facts;
}

std::string label(const std::string& word) {
    // The translated pattern decides on the punctuation. Filled with an empty value it can end in
    // a blank, which is trimmed.
    return utilsString::trim(tr("labelAndValue", word, ""));
}

}  // namespace reports::exports
