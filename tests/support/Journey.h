#pragma once

#include <gmock/gmock.h>

#include "support/Handset.h"
#include "support/startSetUp.h"

// A new archer at the menu of the whole app, who uses nothing but a thumb. After each `press`, `back` and
// `restart` the screen is searched for flaws. With `startNew` the first set-up is still to do.
class Journey : public testing::Test, public Handset {
public:
    explicit Journey(StartOptions = {}, test::Server = {}, platform::Program = startSetUp);

protected:
    void cameToRest(const std::string& after) override;

private:
    std::vector<std::string> known_;  // each flaw is told once
};
