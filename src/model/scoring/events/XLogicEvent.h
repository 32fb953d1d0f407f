#pragma once

#include <set>

#include "base/Scope.h"
#include "model/scoring/XLogicRound.h"

class XLogicLocation;

// One archer's practice or competition at one place, with all that was shot there.
class XLogicEvent final : public TotalledRecord {
public:
    struct Options {
        Required<XEnumCategoryType> categoryTypeEnum;
        std::optional<Uuid> archerUUID{};  // the archer's edition needs it, the coach's takes none
        XEnumEventType eventType = XEnumEventType::PRACTICE;
        std::optional<Uuid> locationUUID{};  // none: the last one
        // Makes it a competition with the name, date and place of the tournament.
        std::optional<Uuid> tournamentUUID{};
        std::optional<Uuid> teamUUID{};
        Uuid uuid{};  // empty: a new one
    };
    static Ptr<XLogicEvent> createEvent(const Options&);  // stored, and locked to this device

    // All but the first answer nullptr when there is none.
    static Ptr<XLogicEvent> fetchEvent(const Uuid&);
    static Ptr<XLogicEvent> fetchEventIfExists(const std::optional<Uuid>&);
    static Ptr<XLogicEvent> fetchArchersEventWithTournamentUUID(const Uuid& ownerUUID,
                                                                const Uuid& tournamentUUID);
    static Ptr<XLogicEvent> fetchArchersEventForCoachesTournament(const Uuid& archerUUID,
                                                                  const Uuid& tournamentUUID);
    // The current user's own. A coach's device holds those of other archers, too.
    static Ptr<XLogicEvent> fetchEventContainingMatch(const Uuid& matchUUID);
    // Created if there is none yet.
    static Ptr<XLogicEvent> findCategoryEventForArcherAtTournament(const Uuid& coachUUID,
                                                                   const Uuid& archerUUID,
                                                                   const Uuid& tournamentUUID,
                                                                   XEnumCategoryType);

    static void eraseEventsAt(const Uuid& tournamentUUID);

    // Brings the totals of these events, their rounds and end-sets in line with their arrows. The sums that
    // the service sends are those of one device, which may not have known the arrows of another.
    static void sumAnew(const std::set<Uuid>& events);

    // For all events: after a restored backup, and after leaving the cloud. The second works in slices, and
    // tells after each event how many scored shots it had.
    static void setDeviceToThisDevice();
    static void restoreAnalysisData(Scope&, std::function<void(int)> progressUpdate,
                                    std::function<void()> onComplete);

    const char* table() const override { return "event"; }
    std::optional<std::string> whyLocked() const override;
    void setDeviceLock(std::optional<std::string> deviceUUID);  // its owner may, on any device

    std::vector<Ptr<XLogicRound>> rounds() const { return parts<XLogicRound>(); }
    [[nodiscard]] std::vector<Ptr<XLogicRound>> sortRounds(SortOrder) const;  // by date
    Ptr<XLogicRound> findRoundWithUUID(const Uuid&) const;
    Ptr<XLogicSet> fetchEndSetGivenUUID(const Uuid&) const;
    Ptr<XLogicRound> assertNewRound(Ptr<XLogicRound>);  // stores it as the last

    // They withdraw from a tournament or match of the service first, so `done` may come later. It comes once;
    // when nothing was deleted, the archer has been told why. An event in which its owner has made matches
    // takes them along: see to it first that no friend is in them.
    using Deleted = std::function<void(bool isGone)>;
    void deleteEvent(Scope& asker, Deleted done);
    void deleteRound(Scope& asker, const XLogicRound&, Deleted done);

    // Rounds that are not begun go along. For a day gone by, the archer is asked whether the scores do too;
    // after a "yes" they always do.
    void setStartDate(std::int64_t);
    void updateRoundDatesIfUnstarted();
    void updateShotDataForHistoricalDate();

    Totals fetchScore() const override;
    bool canShowFace() const override;                        // all its shots, on faces of one group
    std::vector<PlottedShot> getShotArrows() const override;  // those placed on a face
    void updateHasPicts();
    Ptr<XLogicLocation> location() const;  // nullptr: not on this device

    std::string getDisplayString() const;
    std::string getDateString() const;
    std::string getTimeString() const;
    std::string getLocationString() const;

    std::string name;
    std::int64_t date = 0;
    std::optional<std::int64_t> endDate;
    std::optional<Uuid> archerUUID, teamUUID, tournamentUUID;
    Uuid locationUUID;
    XEnumEventType eventTypeEnum = XEnumEventType::PRACTICE;
    XEnumCategoryType categoryTypeEnum = XEnumCategoryType::TARGET;
    bool hasPicts = false, isSample = false;
    bool isHistorical = false;  // it was written down later, and its scores carry its date
    std::optional<std::string> lockedToDeviceUUID;

protected:
    void columns(Columns&) override;
    void loaded() override;
    void writeRow() override;
    void eraseAttachments() override;
    void partWasErased() override;

private:
    using TotalledRecord::erase;

    static Ptr<XLogicEvent> newEvent(const Options&);
    void insert();
    void eraseWithTournament();

    std::pair<Uuid, XEnumEventType> analysed_;  // location and type, as the analysis rows have them
};
