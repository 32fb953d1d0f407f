#pragma once

#include <ranges>
#include <string>

#include "data/XLogicSyncable.h"
#include "data/settings/SortOrder.h"

namespace model {
struct Tree;
}

// A record in the tree of an event: event, round, end-set, end, shot, shot metric. The event owns all records
// beneath it, also erased ones. A `Ptr` to any of them keeps the whole tree alive.
//
// Changing a locked record throws a `Mishap` with the reason, before anything has changed. So does changing a
// tree that was fetched before a suspend, a rollback or a change from the service: fetch it again.
class ScoredRecord : public XLogicSyncable {
public:
    void save() override;
    void erase() override;  // with everything beneath it; updates the totals above it

    bool isLocked() const final { return whyLocked().has_value(); }
    virtual std::optional<std::string> whyLocked() const;  // a sentence for the archer; none: unlocked
    void demandUnlocked() const;

protected:
    // Hooks for derived classes. Those that write run within a transaction.
    virtual void attached() {}  // called when its fields are filled and its parent is known
    virtual void writeRow() { XLogicSyncable::save(); }  // and rows that depend on it
    virtual void eraseAttachments() {}
    virtual void partWasErased() {}

    template <class T>
    Ptr<T> held(const T& record) const {
        return {root(), const_cast<T*>(&record)};
    }
    template <class T>
    Ptr<T> parent() const {
        return parent_ ? held(static_cast<const T&>(*parent_)) : nullptr;
    }
    // Its children that have a row, as `T&`. After a rollback, new ones are gone and erased ones are back.
    template <class T>
    auto each() const {
        return parts_ | std::views::filter([](auto& part) { return !part->isNew() && !part->isErased(); }) |
               std::views::transform([](auto& part) -> T& { return static_cast<T&>(*part); });
    }
    int partCount() const;
    template <class T>
    std::vector<Ptr<T>> parts() const {
        std::vector<Ptr<T>> list;
        for (T& part : each<T>()) list.push_back(held(part));
        return list;
    }
    template <class T>
    Ptr<T> firstPart(auto condition) const {  // nullptr: none
        for (T& part : each<T>())
            if (std::invoke(condition, part)) return held(part);
        return nullptr;
    }
    template <class T>
    void sortParts(auto key) {
        std::ranges::stable_sort(parts_, {}, [&](auto& part) { return key(static_cast<const T&>(*part)); });
    }

    void adopt(Ptr<ScoredRecord> part);
    template <class T>
    Ptr<T> insertPart(Ptr<T> part) {
        demandUnlocked();
        adopt(part);
        part->save();
        return held(*part);
    }

private:
    friend struct model::Tree;

    Ptr<const Record> root() const;
    void eraseWithParts();

    ScoredRecord* parent_ = nullptr;
    std::vector<Ptr<ScoredRecord>> parts_;
};
