#pragma once

#include <cstdint>
#include <string>

#include "data/XLogicSyncable.h"
#include "data/enums.h"

// A line about something that went wrong. The cloud service gets it for the developers, so it must hold no
// credentials, and nothing that the archer has written.
class XLogicSyslog final : public XLogicSyncable {
public:
    static void info(std::string message);
    static void warning(std::string message);
    static void error(std::string message);

    // For warnings that could repeat: written once while the database is open, when the current work is done.
    static void warnOnce(const std::string& message);

    const char* table() const override { return "syslog"; }
    void save() override;  // throws the second time: a line is never changed

    std::string getDisplayString() const;

    std::string deviceUUID;  // the name of the device for the service, which is no `Uuid`
    XEnumLogLevel logLevel = XEnumLogLevel::INFO;
    std::string message;
    std::int64_t date = 0;

protected:
    void columns(Columns&) override;
};
