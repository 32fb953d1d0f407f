#pragma once

#include <map>

#include "base/Error.h"
#include "base/tr.h"
#include "data/Record.h"
#include "data/XLogicSyslog.h"

namespace model {

// A row that only migration steps write. It is loaded once and kept until the app ends, so records can be
// compared by their pointers.
class BuiltInRecord : public Record {
public:
    void save() final { throw Error(std::string("A ") + table() + " is predefined by the system"); }
    void erase() final { save(); }

protected:
    template <class T>
    static Ptr<T> find(const std::optional<Uuid>& id) {  // nullptr: there is none, or it cannot be read
        static std::map<Uuid, Ptr<T>> known;
        if (!id) return nullptr;
        if (const auto record = known.find(*id); record != known.end()) return record->second;
        try {
            const auto found = load<T>("uuid=:uuid", {{"uuid", *id}});
            return found.empty() ? nullptr : known[*id] = found.front();
        } catch (const Error& error) {  // a record that it needs cannot be read
            XLogicSyslog::warnOnce(error.what());
            return nullptr;
        }
    }

    template <class T>
    static Ptr<T> demand(const Uuid& id, std::string_view what) {
        if (auto record = find<T>(id)) return record;
        throw Error("Could not locate the " + std::string(what) + " for uuid: " + std::string(id.text()));
    }

    template <class T>
    static std::vector<Ptr<T>> findAll(std::string_view identifiers, Params params = {}) {  // a query
        std::vector<Ptr<T>> records;
        for (const Uuid& id : db().all<Uuid>(identifiers, params))
            if (auto record = find<T>(id)) records.push_back(std::move(record));
        return records;
    }
};

}  // namespace model

// nullptr gives "Unknown", for faces and distances that only a later version of the app has.
template <std::derived_from<model::BuiltInRecord> T>
std::string displayStringOf(const Ptr<T>& record) {
    return record ? record->getDisplayString() : tr("unknown");
}
