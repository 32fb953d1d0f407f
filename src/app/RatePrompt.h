#pragma once

#include "base/Scope.h"

// Asks for a rating in the store after every sixth event that the archer creates, until the answer is yes or
// never. A new version of the app asks anew.
class RatePrompt {
public:
    RatePrompt();

private:
    Scope scope_;
};
