#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "base/Uuid.h"
#include "base/basics.h"
#include "base/json.h"
#include "data/Columns.h"
#include "data/RowAction.h"
#include "data/XLogicDatabase.h"
#include "data/sql/Transaction.h"

namespace data {
struct RecordRows;
}

// A row of a table as an object. A derived class names its table and its columns; loading, saving and sending
// follow from that. Records that go to the cloud service derive from `XLogicSyncable`.
class Record : public std::enable_shared_from_this<Record> {
public:
    Record() = default;
    Record(const Record&) = delete;
    virtual ~Record() = default;

    virtual const char* table() const = 0;

    // Both work in a transaction. An override that does more puts its own transaction around everything.
    virtual void save();   // throws if it has been erased
    virtual void erase();  // removes the row

    void fill(const Json& serverRecord);  // to look at someone else's record: makes this one read-only

    // Both are right again after a rollback.
    bool isNew() const { return !stored_.isSet(); }
    bool isErased() const { return erased_.isSet(); }

    Uuid uuid;                // empty: the first `save` makes one
    bool isReadOnly = false;  // `save` and `erase` do nothing

protected:
    virtual void columns(Columns& column) = 0;  // lists the same ones at each call
    virtual void loaded() {}                    // called after the row was read: loads the children

    void takeFields(const Json& serverRecord);  // like `fill`, but writable; throws if a value does not fit
    void markErased();                          // the row stays, but this object cannot be saved any more
    void store(Origin);                         // what `save` does in this class

    // Updates the change log and raises `recordChanged`. `save` and `erase` call it; a class that writes its
    // row by a statement of its own must call it afterwards, in the same transaction.
    void tellWritten(RowAction, Origin = Origin::Ours);

    // For base classes such as `XLogicSyncable`.
    virtual void baseColumns(Columns&) {}
    virtual void written(RowAction) {}
    virtual void enterChangeLog(RowAction) {}  // not for changes by the service

private:
    friend struct data::RecordRows;

    // A flag that a rollback of its transaction resets.
    struct UndoableFlag {
        bool isSet() const { return wasSet && !(isRolledBack && *isRolledBack); }
        bool wasSet = false;
        std::shared_ptr<const bool> isRolledBack{};
    };
    UndoableFlag stored_, erased_;
    bool isShared_ = false;
};

// A shared record is the same object for everybody who fetches its row, until the row is erased or changed by
// the service, a transaction is rolled back or the database closes. Bows, users, events and all other records
// without a parent are shared.
enum class Sharing { Own, Shared };

namespace data {

struct RecordRows {  // what the functions below need of `Record`
    using Make = Ptr<Record> (*)();
    static std::vector<Ptr<Record>> load(Make, std::string_view where, Params, Sharing);
    static void shareWhenStored(Record& record) { record.isShared_ = true; }
    static void visit(Record&, Columns&);
};

}  // namespace data

// The rows that a condition finds: `load<XLogicArrow>("quiverUUID=:id ORDER BY number", {{"id", uuid}})`.
// A value that does not fit its field, such as an unknown word of an enumeration, leaves an `optional` empty;
// for any other field the row is left out. Both are noted in the system log.
template <class T>
std::vector<Ptr<T>> load(std::string_view where, Params params = {}, Sharing sharing = Sharing::Own) {
    auto records =
        data::RecordRows::load([]() -> Ptr<Record> { return std::make_shared<T>(); }, where, params, sharing);
    std::vector<Ptr<T>> typed;
    typed.reserve(records.size());
    for (auto& record : records) typed.push_back(std::static_pointer_cast<T>(std::move(record)));
    return typed;
}

template <class T>
Ptr<T> firstOf(const std::vector<Ptr<T>>& records) {
    return records.empty() ? nullptr : records.front();
}

// The shared record of an identifier; nullptr: there is no such row, or it cannot be read.
template <class T>
Ptr<T> fetch(const std::optional<Uuid>& uuid) {
    static const std::string_view table = T().table();
    if (!uuid) return nullptr;
    if (auto known = db().cached(table, *uuid)) return std::static_pointer_cast<T>(std::move(known));
    return firstOf(load<T>("uuid=:uuid", {{"uuid", *uuid}}, Sharing::Shared));
}

// A new record that is shared once it has been saved.
template <class T>
Ptr<T> create() {
    auto record = std::make_shared<T>();
    data::RecordRows::shareWhenStored(*record);
    return record;
}
