#include "data/Record.h"

#include <sqlite3.h>

#include <algorithm>
#include <nlohmann/json.hpp>
#include <string>
#include <typeindex>
#include <unordered_map>

#include "base/Error.h"
#include "data/XLogicSyslog.h"
#include "data/inside/OpenFile.h"
#include "data/signals.h"
#include "data/sync/inside/ServerRecord.h"

using data::RecordRows;

namespace {

using Column = Columns::Column;

template <class Work>
void eachColumn(Record& record, Work work) {
    struct Visitor final : Columns {
        explicit Visitor(Work& work) : work(work) {}
        void visit(const Column& column) override { work(column); }
        Work& work;
    } visitor(work);
    RecordRows::visit(record, visitor);
}

// The statements of one class. The identifier is the first column, and the last parameter of the update.
struct Table {
    explicit Table(Record& record) {
        const std::string name = record.table(), table = quotedName(name);
        std::string all, inserted, marks, updated;
        const auto add = [](std::string& list, const std::string& item) {
            list += (list.empty() ? "" : ",") + item;
        };
        eachColumn(record, [&](const Column& column) {
            add(all, quotedName(column.name));
            if (column.written == Never) return;
            add(inserted, quotedName(column.name));
            add(marks, "?");
            if (column.written == Always) add(updated, quotedName(column.name) + "=?");
        });
        select = "SELECT " + all + " FROM " + table + " WHERE ";
        insert = "INSERT INTO " + table + " (" + inserted + ") VALUES (" + marks + ")";
        update = "UPDATE " + table + " SET " + (updated.empty() ? "uuid=uuid" : updated) + " WHERE uuid=?";
        erase = "DELETE FROM " + table + " WHERE uuid=:uuid";
        insertFailure =
            "Unable to execute the insert into " + name + " ... result code: {code}  Reason: {message}";
        updateFailure = "Unable to execute the update " + name + " ... result code: {code} errMsg: {message}";
    }

    std::string select, insert, update, erase, insertFailure, updateFailure;
};

const Table& tableOf(Record& record) {
    static std::unordered_map<std::type_index, Table> tables;
    return tables.try_emplace(typeid(record), record).first->second;
}

void insertRow(Record& record) {
    const Table& table = tableOf(record);
    Query insert(table.insert, {}, table.insertFailure);
    int position = 0;
    eachColumn(record, [&](const Column& column) {
        if (column.written != Never) insert.bind(++position, column.get(), Query::Borrowed);
    });
    insert.next();
}

bool updateRow(Record& record) {  // false: its row is gone
    const Table& table = tableOf(record);
    Query update(table.update, {}, table.updateFailure);
    int position = 0;
    eachColumn(record, [&](const Column& column) {
        if (column.written == Always) update.bind(++position, column.get(), Query::Borrowed);
    });
    update.bind(++position, record.uuid, Query::Borrowed);
    update.next();
    return sqlite3_changes(db().file().handle()) > 0;
}

std::string placeOf(const Column& column, const Record& record) {
    const std::string row = record.uuid.isEmpty() ? "a row" : std::string(record.uuid.text());
    return std::string(record.table()) + '.' + column.name + " of " + row;
}

// Words that old versions stored, and sent to the service, for "no value". No enumeration has them.
struct Placeholder {
    std::string_view column, word;
};
constexpr Placeholder placeholders[] = {
    {"bowType", "VOID"},
    {"eventType", "UNKNOWN"},
    {"categoryType", "UNKNOWN"},  // stored for an event of several disciplines
    {"messageType", "VOID"},
};

// For a placeholder the field stays as it is in a new record.
void setField(const Column& column, const SqlValue& value) {
    try {
        column.set(value);
    } catch (const Error&) {
        const auto isIt = [&](const Placeholder& each) {
            return each.column == column.name && each.word == value.text;
        };
        if (std::ranges::none_of(placeholders, isIt)) throw;
        column.set({});
    }
}

// A row with an unreadable number is still loaded, since it leads to the arrows beneath it.
bool isNumber(const SqlValue& value) {
    return value.kind == SqlValue::Integer || value.kind == SqlValue::Real;
}

bool readRow(Record& record, const Query& row) {  // false: it cannot be used
    bool isReadable = true;
    int next = 0;
    eachColumn(record, [&](const Column& column) {
        try {
            setField(column, row[next++]);
        } catch (const Error&) {
            column.set({});
            isReadable = isReadable && (column.mayBeAbsent || isNumber(column.get()));
            XLogicSyslog::warnOnce("Unable to read " + placeOf(column, record));
        }
    });
    return isReadable;
}

}  // namespace

void Record::save() {
    store(Origin::Ours);
}

void Record::store(Origin origin) {
    if (isReadOnly) return;
    if (isErased())
        throw Error("Attempting to save an object after it has been deleted ... something seems off");
    const auto self = weak_from_this().lock();  // a rollback drops the shared records, perhaps the last owner
    Transaction transaction;
    if (isNew()) {
        if (uuid.isEmpty()) uuid = utilsUUID::getUUID();
        insertRow(*this);
        stored_ = {true, db().file().isRolledBack()};
        if (isShared_) db().cache(self);
        tellWritten(RowAction::Insert, origin);
    } else if (updateRow(*this)) {  // a row that is gone must stay deleted for the service, too
        tellWritten(RowAction::Update, origin);
    }
    transaction.commit();
}

void Record::erase() {
    if (isReadOnly) return;
    const auto self = weak_from_this().lock();
    Transaction transaction;
    if (!isNew()) {
        db().run(tableOf(*this).erase, {{"uuid", uuid}});
        db().uncache(table(), uuid);
        tellWritten(RowAction::Delete);
    }
    markErased();
    transaction.commit();
}

void Record::tellWritten(RowAction action, Origin origin) {
    written(action);
    if (origin == Origin::Ours) enterChangeLog(action);
    tellAfterCommit({action, table(), uuid, origin});
}

void Record::markErased() {
    if (!isErased()) erased_ = {true, db().file().isRolledBack()};
}

void Record::fill(const Json& serverRecord) {
    isReadOnly = stored_.wasSet = true;
    takeFields(serverRecord);
}

void Record::takeFields(const Json& serverRecord) {
    if (!serverRecord.is_object()) throw Error(std::string("What came for ") + table() + " is no record");
    eachColumn(*this, [&](const Column& column) {
        const auto member = serverRecord.find(column.name);
        try {
            const SqlValue value = member == serverRecord.end() ? SqlValue() : SqlValue::ofMember(*member);
            setField(column, data::isCleared(column.name, value.text) ? SqlValue() : value);
        } catch (const Error& misfit) {
            throw Error(placeOf(column, *this) + ": " + misfit.what());
        }
    });
}

void RecordRows::visit(Record& record, Columns& column) {
    column("uuid", record.uuid, Once);
    record.baseColumns(column);
    record.columns(column);
}

std::vector<Ptr<Record>> RecordRows::load(Make make, std::string_view where, Params params, Sharing sharing) {
    const bool isShared = sharing == Sharing::Shared;
    const Ptr<Record> sample = make();
    std::vector<Ptr<Record>> records;
    std::vector<Record*> fresh;
    for (Query row(tableOf(*sample).select + std::string(where), params); row.next();) {
        const auto uuid = isShared ? Uuid::parse(row[0].text) : std::nullopt;
        Ptr<Record> record = uuid ? db().cached(sample->table(), *uuid) : nullptr;
        if (!record) {
            record = make();
            if (!readRow(*record, row)) continue;
            record->stored_.wasSet = true;
            fresh.push_back(record.get());
        }
        records.push_back(std::move(record));
    }

    // All new records are shared before the first loads its children, which may look for the others. If one
    // fails, none stays shared.
    if (isShared)
        for (Record* record : fresh) db().cache(record->shared_from_this());
    try {
        for (Record* record : fresh) record->loaded();
    } catch (...) {
        if (isShared)
            for (Record* record : fresh) db().uncache(record->table(), record->uuid);
        throw;
    }
    return records;
}
