#pragma once

#include "model/scoring/events/XLogicEvent.h"

class XLogicUser;

namespace reports::exports {

// All summaries and the spreadsheet follow these orders.
std::vector<Ptr<XLogicSet>> setsInOrder(const XLogicRound&);
std::vector<Ptr<XLogicSet>> setsInOrder(const XLogicEvent&);

// Stands above an end-set with which another round begins; empty: it has the same one, or there is only one.
std::string roundBeginningWith(std::size_t place, const std::vector<Ptr<XLogicSet>>& sets);

// What stands above the scores. What is missing on this device is called unknown.
std::string whose(const Ptr<XLogicUser>& archer);
struct Gear {
    explicit Gear(const Ptr<XLogicUser>& archer);  // of the current setup
    std::string bow, quiver;
};
std::string when(const XLogicEvent&);
std::string where(const XLogicEvent&);
std::string scoring(const XLogicRound&);
std::string latestComment(const XLogicEvent&);  // of the journal; empty: none
std::string notesAbout(const Uuid& location);   // likewise

// Of an elimination match: how it stands, and against whom. Empty: it is none.
std::vector<std::pair<std::string, std::string>> matchFacts(const XLogicSet&);

std::string label(const std::string& word);  // "Date:"

}  // namespace reports::exports
