/*
 * Registers two launch points, which share doMessage: it plays a click and then shows the text it
 * is given as a transient warning.
 */
#include "menu/experiments/XDExWidgetTransientMessages.h"

#include "base/Notices.h"

namespace {

void doMessage(const std::string& message) {
    notices().playSound("click");
    notices().transientWarning(message);
}

}  // namespace

XDExWidgetTransientMessages::XDExWidgetTransientMessages(const Options& options) : XDExWidget(options) {
    addLaunchPoint("Test Transient Message", "CHAT", [] { doMessage("Test Message"); });
    addLaunchPoint("Test New Fan Chooser", "EXPERIMENTS", [] { doMessage("Implement Fan Chooser"); });
}
