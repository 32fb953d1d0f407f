#pragma once

#include <string>

#include "data/XLogicSyncable.h"

// One of the numbered arrows of a quiver. It is created with the quiver and never changes.
class XLogicArrow final : public XLogicSyncable {
public:
    const char* table() const override { return "arrow"; }

    Uuid quiverUUID;
    int number = 1;
    std::string color = "GREEN";
    bool isBare = false;
    bool isActive = true;  // in use when it was created; today the `arrowCount` of the quiver tells

protected:
    void columns(Columns& column) override {
        column("quiverUUID", quiverUUID, Once);
        column("number", number);
        column("color", color);
        column("isBare", isBare);
        column("isActive", isActive);
    }
};
