#pragma once

#include <cstdint>
#include <string>

#include "data/XLogicSyncable.h"
#include "data/enums.h"

// A line about something that went wrong, kept for the makers: the cloud gets it like any other record. So it
// holds no credentials, and nothing that the archer has written.
class XLogicSyslog final : public XLogicSyncable {
public:
    static void info(std::string message);
    static void warning(std::string message);
    static void error(std::string message);

    // For what a reader meets again and again: once while the database is open, and after the work in hand.
    static void warnOnce(const std::string& message);

    const char* table() const override { return "syslog"; }
    void save() override;  // once: a line is never changed

    std::string getDisplayString() const;

    std::string deviceUUID;  // as the cloud calls the device, which is no `Uuid`
    XEnumLogLevel logLevel = XEnumLogLevel::INFO;
    std::string message;
    std::int64_t date = 0;

protected:
    void columns(Columns&) override;
};
