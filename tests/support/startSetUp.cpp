#include "support/startSetUp.h"

#include "model/sharedSettings.h"
#include "program/start.h"

std::shared_ptr<void> startSetUp(const StartOptions& options) {
    if (!sharedSettings::setupComplete.isSet()) sharedSettings::setupComplete.set(true);
    return startArcher(options);
}
