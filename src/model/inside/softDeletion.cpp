/*
 * Sets isDeleted on a row together with the caller's further work, and asks before a deletion.
 * Database errors and a Mishap end in a message and false, so callers need only the result.
 */
#include "model/inside/softDeletion.h"

#include "base/Notices.h"
#include "base/tr.h"
#include "data/signals.h"
#include "data/sql/DatabaseError.h"

bool isLastLiveRow(std::string_view table) {
    // A row whose isDeleted is NULL counts as live too.
    return db().first<int>("SELECT count(*) FROM " + quotedName(table) + " WHERE isDeleted IS NOT 1") <= 1;
}

bool deleteSoftly(const Record& record, std::string_view failure, const std::function<void()>& rest) {
    try {
        Transaction transaction;
        db().run("UPDATE " + quotedName(record.table()) + " SET isDeleted=1 WHERE uuid=:uuid",
                 {{"uuid", record.uuid}});
        tellAfterCommit({RowAction::Update, record.table(), record.uuid, Origin::Ours});
        // If this throws, commit is not reached and the mark is not kept.
        rest();
        transaction.commit();
        return true;
    } catch (const DatabaseError& error) {
        notices().infoMessage(std::string(failure) + "  Database error: " + std::to_string(error.code));
    } catch (const Mishap& mishap) {
        notices().infoMessage(mishap.what());
    }
    return false;
}

void confirmDeletion(Scope& owner, std::string question, std::function<bool()> doDelete, DeleteCleanup done) {
    // The cleanup runs after either answer, with false after a no.
    confirm(
        owner, std::move(question), [doDelete, done] { done(doDelete()); }, [done] { done(false); });
}
