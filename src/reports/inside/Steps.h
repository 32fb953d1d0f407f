#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/basics.h"
#include "data/signals.h"

namespace reports {

// Work on many rows that lets touches be answered in between. An opening of the database may number the rows
// anew: what has begun before it is outdated.
class Steps {
public:
    Steps() {
        databaseOpened.connect(scope_, [this] { isOutdated_ = true; });
    }
    virtual ~Steps() = default;

    virtual bool goOn() = 0;  // false: that was the last one
    bool isOutdated() const { return isOutdated_; }

private:
    Scope scope_;
    bool isOutdated_ = false;
};

// The first step is taken at once.
template <class Work>
void inSteps(Scope& owner, const std::function<Ptr<Work>()>& begin, const std::function<void(Work&)>& done,
             Ptr<Work> work = {}) {
    if (!work || work->isOutdated()) work = begin();
    if (work->goOn())
        owner.afterOpen(0, [=, &owner] { inSteps(owner, begin, done, work); });
    else
        done(*work);
}

}  // namespace reports
