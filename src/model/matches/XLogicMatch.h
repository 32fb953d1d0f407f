#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/enums.h"
#include "model/scoring/RoundOptions.h"

class XLogicRoundType;
class XLogicTournament;

// A round that several archers shoot, each in an event of their own. Only the service knows who takes part.
class XLogicMatch final : public XLogicSyncable {
public:
    static Ptr<XLogicMatch> fetchMatchIfExists(const std::optional<Uuid>&);
    static Ptr<XLogicMatch> fetchMostRecentMatch();  // the last changed; nullptr: none, it says so
    static bool doesMatchHaveRound(const Uuid&);     // whether the archer of this device has joined it

    // Publishes it and opens it for shooting. The tournament must be published.
    static Ptr<XLogicMatch> createMatch(const XLogicTournament&, const XLogicRoundType&, const RoundOptions&,
                                        XEnumCategoryType);
    static std::string nextName();  // for the next match

    // Tells the service who takes part: the owner has joined, the others are invited.
    void announceParticipants(const std::vector<Uuid>& invited) const;

    // Someone else's, read-only. nullptr: this device cannot show it; the system log has a line.
    static Ptr<XLogicMatch> populateFauxMatch(const Json& serverRecord);

    const char* table() const override { return "match"; }
    void save() override;
    bool canEnableShooting() const { return isPublished; }
    bool enableShooting();                           // stored when it returns true; throws if it cannot be
    bool canDelete() const { return !isPublished; }  // otherwise a coach's device refuses to erase it
    void erase() override;                           // with invitations that have not been sent yet

    Ptr<XLogicRoundType> roundType() const;  // nullptr: not chosen, or unknown on this device
    std::string getDescriptionString() const;
    std::string getStartDateString() const;
    std::string getStartTimeString() const;
    std::string getEndDateString() const;
    std::string getEndTimeString() const;
    int endSetsInMatch() const;  // 0 without a round type

    std::string name;
    std::optional<std::string> description;
    Uuid tournamentUUID;
    std::int64_t startDate = 0, endDate = 0;
    std::optional<Uuid> roundTypeUUID, scoringStyleUUID;
    int maxArchers = 0;
    bool isPublished = false, isShootingEnabled = false;

    // From the service: how many take part, and the status of this device's archer.
    struct ParticipationCounts {
        int invited = 0, joined = 0;
    };
    std::optional<ParticipationCounts> participationCounts;
    std::optional<XEnumArcherMatchStatus> archerAssociation;

protected:
    void columns(Columns&) override;

private:
    std::string options_;             // the `RoundOptions` for its archers as JSON
    Ptr<XLogicRoundType> shownType_;  // of someone else's, if it is unknown on this device
};
