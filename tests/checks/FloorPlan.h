#pragma once

#include <istream>
#include <map>
#include <set>
#include <string>

// The table of src/README.md: which modules there are, and what each may use.
class FloorPlan {
public:
    explicit FloorPlan(std::istream& text);

    bool has(const std::string& module) const { return uses_.contains(module); }
    // Why this module may not `#include "path"`; empty: it may.
    std::string fault(const std::string& module, const std::string& path) const;

private:
    std::map<std::string, std::set<std::string>> uses_;
};
