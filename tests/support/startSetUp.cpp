/*
 * Fills in settings before the app starts, each only if it is not set yet; startSetUp adds its own
 * and then goes through startNew.
 */
#include "support/startSetUp.h"

#include "data/settings/sharedSettings.h"
#include "menu/about/gotoAbout.h"
#include "program/start.h"

std::shared_ptr<void> startSetUp(const StartOptions& options) {
    if (!sharedSettings::setupComplete.isSet()) sharedSettings::setupComplete.set(true);
    return startNew(options);
}

std::shared_ptr<void> startNew(const StartOptions& options) {
    if (!showAboutFor.isSet()) showAboutFor.set(1);
    return startArcher(options);
}
