#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "base/json.h"
#include "data/sync/ServerLink.h"
#include "data/sync/XLogicChangeLog.h"

namespace data {
class OpenFile;
}

class Query;

namespace data {

// Sends one entry of the change log to the service. Its reply handlers and timers own it.
class Push : public std::enable_shared_from_this<Push> {
public:
    static std::shared_ptr<Push> ofNextEntry(Pushed);  // nullptr: none is pending
    Push(const Query& entry, Pushed);

    PushResult send();

private:
    Replies replies();
    void accepted(const Json& reply);
    bool refused(const Json* reply);
    void failed(bool isAnswered);
    void dropAsMissing();

    void finish(std::optional<std::int64_t> serverTime = {});
    void deleteLogEntry();
    void backToPending(int triesLeft);

    bool isCurrent() const;  // false: the database was closed, or `restartCommunications` was called
    void after(double ms, std::function<void()> step);

    std::int64_t rowid_;
    std::string table_;
    Uuid uuid_;
    bool isDeletion_;
    Pushed handlers_;
    std::weak_ptr<OpenFile> file_;
    int restarts_;
    Hold underWay_;  // until it is answered
};

}  // namespace data
