#pragma once

#include <set>

#include "base/Scope.h"
#include "data/enums.h"
#include "model/scoring/TotalledRecord.h"

class XLogicLocation;
class XLogicRound;
class XLogicSet;

// A practice or competition of one archer at one place, with its rounds.
class XLogicEvent final : public TotalledRecord {
public:
    struct Options {
        Required<XEnumCategoryType> categoryTypeEnum;
        std::optional<Uuid> archerUUID{};  // needed in the archer's edition, ignored in the coach's
        XEnumEventType eventType = XEnumEventType::PRACTICE;
        std::optional<Uuid> locationUUID{};  // none: the last choice
        // The event becomes a competition with the name, date and place of the tournament.
        std::optional<Uuid> tournamentUUID{};
        std::optional<Uuid> teamUUID{};
        Uuid uuid{};  // empty: a new one
    };
    static Ptr<XLogicEvent> createEvent(const Options&);  // stored, and locked to this device

    // If there is none, the first throws, and the others return nullptr.
    static Ptr<XLogicEvent> fetchEvent(const Uuid&);
    static Ptr<XLogicEvent> fetchEventIfExists(const std::optional<Uuid>&);
    static Ptr<XLogicEvent> fetchArchersEventWithTournamentUUID(const Uuid& ownerUUID,
                                                                const Uuid& tournamentUUID);
    static Ptr<XLogicEvent> fetchArchersEventForCoachesTournament(const Uuid& archerUUID,
                                                                  const Uuid& tournamentUUID);
    // Only an event of the current user, though a coach's device also has those of other archers.
    static Ptr<XLogicEvent> fetchEventContainingMatch(const Uuid& matchUUID);
    // Creates it if there is none.
    static Ptr<XLogicEvent> findCategoryEventForArcherAtTournament(const Uuid& coachUUID,
                                                                   const Uuid& archerUUID,
                                                                   const Uuid& tournamentUUID,
                                                                   XEnumCategoryType);

    static void eraseEventsAt(const Uuid& tournamentUUID);

    // Computes the totals of these events, their rounds and end-sets from the arrows. Those from the service
    // come from one device, which may not have had the arrows of another.
    static void recomputeTotals(const std::set<Uuid>& events);

    // For all events, after restoring a backup or leaving the account. The second works in slices, and after
    // each event reports its number of scored shots.
    static void setDeviceToThisDevice();
    static void restoreAnalysisData(Scope&, std::function<void(int)> progressUpdate,
                                    std::function<void()> onComplete);

    const char* table() const override { return "event"; }
    std::optional<std::string> whyLocked() const override;
    void setDeviceLock(std::optional<std::string> deviceUUID);  // the owner can do this on any device

    std::vector<Ptr<XLogicRound>> rounds() const;
    [[nodiscard]] std::vector<Ptr<XLogicRound>> sortRounds(SortOrder) const;  // by date
    Ptr<XLogicRound> findRoundWithUUID(const Uuid&) const;
    Ptr<XLogicSet> fetchEndSetGivenUUID(const Uuid&) const;
    Ptr<XLogicRound> assertNewRound(Ptr<XLogicRound>);  // adds and stores it

    // If the archer takes part in a tournament or match, these withdraw first, so `done` may be called later.
    // If nothing was deleted, the archer has been told why. Matches that the archer has created in the event
    // are deleted with it, so check before that no friends take part.
    using Deleted = std::function<void(bool isGone)>;
    void deleteEvent(Scope& asker, Deleted done);
    void deleteRound(Scope& asker, const XLogicRound&, Deleted done);

    // Also moves the rounds that are not begun. For a past day, asks whether to move the scores, too. After a
    // "yes" they are always moved with the event.
    void setStartDate(std::int64_t);
    void updateRoundDatesIfUnstarted();
    void updateShotDataForHistoricalDate();

    // Brings a round that was prepared on an earlier day to today, when its first arrow is entered, and with
    // it the event, if nothing else was shot there. A coach's event comes with its tournament, at the first
    // arrow of all. Days that the archer has chosen stay, and those of other tournaments. Ends call it
    // themselves.
    void followFirstArrow(XLogicRound&);

    bool canShowFace() const override;                        // only if all faces belong to one group
    std::vector<PlottedShot> getShotArrows() const override;  // only those placed on a face
    void updateHasPicts();
    Ptr<XLogicLocation> location() const;  // nullptr: not on this device
    const Uuid& shooter() const;           // `archerUUID`, which events of coaches who shoot themselves lack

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
    bool isHistorical = false;  // scored later: the scores have the date of the event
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

    std::pair<Uuid, XEnumEventType> analysed_;  // location and type in its rows of `analysis`
};
