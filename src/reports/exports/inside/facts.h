#pragma once

#include "model/scoring/events/XLogicEvent.h"

class XLogicUser;

namespace reports::exports {

// The order of the end-sets in all summaries and in the spreadsheet.
std::vector<Ptr<XLogicSet>> setsInOrder(const XLogicRound&);
std::vector<Ptr<XLogicSet>> setsInOrder(const XLogicEvent&);

// The name of the round that begins with this end-set; empty: none does.
std::string roundBeginningWith(std::size_t place, const std::vector<Ptr<XLogicSet>>& sets);

// The facts above the scores. A record that is not on this device is called unknown.
std::string whose(const Ptr<XLogicUser>& archer);
struct Gear {  // with which these end-sets were shot or, before the first arrow, the archer's current setup
    Gear(const Ptr<XLogicUser>& archer, const std::vector<Ptr<XLogicSet>>&);
    std::string bow, quiver;
};
std::string when(const XLogicEvent&);
std::string when(const XLogicSet&);
std::string where(const XLogicEvent&);
std::string scoring(const XLogicRound&);
std::string latestComment(const XLogicEvent&);  // from the journal; empty: none
std::string notesAbout(const Uuid& location);   // also from the journal

// The state and the opponent of an elimination match; empty: there is none.
std::vector<std::pair<std::string, std::string>> matchFacts(const XLogicSet&);

std::string label(const std::string& word);  // "Date:"

}  // namespace reports::exports
