#pragma once

#include <optional>
#include <string>

#include "base/Uuid.h"
#include "data/constants/journalSubtypes.h"

namespace scoring {

// The unscored shots of one kind that an archer takes with one setup today. It is a journal entry from the
// first change on.
class ShotTally {
public:
    ShotTally(const Uuid& archer, const Uuid& setup, LogEntryShotType);

    void step(int shots);  // up to 1000 and down to 0; a count that is higher already is not raised
    bool isSaved() const { return count == savedCount_ && comment == savedComment_; }
    void save();  // if there is a change
    void load();  // anew, for the day that it is now; not over a change that is unsaved

    int count = 0;
    std::string comment;

private:
    Uuid archer_, setup_;
    LogEntryShotType shotType_;
    std::optional<Uuid> entry_;
    int savedCount_ = 0;
    std::string savedComment_;
};

}  // namespace scoring
