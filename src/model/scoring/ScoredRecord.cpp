/*
 * Saves and erases records in the tree of an event. Either change first checks the locks from the
 * root down to the record, then whether the tree is still the shared one, and only then writes, in
 * one transaction.
 */
#include "model/scoring/ScoredRecord.h"

#include "base/Error.h"
#include "base/tr.h"

void ScoredRecord::save() {
    if (isReadOnly) return;
    demandUnlocked();
    // Keeps the tree alive until the end, as a record knows its parent only by a bare pointer.
    const auto alive = root();
    Transaction transaction;
    writeRow();
    transaction.commit();
}

void ScoredRecord::erase() {
    if (isReadOnly || isErased()) return;
    demandUnlocked();
    const auto alive = root();
    Transaction transaction;
    eraseWithParts();
    // Within the same transaction, so that the erasure and the new totals are stored together or
    // not at all.
    if (parent_) parent_->partWasErased();
    transaction.commit();
}

void ScoredRecord::eraseWithParts() {
    eraseAttachments();
    for (ScoredRecord& part : each<ScoredRecord>()) part.eraseWithParts();
    XLogicSyncable::erase();
}

std::optional<std::string> ScoredRecord::whyLocked() const {
    if (auto reason = parent_ ? parent_->whyLocked() : std::nullopt) return reason;
    if (isReadOnly || XLogicSyncable::isLocked()) return tr("xdCardEvent_locked");
    return {};
}

void ScoredRecord::demandUnlocked() const {
    if (const auto reason = whyLocked()) throw Mishap(*reason);

    // Totals are computed from this tree. If it is no longer the shared one, newer arrows may be missing in
    // it.
    const auto event = root();
    const bool isStored = db().isOpen() && !event->isNew() && !event->isErased();
    if (isStored && db().cached(event->table(), event->uuid) != event) throw Mishap(tr("xlRecord_outdated"));
}

void ScoredRecord::adopt(Ptr<ScoredRecord> part) {
    part->parent_ = this;
    // The parent must be set before this call, since `attached` may ask for it.
    parts_.emplace_back(std::move(part))->attached();
}

int ScoredRecord::partCount() const {
    return int(std::ranges::distance(each<ScoredRecord>()));
}

Ptr<const Record> ScoredRecord::root() const {
    return parent_ ? parent_->root() : shared_from_this();
}
