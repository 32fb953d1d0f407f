#pragma once

#include <optional>
#include <string>

#include "base/Uuid.h"
#include "data/constants/journalSubtypes.h"

namespace scoring {

// Counts the unscored shots of one kind that an archer takes with one setup today. The first change creates
// the journal entry.
class ShotTally {
public:
    ShotTally(const Uuid& archer, const Uuid& setup, LogEntryShotType);

    static constexpr int most = 1000;  // to which the archer can count
    void step(int shots);              // negative: takes them off; stops at 0 and at `most`
    bool isSaved() const { return count == savedCount_ && comment == savedComment_; }
    void save();  // if something has changed
    void load();  // reads today's entry, unless there are unsaved changes
    bool isOfToday() const;

    int count = 0;
    std::string comment;

private:
    Uuid archer_, setup_;
    LogEntryShotType shotType_;
    std::optional<Uuid> entry_;
    int savedCount_ = 0;
    std::string savedComment_;
    std::int64_t loaded_ = 0;  // a moment of the day that it counts
};

}  // namespace scoring
