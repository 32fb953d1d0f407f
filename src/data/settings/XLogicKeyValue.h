#pragma once

#include <optional>
#include <string>

#include "data/Record.h"

// A row of what belongs to the database but to no record. It never goes to the cloud. See `keys.h`.
class XLogicKeyValue final : public Record {
public:
    static Ptr<XLogicKeyValue> fetchKeyValue(const std::string& key);  // its row, else a new one

    const char* table() const override { return "keyvalue"; }

    std::string key;
    std::optional<std::string> value;

protected:
    void columns(Columns&) override;
    void loaded() override;
};
