/*
 * Binds a few fields to columns of the table "shot", so that uuids, integers, texts and doubles,
 * some of them optional, can be stored and read without a whole shot.
 */
#pragma once

#include "data/XLogicSyncable.h"

// A shot with just enough columns to test how records are stored.
class ScoredShot final : public XLogicSyncable {
public:
    const char* table() const override { return "shot"; }

    // Each default copies the member before it, so the order of declaration matters.
    Uuid archerUUID = db().currentUserUUID, endUUID = archerUUID, shaftUUID = archerUUID;
    int shotInEnd = 1;
    std::optional<int> score = 9;
    std::optional<std::string> scoreString = "9";
    std::optional<double> angle = 42.5, distance = 1.25;

protected:
    void columns(Columns& column) override {
        column("archerUUID", archerUUID, Once);
        column("endUUID", endUUID, Once);
        column("shaftUUID", shaftUUID);
        column("shotInEnd", shotInEnd);
        column("score", score);
        column("scoreString", scoreString);
        column("angle", angle);
        column("distance", distance);
    }
};
