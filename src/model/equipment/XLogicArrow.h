#pragma once

#include <string>

#include "data/XLogicSyncable.h"

// A numbered arrow of a quiver. It is created with the quiver and never changes.
class XLogicArrow final : public XLogicSyncable {
public:
    const char* table() const override { return "arrow"; }

    Uuid quiverUUID;
    int number = 1;
    std::string color = "GREEN";
    bool isBare = false;
    bool isActive = true;  // when the quiver was created; see its `arrowCount` for now

protected:
    void columns(Columns& column) override {
        column("quiverUUID", quiverUUID, Once);
        column("number", number);
        column("color", color);
        column("isBare", isBare);
        column("isActive", isActive);
    }
};
