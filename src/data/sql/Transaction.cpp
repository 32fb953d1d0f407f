/*
 * Each transaction enters the open file once and leaves it once, in `commit` or in the destructor.
 */
#include "data/sql/Transaction.h"

#include "base/Error.h"
#include "data/XLogicDatabase.h"
#include "data/inside/OpenFile.h"

Transaction::Transaction() : file_(db().file().shared_from_this()) {
    file_->enter();
}

Transaction::~Transaction() {
    if (!file_) return;
    file_->rollBack();
    file_->leave();
}

void Transaction::commit() {
    if (!file_) throw Error("The transaction has been committed already");
    file_->commit();
    // If the commit throws, `file_` stays set, so the destructor still rolls back.
    std::exchange(file_, nullptr)->leave();
}

void Transaction::afterCommit(std::function<void()> work) {
    if (!file_) throw Error("The transaction has been committed already");
    file_->afterCommit(std::move(work));
}
