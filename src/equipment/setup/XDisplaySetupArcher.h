#pragma once

#include "equipment/setup/XDisplaySetupUser.h"

// Always asks for skill level and gender, and needs a name and a level.
class XDisplaySetupArcher final : public XDisplaySetupUser {
public:
    explicit XDisplaySetupArcher(const Options&);
    bool isValid() override;
};
