/*
 * Reads from a table which modules each module may use, and judges include paths by it. The order
 * of the rows matters, since a module may only use those above it.
 */
#include "FloorPlan.h"

#include <regex>
#include <stdexcept>
#include <vector>

FloorPlan::FloorPlan(std::istream& text) {
    static const std::regex row(R"(\| `(\w+)` \|.*\| ([^|]+) \|)"), name(R"(`(\w+)`)");
    static const std::regex rest(R"((nothing|low seven|the six above|all above|`\w+`)(, |$))");

    std::vector<std::string> above;
    std::smatch cells;
    for (std::string line; std::getline(text, line);) {
        if (!std::regex_match(line, cells, row)) continue;
        const std::string module = cells[1], use = cells[2];
        // Every phrase that can be read is removed, so whatever remains is an error: "nothing"
        // leaves no text, "nearly all above" leaves "nearly ".
        if (!std::regex_replace(use, rest, "").empty())
            throw std::runtime_error("floor plan: cannot read what `" + module + "` may use: " + use);

        auto& uses = uses_[module];
        if (use.find("above") != std::string::npos) uses.insert(above.begin(), above.end());
        if (use.starts_with("low seven")) uses.insert(above.begin(), above.begin() + 7);
        for (std::sregex_iterator it(use.begin(), use.end(), name), end; it != end; ++it)
            uses.insert((*it)[1]);
        // The module itself joins the list only after this check, so it can name neither itself
        // nor a later one, and no circle can arise.
        for (const std::string& used : uses)
            if (std::find(above.begin(), above.end(), used) == above.end())
                throw std::runtime_error("floor plan: `" + module + "` may only use modules above it, not `" +
                                         used + "`");
        above.push_back(module);
    }
}

// An empty result means that the path is allowed. The module must be in the plan, or at() throws.
// The inside of another module is refused even if that module may be used:
// "base/inside/LoopInside.h" is for `base` alone.
std::string FloorPlan::fault(const std::string& module, const std::string& path) const {
    const std::string used = path.substr(0, path.find('/'));
    if (used == module) return {};
    if (!has(used)) return "begins with no module";
    if (path.find("/inside/") != std::string::npos) return "is for `" + used + "` alone";
    if (!uses_.at(module).contains(used)) return "`" + module + "` may not use `" + used + "`";
    return {};
}
