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
class XLogicRound;

// A competition, matches between friends at different places, or the events that a coach scores on one day.
// Each archer has an event of their own in it.
class XLogicTournament final : public XLogicSyncable {
public:
    static Ptr<XLogicTournament> fetchTournamentIfExists(const std::optional<Uuid>&);
    static Ptr<XLogicTournament> fetchMostRecent();  // the last changed; nullptr: none, it says so

    struct Options {
        XEnumTournamentType type = XEnumTournamentType::VIRTUAL;
        std::optional<XEnumParticipationPolicy> policy{};  // none: the last choice
        std::optional<Uuid> locationUUID{};                // none: the last choice
        std::string namePrefix{};                          // before its number; empty: "Tournament"
    };
    static Ptr<XLogicTournament> createTournament(const Options&);  // unpublished, owned by the current user
    static std::string nextName(const std::string& prefix);         // for the next one

    static std::vector<Ptr<XLogicTournament>> fetchCoachEvents();  // those of the current user, newest first
    static std::vector<Ptr<XLogicRound>> findArchersRoundsForTournament(  // read-only, newest first
        const Uuid& tournament, const Uuid& archer);

    // Someone else's with its matches, read-only. nullptr: this device cannot show it; the system log has a
    // line. Matches that it cannot show are left out.
    static Ptr<XLogicTournament> populateFauxTournament(const Json& serverRecord);

    const char* table() const override { return "tournament"; }
    bool isLocked() const override { return false; }
    void save() override;
    void publish();
    bool publishMatches();  // all of them; false: none, since one has no round type yet

    // A coach's device refuses to erase what is published, and takes the matches along.
    bool canDelete() const;
    void erase() override;

    // The events of a coach's tournament have its name, place and day, and are deleted with it.
    bool isCoachEvent() const { return tournamentTypeEnum == XEnumTournamentType::COACH_EVENT; }
    void setName(const std::string&);
    void setLocation(const Uuid&);
    void setStartDate(std::int64_t);
    void deleteCascadeAll();
    void eraseMatches();

    std::vector<Ptr<XLogicMatch>> matches() const;        // newest first
    std::vector<Ptr<XLogicMatch>> matchesToJoin() const;  // those that this archer has not joined
    [[nodiscard]] std::vector<Ptr<XLogicMatch>> sortMatches(SortOrder) const;  // by date
    int attachedRoundCount() const;                                            // of all archers
    bool isShot() const;                                                       // by any of them
    // When this round was last shot, or if it never was, any round here. A correction does not count.
    std::optional<std::int64_t> lastShotIn(const Uuid& round) const;
    Ptr<XLogicLocation> location() const;
    std::string getDescriptionString() const;
    std::string getStartDateString() const;
    std::string getStartTimeString() const;
    std::string getEndDateString() const;
    std::string getEndTimeString() const;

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
    std::vector<Ptr<XLogicMatch>> shown_;  // the matches of someone else's
    Ptr<XLogicLocation> shownLocation_;
};

// By start date, then by name.
[[nodiscard]] std::vector<Ptr<XLogicTournament>> sortTournaments(std::vector<Ptr<XLogicTournament>>,
                                                                 SortOrder);
