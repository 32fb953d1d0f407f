#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/Uuid.h"
#include "base/basics.h"
#include "data/enums.h"

class XLogicEvent;
class XLogicRound;

namespace events {

// What the archer does to events in the browser. Each call asks what it needs to know, or refuses and says
// why. Records are looked up again when the answer comes, since the app may have been suspended.
class EventEditor {
public:
    struct Options {
        Required<Uuid> archer;
        Required<std::function<void(const XLogicEvent&)>> eventAdded;
        Required<std::function<void(const XLogicRound&)>> roundAdded;  // to an event that already existed
        Required<std::function<void(const Uuid& event)>> moved;        // to another date
        Required<std::function<void(const Uuid&)>> deleted;
    };
    explicit EventEditor(Options options) : options_(std::move(options)) {}

    void addEvent(XEnumCategoryType);       // with its first round
    void addTournament(XEnumCategoryType);  // for matches of friends, with an event in it
    void addRound(const Uuid& event);
    void addMatch(const Uuid& event);  // with this archer's round
    void joinMatch(const Uuid& match);
    void rename(const Uuid& event);  // with the tournament whose name it shows
    void configure(const Uuid& event);
    void deleteEvent(const Uuid&);
    void deleteRound(const Uuid&);
    void deleteEnd(const Uuid&);

private:
    void askToDelete(std::string question, std::function<void()> erase);
    std::function<void(bool isGone)> awaitDeletion(const Uuid&);

    Options options_;
    Scope scope_;
};

}  // namespace events
