/*
 * Hands the signal to a transaction, which raises it after the commit.
 */
#include "data/signals.h"

#include "data/sql/Transaction.h"

void tellAfterCommit(RecordChange change) {
    Transaction transaction;
    transaction.afterCommit([change = std::move(change)] { recordChanged(change); });
    transaction.commit();
}
