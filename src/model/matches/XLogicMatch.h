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

// A round that several archers shoot, each on their own target and in an event of their own. Who takes part
// is known to the service.
class XLogicMatch final : public XLogicSyncable {
public:
    static Ptr<XLogicMatch> fetchMatchIfExists(const std::optional<Uuid>&);
    static bool doesMatchHaveRound(const Uuid&);  // this archer's, in a match that is on this device

    // Published and open for shooting. The tournament must be published.
    static Ptr<XLogicMatch> createMatch(const XLogicTournament&, const XLogicRoundType&, const RoundOptions&,
                                        XEnumCategoryType);
    static std::string nextName();  // of the next match that is made

    // Tells the service who takes part: the owner has joined, the others are invited.
    void stateParticipants(const std::vector<Uuid>& invited) const;

    // Someone else's, to be looked at. nullptr, and a line in the system log: this device cannot show it.
    static Ptr<XLogicMatch> populateFauxMatch(const Json& serverRecord);

    const char* table() const override { return "match"; }
    void save() override;
    void erase() override;  // with the invitations that have not gone out yet

    Ptr<XLogicRoundType> roundType() const;  // nullptr: not chosen, or unknown here
    RoundOptions options() const;
    std::string getDescriptionString() const;
    std::string getStartDateString() const;
    std::string getEndDateString() const;

    std::string name;
    std::optional<std::string> description;
    Uuid tournamentUUID;
    std::int64_t startDate = 0, endDate = 0;
    std::optional<Uuid> roundTypeUUID, scoringStyleUUID;
    int maxArchers = 0;
    bool isPublished = false, isShootingEnabled = false;

    // Only the service knows them: how many take part, and the viewing archer's status.
    struct ParticipationCounts {
        int invited = 0, joined = 0;
    };
    std::optional<ParticipationCounts> participationCounts;
    std::optional<XEnumArcherMatchStatus> archerAssociation;

protected:
    void columns(Columns&) override;

private:
    std::string options_;             // the round options, as a JSON text
    Ptr<XLogicRoundType> shownType_;  // of a record to be looked at
};
