#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/Record.h"

// A built-in thickness of arrows. A thicker arrow touches more lines, and so scores higher.
class XLogicShaft final : public Record {
public:
    static Ptr<XLogicShaft> fetchShaft(const Uuid&);  // the midsize shaft for an unknown one
    static std::vector<Ptr<XLogicShaft>> fetchAllShafts();

    const char* table() const override { return "shaft"; }
    void save() override;  // throws

    std::string getDisplayString() const;  // "Midsize Shaft :: 0.7 cm"

    std::string name;
    std::optional<std::string> langKey;
    double diameter = 0;  // cm

protected:
    void columns(Columns&) override;
};
