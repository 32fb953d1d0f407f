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

// A row of a table as an object. A class names its table and its columns once; loading, saving and the form
// for the service follow from that. What the cloud gets derives from `XLogicSyncable`.
class Record : public std::enable_shared_from_this<Record> {
public:
    Record() = default;
    Record(const Record&) = delete;
    virtual ~Record() = default;

    virtual const char* table() const = 0;

    // Each works in a transaction. An override that does more puts one around all of it.
    virtual void save();   // throws when it has been erased
    virtual void erase();  // removes the row

    void fill(const Json& serverRecord);  // a record of someone else, to be looked at: makes it read-only

    // A rollback takes back both the insert and the erasing.
    bool isNew() const { return !stored_.holds(); }
    bool isErased() const { return erased_.holds(); }

    Uuid uuid;                // empty: the insert makes one
    bool isReadOnly = false;  // `save` and `erase` do nothing

protected:
    virtual void columns(Columns& column) = 0;  // always the same ones
    virtual void loaded() {}                    // after the row was read: the time to load children

    void takeFields(const Json& serverRecord);  // as `fill`, but to be saved; throws at what does not fit
    void markErased();                          // in a transaction: its row stays, but it is saved no more
    void store(Origin);                         // all that `save` does here

    // Within the transaction, after the row: whoever must hear of it does. For a class that has written its
    // row by a statement of its own; `save` and `erase` see to it themselves.
    void tellWritten(RowAction, Origin = Origin::Ours);

    // For the classes between this one and those of the tables.
    virtual void baseColumns(Columns&) {}
    virtual void written(RowAction) {}
    virtual void enterChangeLog(RowAction) {}  // what is ours

private:
    friend struct data::RecordRows;

    // Something that was done to the row, and holds unless its transaction is rolled back.
    struct Deed {
        bool holds() const { return isDone && !(isUndone && *isUndone); }
        bool isDone = false;
        std::shared_ptr<const bool> isUndone{};
    };
    Deed stored_, erased_;
    bool isShared_ = false;
};

// Shared records have one object a row, whoever asks, until the row is erased or changed by the service, a
// transaction is rolled back or the database closes. They are those without a parent: bows, users, events.
enum class Sharing { Own, Shared };

namespace data {

struct RecordRows {  // what the functions below are made of
    using Make = Ptr<Record> (*)();
    static std::vector<Ptr<Record>> load(Make, std::string_view where, Params, Sharing);
    static void shareWhenStored(Record& record) { record.isShared_ = true; }
    static void visit(Record&, Columns&);
};

}  // namespace data

// The rows that a condition finds: `load<XLogicArrow>("quiverUUID=:id ORDER BY number", {{"id", uuid}})`.
// A value that does not fit its field, such as an unknown word of an enumeration, leaves an `optional` empty;
// for any other field the row is passed over. Either way the system log gets a line.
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

// The shared record of an identifier; nullptr: no such row, or one that is passed over.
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
