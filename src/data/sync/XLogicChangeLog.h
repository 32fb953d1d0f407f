#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "base/Scope.h"
#include "base/Uuid.h"

namespace data {

class Push;

enum class PushResult {
    NothingPending,
    UnderWay,  // one of `Pushed` is called
    NotSent,   // the service is not available; the entry waits for `restartCommunications`
};

struct Pushed {
    std::function<void()> done;  // with the entry: the next one can go

    // The service has a change of the same record for this device. The entry waits until that is pulled;
    // without such a handler it is given up.
    std::function<void()> behind{};

    std::function<void()> failed{};  // the entry is PENDING again
};

}  // namespace data

// The outbox: which records the service has yet to hear of. A record has at most one entry that is PENDING;
// one that is SENT is on its way, and takes in no later change. `uploadsWaiting` tells their number.
//
// One that has failed twice in a row lets the others pass, but for the parts of a record that the service
// does not know yet. It is tried again after some seconds, and then less and less often.
class XLogicChangeLog {
public:
    bool getStoreToLogEnabled() const;
    void enableStoreToLog();
    void disableStoreToLog();  // and empties it

    // `XLogicSyncable` calls them; so must whoever changes a synced row by a statement. Nothing while it is
    // off.
    void saveTableRecord(std::string_view table, const Uuid&, bool isNew);
    void deleteTableRecord(std::string_view table, const Uuid&);

    int getPendingRecordCount() const;  // entries in either state
    int countUnsentChanges() const;     // the same without the lines of the system log
    bool isSending() const;             // one is SENT
    // A request may still reach the service. Its answer no longer counts after `restartCommunications`, but
    // what it sends does.
    bool isPushUnderWay() const { return !underWay_.expired(); }
    // "insert", "update" or "delete"; empty: the service has heard all of it.
    std::string waitingAction(std::string_view table, const Uuid&) const;
    void forgetRecord(std::string_view table, const Uuid&);  // what the service has done to it counts
    void purgeChangeLog();

    // Inserts and updates go first, parents before children; then deletions, children before parents.
    data::PushResult pushNextRowToCloud(data::Pushed);
    void restartCommunications();  // what is SENT is PENDING again, and replies to it no longer count
    void retryFailed();            // those that have let others pass need not wait any longer
    std::optional<double> msToNextRetry() const;  // none: no such one waits

    // Runs once, five seconds after the next change.
    void registerNewEntryCallback(std::function<void()>);
    void stopSynchronization();  // no such call any more

private:
    friend class data::Push;

    void createLogEntry(std::string_view table, const Uuid&, std::string_view action);
    void backToPending(std::optional<std::int64_t> rowid, std::string_view error);  // none: all
    void countChangedBy(int entries);
    void changed(const Uuid&);

    void letOthersPass(const Uuid&);

    struct Rest {
        double pauseMs, until;  // by `Clock::ms`
    };
    std::weak_ptr<void> underWay_;    // held by each push until its answer
    std::int64_t lastFailed_ = 0;     // the entry
    std::map<Uuid, Rest> overtaken_;  // the records whose entries let others pass
    std::function<void()> newEntryCallback_;
    Timer wakeUp_ = Timer::None;
    int restarts_ = 0;
};

XLogicChangeLog& changeLog();
