#pragma once

#include "model/targets/BuiltInRecord.h"

// A group of round types, such as the imperial ones. It decides how rounds are shot and shown.
class XLogicRoundCategory final : public model::BuiltInRecord {
public:
    enum Kind : unsigned {
        Target = 1 << 0,
        CustomTarget = 1 << 1,
        Field = 1 << 2,
        Nfaa = 1 << 3,
        NfaaAnimal = 1 << 4,
        WaField = 1 << 5,
        NfasField = 1 << 6,
        ThreeD = 1 << 7,
        Team = 1 << 8,
        MatchPlay = 1 << 9,
    };
    static bool isOfKind(const Uuid& category, Kind);  // false for an unknown category

    static Ptr<XLogicRoundCategory> fetchRoundCategory(const Uuid&);

    const char* table() const override { return "roundCategory"; }
    std::string getDisplayString() const;

    std::string name, langKey;

protected:
    void columns(Columns&) override;
};
