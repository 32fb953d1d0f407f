#pragma once

#include <functional>

#include "base/Scope.h"
#include "model/journal/XLogicLogEntry.h"

// The dialogs in which one entry is written or changed. OK saves it; Cancel leaves no trace.
namespace utilsLogEntry {

struct Options {
    Required<Ptr<XLogicLogEntry>> entry;  // a stored one, or one of `XLogicLogEntry::newFor`
    std::function<void(const Ptr<XLogicLogEntry>&)> successCallback{};
    std::function<void()> cancelCallback{};
};

void openBlocker(Scope& owner, const Options&);  // the one of these that suits the entry's type

void textBlockAndPictureBlocker(Scope& owner, const Options&);
// The entry has its `subType`. Without a value it starts at the usual one, in the archer's units.
void measurementBlocker(Scope& owner, const Options&);
void createExerciseBlocker(Scope& owner, const Options&);
void createShotsBlocker(Scope& owner, const Options&);

}  // namespace utilsLogEntry
