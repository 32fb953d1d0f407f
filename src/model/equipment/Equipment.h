#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/journalKinds.h"
#include "model/Deletion.h"

// A bow, a quiver or a setup of both: what the archer names, writes about in the journal, and deletes softly.
class Equipment : public XLogicSyncable {
public:
    virtual std::string getDisplayString() const = 0;

    virtual std::vector<JournalKind> fetchJournalingPossible() const = 0;
    virtual RecordTypeToUUIDMap fetchLogEntryRecordTypeToUUIDMap() const = 0;

    std::optional<std::string> name;
    bool isDeleted = false;  // it is in no list any more, but can be fetched and saved

protected:
    void baseColumns(Columns&) override;

    // The trimmed name; none when it is empty, or any other row of the table has it in any letter case.
    static std::optional<std::string> freeName(std::string_view table, std::string_view newName,
                                               const std::optional<Uuid>& current);

    // The name that a starter bow or quiver came with is translated, until the archer changes it.
    std::string shownName(const std::optional<std::string>& langKey) const;

    struct DeletionKeys {
        std::string_view isLast, isCurrent, question;
    };
    void askToDelete(Scope& owner, model::Deletion, const DeletionKeys&, DeleteCleanup);
};
