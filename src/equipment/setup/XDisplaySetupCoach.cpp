/*
 * Turns the general form for a person into one that also shows a picture and marks the e-mail
 * address as required.
 */
#include "equipment/setup/XDisplaySetupCoach.h"

#include "base/tr.h"
#include "model/people/XLogicUser.h"

namespace {

// Works on a copy, since the base class needs the finished options before this class's constructor
// body runs.
XDisplaySetupUser::Options withCoachsRows(XDisplaySetupUser::Options options) {
    options.showPicture = options.needsEmail = true;
    return options;
}

}  // namespace

XDisplaySetupCoach::XDisplaySetupCoach(const Options& options) : XDisplaySetupUser(withCoachsRows(options)) {}

// With both missing, demand warns about the name alone, because && stops there.
bool XDisplaySetupCoach::isValid() {
    const auto coach = user();
    return demand(!coach->name.value_or("").empty(), tr("xdSetupArcher_enterName")) &&
           demand(!coach->email.value_or("").empty(), tr("xdSetup_enterEmail"));
}
