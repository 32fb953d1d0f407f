#pragma once

#include "equipment/setup/XDisplaySetupUser.h"

// Always has the picture, and needs a name and an e-mail address.
class XDisplaySetupCoach final : public XDisplaySetupUser {
public:
    explicit XDisplaySetupCoach(const Options&);
    bool isValid() override;
};
