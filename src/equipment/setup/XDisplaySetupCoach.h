#pragma once

#include "equipment/setup/XDisplaySetupUser.h"

// A coach's details. Name and e-mail address are required.
class XDisplaySetupCoach final : public XDisplaySetupUser {
public:
    explicit XDisplaySetupCoach(const Options&);
    bool isValid() override;
};
