#pragma once

#include "equipment/setup/XDisplaySetupUser.h"

// The details of a coach. It always shows the picture, and requires a name and an e-mail address.
class XDisplaySetupCoach final : public XDisplaySetupUser {
public:
    explicit XDisplaySetupCoach(const Options&);
    bool isValid() override;
};
