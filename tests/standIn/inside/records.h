#pragma once

#include <span>

#include "standIn/inside/Call.h"

// Stores the records, and decides which devices are told of a change.
namespace standIn {

constexpr std::size_t mostPictureBytes = 1'000'000;  // of one reply

bool isSynced(const std::string& table);
const Record* find(const Service&, const std::string& table, const std::string& uuid);  // also a deleted one
// The parent's identifier; empty: it has none.
std::string parentOf(const std::string& table, const Json& row);
const Record* findParent(const Service&, const std::string& table, const std::string& parent);
bool isBeneathDeleted(const Service&, const std::string& table, const std::string& parent);
// Whether the row was deleted, itself or with what it belongs to. It is then never stored again, and the
// device of the call is told to delete it.
bool isGone(Call&, const std::string& table, const Json& row);

// Stores the row as the device of the call sends it. All other devices whose users may read it get the
// change.
Record& store(Call&, const std::string& table, Json row);
void erase(Call&, const std::string& table, const std::string& uuid);  // with all records that belong to it

// Whether the two are connected, and have both agreed to it.
bool areRelated(const Service&, const std::string& user, const std::string& other);
// Refuses unless the caller is that user or related to them.
void expectAccess(const Call&, const std::string& user);

void addReaders(Call&, const std::string& table, Record&);  // the readers that follow from its columns
void letRead(Call&, const std::string& table, const std::string& uuid, const std::string& user);
void letReadRoundType(Call&, const std::string& type, const std::string& user);  // with its parts
void letCoachRead(Call&, const std::string& archer, const std::string& coach, bool mayRead);

struct Level {
    // A table of parts, the column with their parent, and their name in a reply.
    const char *table, *column, *name;
};
inline constexpr Level roundTypeParts[] = {{"roundSet", "roundTypeUUID", "roundSets"},
                                           {"roundEnd", "roundSetUUID", "roundEnds"},
                                           {"roundArrow", "roundEndUUID", "roundArrows"}};
Json withParts(Call&, Json row, std::span<const Level>);
Json roundWithShots(Call&, Json round);  // its totals are counted from the arrows

struct Shots {  // scored ones, or those that the journal only counts
    std::int64_t date;
    int count;
    bool areScored;
};
std::vector<Shots> shotsOf(Call&, const std::string& archer);

// The newest picture that is attached to a record, or nullptr.
const std::pair<const std::string, Record>* pictureOf(Call&, const std::string& owner);

// Adds somebody to a match at its owner's request: the owner, or a friend, who gets an invitation.
void takePart(Call&, const Json& row);
std::vector<std::string> participantsOf(const Service&, const std::string& match);  // who have joined

}  // namespace standIn
