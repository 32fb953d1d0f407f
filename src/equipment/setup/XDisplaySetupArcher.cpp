/*
 * Turns the general user form into the archer's page by switching on two more rows and requiring a
 * name and a skill level.
 */
#include "equipment/setup/XDisplaySetupArcher.h"

#include "base/tr.h"
#include "model/people/XLogicUser.h"

namespace {

XDisplaySetupUser::Options withArchersRows(XDisplaySetupUser::Options options) {
    options.shotSkillLevel = options.showGender = true;
    return options;
}

}  // namespace

XDisplaySetupArcher::XDisplaySetupArcher(const Options& options)
    : XDisplaySetupUser(withArchersRows(options)) {}

bool XDisplaySetupArcher::isValid() {
    // A missing name counts as an empty one. The second demand is evaluated only if the first
    // holds.
    const auto archer = user();
    return demand(!archer->name.value_or("").empty(), tr("xdSetupArcher_enterName")) &&
           demand(archer->skillLevel.has_value(), tr("xdSetupArcher_GiveSkill"));
}
