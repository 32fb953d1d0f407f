#pragma once

#include <cstdint>
#include <optional>

#include "data/Record.h"

// A record that the cloud service gets. Saving or erasing one that belongs to the current user enters the
// change log, in the same transaction. `XLogicSyslog` is a short example.
class XLogicSyncable : public Record {
public:
    void save() override;

    virtual bool isLocked() const;  // built in or someone else's, so the archer may not change it
    void setServerUpdateSeconds(std::optional<std::int64_t>);  // also in its row

    Uuid ownerUUID;                                   // empty: the first `save` makes it the current user's
    std::optional<std::int64_t> serverUpdateSeconds;  // when the service stored it; not written by `save`

protected:
    void baseColumns(Columns&) override;  // a class whose table lacks one of the two overrides this
    void enterChangeLog(RowAction) override;
};
