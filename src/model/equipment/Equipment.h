#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/XLogicSyncable.h"
#include "data/journalKinds.h"
#include "model/Deletion.h"

// A bow, a quiver or a setup: the archer gives it a name and journal entries, and can mark it as deleted.
class Equipment : public XLogicSyncable {
public:
    virtual std::string getDisplayString() const = 0;

    // For a text field that shows the present name, which may be a translation. If the archer leaves that
    // unchanged, it is no new name, so it is always allowed, and the stored name stays.
    std::optional<std::string> objectionTo(const std::string& typed) const;  // none: the name is allowed
    void rename(const std::string& typed);

    virtual bool isStarter() const = 0;  // it came with the app and has not been changed
    bool isUnusedStarter() const { return isStarter() && !isUsed(); }

    virtual std::vector<JournalKind> fetchJournalingPossible() const = 0;
    virtual RecordTypeToUUIDMap fetchLogEntryRecordTypeToUUIDMap() const = 0;

    std::optional<std::string> name;
    bool isDeleted = false;  // no longer listed, but can be fetched and saved

protected:
    void baseColumns(Columns&) override;

    struct NameRule {
        std::optional<std::string> (*validName)(std::string_view, const std::optional<Uuid>& current);
        const char* refusalKey;
    };
    virtual NameRule nameRule() const = 0;

    // The trimmed name; none if it is empty or in use by another row, in any letter case. Starter equipment
    // that has not been renamed does not count.
    static std::optional<std::string> freeName(std::string_view table, std::string_view newName,
                                               const std::optional<Uuid>& current);

    virtual bool isUsed() const;                 // in shots, chosen, in the journal or in a picture
    bool isUsedAs(std::string_view part) const;  // as the bow or the quiver of a setup

    static bool isStarterName(const std::optional<std::string>& langKey,
                              const std::optional<std::string>& name);
    // Translates the name of a starter bow or quiver until the archer changes it.
    std::string shownName(const std::optional<std::string>& langKey) const;

    struct DeletionKeys {
        std::string_view isLast, isCurrent, question;
    };
    void askToDelete(Scope& owner, model::Deletion, const DeletionKeys&, DeleteCleanup);

private:
    bool isCalled(const std::string& typed) const;
};
