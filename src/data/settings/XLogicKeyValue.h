#pragma once

#include <optional>
#include <string>

#include "data/Record.h"

// A row of the table behind `Key`. It is never sent to the cloud service.
class XLogicKeyValue final : public Record {
public:
    static Ptr<XLogicKeyValue> fetchKeyValue(const std::string& key);  // a new one if there is none

    const char* table() const override { return "keyvalue"; }

    std::string key;
    std::optional<std::string> value;

protected:
    void columns(Columns&) override;
    void loaded() override;
};
