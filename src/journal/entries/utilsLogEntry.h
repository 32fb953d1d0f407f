#pragma once

#include <functional>

#include "base/Scope.h"
#include "model/journal/XLogicLogEntry.h"

// The dialogs for one entry. OK saves it; Cancel changes nothing.
namespace utilsLogEntry {

struct Options {
    Required<Ptr<XLogicLogEntry>> entry;  // a stored entry, or a new one from `XLogicLogEntry::newFor`
    std::function<void(const Ptr<XLogicLogEntry>&)> successCallback{};
    std::function<void()> cancelCallback{};
};

void openBlocker(Scope& owner, const Options&);  // opens the dialog for the entry's type

void textBlockAndPictureBlocker(Scope& owner, const Options&);
// The entry must have its `subType`. Without a value, the dialog begins with a usual one.
void measurementBlocker(Scope& owner, const Options&);
void createExerciseBlocker(Scope& owner, const Options&);
void createShotsBlocker(Scope& owner, const Options&);

}  // namespace utilsLogEntry
