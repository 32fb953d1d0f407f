#pragma once

#include <functional>

#include "base/Scope.h"
#include "base/basics.h"
#include "data/signals.h"

namespace reports {

// Work on many rows, in steps, so that the app can answer touches in between. Opening a database may renumber
// its rows, so work that began before is outdated.
class Steps {
public:
    Steps() {
        databaseOpened.connect(scope_, [this] { isOutdated_ = true; });
    }
    virtual ~Steps() = default;

    virtual bool goOn() = 0;  // false: that was the last step
    bool isOutdated() const { return isOutdated_; }

private:
    Scope scope_;
    bool isOutdated_ = false;
};

// Takes the first step at once and the others later. Outdated work begins again.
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
