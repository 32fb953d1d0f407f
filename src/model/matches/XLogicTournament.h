#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/enums.h"
#include "data/settings/SortOrder.h"

class XLogicLocation;
class XLogicMatch;

// What several archers shoot in: a competition, a match of friends at different places, or the events that a
// coach scores on one day. Each archer has an event of their own in it.
class XLogicTournament final : public XLogicSyncable {
public:
    static Ptr<XLogicTournament> fetchTournamentIfExists(const std::optional<Uuid>&);

    struct Options {
        XEnumTournamentType type = XEnumTournamentType::VIRTUAL;
        std::optional<XEnumParticipationPolicy> policy{};  // none: the last one
        std::optional<Uuid> locationUUID{};                // none: the last one
        std::string namePrefix{};                          // before its number; empty: "Tournament"
    };
    static Ptr<XLogicTournament> createTournament(const Options&);  // the current user's, unpublished
    static std::string nextName(const std::string& prefix);         // of the next one that is made

    static std::vector<Ptr<XLogicTournament>> fetchCoachEvents();  // the current user's, the newest first

    // Someone else's with its matches, to be looked at. nullptr, and a line in the system log: this device
    // cannot show it. A match that it cannot show is left out.
    static Ptr<XLogicTournament> populateFauxTournament(const Json& serverRecord);

    const char* table() const override { return "tournament"; }
    bool isLocked() const override { return false; }
    void save() override;
    void publish();

    // The events of a coach's tournament carry its name and place, and are deleted with it.
    bool isCoachEvent() const { return tournamentTypeEnum == XEnumTournamentType::COACH_EVENT; }
    void setName(const std::string&);
    void setLocation(const Uuid&);
    void deleteCascadeAll();
    void eraseMatches();

    std::vector<Ptr<XLogicMatch>> matches() const;        // the newest first
    std::vector<Ptr<XLogicMatch>> matchesToJoin() const;  // in which this archer has no round
    Ptr<XLogicLocation> location() const;
    std::string getDescriptionString() const;
    std::string getStartDateString() const;
    std::string getEndDateString() const;

    std::string name;
    std::optional<std::string> description;
    std::int64_t startDate = 0, endDate = 0;
    std::optional<Uuid> locationUUID;
    XEnumTournamentType tournamentTypeEnum = XEnumTournamentType::VIRTUAL;
    XEnumParticipationPolicy participationPolicyEnum = XEnumParticipationPolicy::INVITE;
    int maxArchers = 0;
    bool isPublished = false, isRegistrationOpen = false;

protected:
    void columns(Columns&) override;

private:
    std::vector<Ptr<XLogicMatch>> shown_;  // of a record to be looked at
    Ptr<XLogicLocation> shownLocation_;
};

// By their start, then by name.
[[nodiscard]] std::vector<Ptr<XLogicTournament>> sortTournaments(std::vector<Ptr<XLogicTournament>>,
                                                                 SortOrder);
