#pragma once

#include <ranges>
#include <string>

#include "data/XLogicSyncable.h"
#include "data/settings/SortOrder.h"

namespace model {
struct Tree;
}

// A record in the tree of an event: event, round, end-set, end, shot, shot metric. The event owns all of
// them, erased ones too, and each `Ptr` that the tree hands out keeps the event alive: hold any one, and
// reach all.
//
// Whatever would change a locked record throws a `Mishap` with the reason, before it has changed anything.
// So does a tree that was fetched before a suspend, a rollback or a change from the service: fetch it again.
class ScoredRecord : public XLogicSyncable {
public:
    void save() override;
    void erase() override;  // with all beneath it; the totals above it follow

    bool isLocked() const final { return whyLocked().has_value(); }
    virtual std::optional<std::string> whyLocked() const;  // a sentence for the archer
    void demandUnlocked() const;

protected:
    // The steps that a class may add to. Those that write run within a transaction.
    virtual void attached() {}                           // its fields are filled and it has its parent
    virtual void writeRow() { XLogicSyncable::save(); }  // with what follows from it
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
    // Of its parts that have a row, as `T&`. So a rollback takes a new part away, and brings an erased one
    // back.
    template <class T>
    auto each() const {
        return parts_ | std::views::filter([](auto& part) { return !part->isNew() && !part->isErased(); }) |
               std::views::transform([](auto& part) -> T& { return static_cast<T&>(*part); });
    }
    int partCount() const { return int(std::ranges::distance(each<ScoredRecord>())); }
    template <class T>
    std::vector<Ptr<T>> parts() const {
        std::vector<Ptr<T>> list;
        for (T& part : each<T>()) list.push_back(held(part));
        return list;
    }
    template <class T>
    Ptr<T> firstPart(auto condition) const {  // or nullptr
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
