#pragma once

#include <string>

#include "base/Scope.h"

const std::string& storePage();  // where the archer can rate the app; empty: this build has none

// Asks for a rating in the store after every sixth event that the archer creates, until the answer is yes or
// never. A new version of the app asks anew.
class RatePrompt {
public:
    RatePrompt();

private:
    Scope scope_;
};
