#pragma once

#include "equipment/setup/XDisplaySetupUser.h"

// The details of an archer. It always shows skill level and gender, and requires a name and a level.
class XDisplaySetupArcher final : public XDisplaySetupUser {
public:
    explicit XDisplaySetupArcher(const Options&);
    bool isValid() override;
};
