#pragma once

#include <cstdint>
#include <optional>

#include "data/Record.h"

// A record that the cloud gets: saving or erasing one of the current user's enters the change log, in the
// same transaction. `XLogicSyslog` shows how to make one.
class XLogicSyncable : public Record {
public:
    void save() override;

    virtual bool isLocked() const;  // the archer may not change it: it is built in, or someone else's
    void setServerUpdateSeconds(std::optional<std::int64_t>);  // in its row, too

    Uuid ownerUUID;                                   // empty: the insert makes it the current user's
    std::optional<std::int64_t> serverUpdateSeconds;  // when the service stored it; `save` never writes it

protected:
    void baseColumns(Columns&) override;  // these two; a class whose table lacks one names the other itself
    void enterChangeLog(RowAction) override;
};
