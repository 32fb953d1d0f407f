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
    UnderWay,  // one of the handlers in `Pushed` will be called
    NotSent,   // the service is not available; the entry waits for `restartCommunications`
};

struct Pushed {
    std::function<void()> done;  // the next entry can be sent

    // The service has a newer version of the record. The entry waits until this device has fetched that;
    // without such a handler it is dropped.
    std::function<void()> behind{};

    std::function<void()> failed{};  // the entry is PENDING again

    // If given, called in place of sending that an event or a part of one was deleted. The entry stays
    // PENDING.
    std::function<void()> beforeDeletion{};
};

}  // namespace data

// The outbox: an entry for each record whose changes must still be sent to the service. A record has at most
// one that is PENDING. One that is SENT is on its way, so a later change makes a new entry. `uploadsWaiting`
// tells how many there are.
//
// An entry that has failed twice in a row is put off: others are sent before it, except parts of a record
// that the service does not know yet. It is tried again after some seconds, and then less and less often.
class XLogicChangeLog {
public:
    bool getStoreToLogEnabled() const;
    void enableStoreToLog();  // from the first synchronisation on, also after the device has left its account

    // `XLogicSyncable` calls these. Code that changes a synced row by a statement must call them, too. They
    // do nothing while the log is off. What is deleted after the device has left its account stays in that.
    void saveTableRecord(std::string_view table, const Uuid&, bool isNew);
    void deleteTableRecord(std::string_view table, const Uuid&);

    int getPendingRecordCount() const;  // entries in either state
    int countUnsentChanges() const;     // without the system log
    bool isSending() const;             // one is SENT
    // Whether a request has no answer yet. It may still change the service after `restartCommunications`.
    bool isPushUnderWay() const { return !underWay_.expired(); }
    // "insert", "update" or "delete"; empty: nothing of this record waits.
    std::string waitingAction(std::string_view table, const Uuid&) const;
    void forgetRecord(std::string_view table, const Uuid&);  // nothing of it will be sent
    void forgetNewRecords();  // and those that are gone: the first synchronisation sends new ones by itself
    void purgeChangeLog();

    // Inserts and updates go first, parents before children; then deletions, children before parents.
    data::PushResult pushNextRowToCloud(data::Pushed);
    void restartCommunications();                 // SENT entries become PENDING; late replies are ignored
    void retryFailed();                           // entries that were put off may be sent at once
    std::optional<double> msToNextRetry() const;  // of an entry that was put off; none: there is none

    // Runs once, five seconds after the next change to a record.
    void registerNewEntryCallback(std::function<void()>);
    void stopSynchronization();  // cancels that call

private:
    friend class data::Push;

    void createLogEntry(std::string_view table, const Uuid&, std::string_view action);
    void backToPending(std::optional<std::int64_t> rowid, std::string_view error);  // none: all
    void countChangedBy(int entries);
    void changed(const Uuid&);

    void putOff(const Uuid& record);

    struct Delay {
        double ms, until;  // by `Clock::ms`
    };
    std::weak_ptr<void> underWay_;  // each push holds it until its answer
    std::int64_t lastFailed_ = 0;   // the `rowid` of an entry
    std::map<Uuid, Delay> putOff_;  // by record
    std::function<void()> newEntryCallback_;
    Timer wakeUp_ = Timer::None;
    int restarts_ = 0;
};

XLogicChangeLog& changeLog();
