/*
 * Turns a message into a stored syslog row with device, level and time. The static methods lead to
 * `writeLine`, which saves a new record; `save` trims the text before the base class sets the
 * owner.
 */
#include "data/XLogicSyslog.h"

#include "base/Error.h"
#include "base/log.h"
#include "base/text/validate.h"
#include "base/time/Clock.h"
#include "data/inside/OpenFile.h"
#include "data/sync/utilsCloudState.h"

using data::OpenFile;

namespace {

void writeLine(XEnumLogLevel level, std::string message) {
    XLogicSyslog line;
    line.deviceUUID = utilsCloudState::getCloudDeviceUUID();
    line.logLevel = level;
    line.message = std::move(message);
    line.date = Clock::epoch();
    // Comes before `save`, so the log shows the message untrimmed.
    if (debugEnabled()) logit(line.getDisplayString());
    line.save();
}

}  // namespace

void XLogicSyslog::info(std::string message) {
    writeLine(XEnumLogLevel::INFO, std::move(message));
}

void XLogicSyslog::warning(std::string message) {
    writeLine(XEnumLogLevel::WARN, std::move(message));
}

void XLogicSyslog::error(std::string message) {
    writeLine(XEnumLogLevel::ERROR, std::move(message));
}

void XLogicSyslog::warnOnce(const std::string& message) {
    OpenFile& file = db().file();
    // The message is noted when queued, so a repeat before the task runs adds nothing. The lambda
    // needs its own copy, as the reference may be gone by then.
    if (file.warnings.insert(message).second) file.scope.after(0, [message] { warning(message); });
}

void XLogicSyslog::columns(Columns& column) {
    column("deviceUUID", deviceUUID);
    column("logLevel", logLevel);
    column("message", message);
    column("date", date);
}

void XLogicSyslog::save() {
    if (!isNew()) throw Error("Cannot update a sysLog entry");
    message = validate::trimSysLogMessage(message);
    XLogicSyncable::save();
}

std::string XLogicSyslog::getDisplayString() const {
    return ::getDisplayString(logLevel) + ": " + message;
}
