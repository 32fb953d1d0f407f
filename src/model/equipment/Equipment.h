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

    // The archer names it in a field that begins with what it is called. Left as it is, the field holds no
    // new name: nothing speaks against it, and what is stored stays.
    std::optional<std::string> objectionTo(const std::string& typed) const;  // none: it can be called so
    void rename(const std::string& typed);

    virtual bool isStarter() const = 0;  // it came with the app, and is as it came
    bool isUnusedStarter() const { return isStarter() && !isUsed(); }

    virtual std::vector<JournalKind> fetchJournalingPossible() const = 0;
    virtual RecordTypeToUUIDMap fetchLogEntryRecordTypeToUUIDMap() const = 0;

    std::optional<std::string> name;
    bool isDeleted = false;  // it is in no list any more, but can be fetched and saved

protected:
    void baseColumns(Columns&) override;

    struct NameRule {
        std::optional<std::string> (*validName)(std::string_view, const std::optional<Uuid>& current);
        const char* refusalKey;
    };
    virtual NameRule nameRule() const = 0;

    // The trimmed name; none when it is empty, or any other row of the table has it in any letter case.
    // Starter equipment that still has the name it came with takes none away.
    static std::optional<std::string> freeName(std::string_view table, std::string_view newName,
                                               const std::optional<Uuid>& current);

    virtual bool isUsed() const;  // the archer has shot with it, chosen it, or told something about it
    bool isUsedAs(std::string_view part) const;  // in any setup

    static bool isStarterName(const std::optional<std::string>& langKey,
                              const std::optional<std::string>& name);
    // The name that a starter bow or quiver came with is translated, until the archer changes it.
    std::string shownName(const std::optional<std::string>& langKey) const;

    struct DeletionKeys {
        std::string_view isLast, isCurrent, question;
    };
    void askToDelete(Scope& owner, model::Deletion, const DeletionKeys&, DeleteCleanup);

private:
    bool isCalled(const std::string& typed) const;
};
