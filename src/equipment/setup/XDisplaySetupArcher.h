#pragma once

#include "equipment/setup/XDisplaySetupUser.h"

// An archer's details. Name and skill level are required.
class XDisplaySetupArcher final : public XDisplaySetupUser {
public:
    explicit XDisplaySetupArcher(const Options&);
    bool isValid() override;
};
