/*
 * Converts the clock's options to and from JSON, and gives the title and the lines of each mode.
 * Reading and writing share `eachField`, which keeps the names of both in step; the mode is
 * handled separately because it is stored as text.
 */
#include "scoring/timer/TimerOptions.h"

#include <nlohmann/json.hpp>

namespace scoring {

namespace {

// `count` tells how many of the two names are in use.
constexpr struct {
    const char* titleKey;
    std::string_view names[2];
    std::size_t count;
} lineModes[] = {
    // in the order of `LineMode`
    {"shootingLines_singleLine", {"Shooters"}, 1},
    {"shootingLines_ABLines", {"A", "B"}, 2},
    {"shootingLines_ABCDLines", {"AB", "CD"}, 2},
};

void eachField(auto& options, auto field) {
    field("totalSeconds", options.totalSeconds);
    field("warningCountdown", options.warningCountdown);
    field("toTheLineSeconds", options.toTheLineSeconds);
    field("pauseBetweenCycles", options.pauseBetweenCycles);
    field("autoRepeat", options.autoRepeat);
    field("autoCounting", options.autoCounting);
    field("soundEnabled", options.soundEnabled);
    field("currentLineIndex", options.currentLineIndex);
}

}  // namespace

std::string titleOf(LineMode mode) {
    return tr(lineModes[int(mode)].titleKey);
}

std::span<const std::string_view> linesOf(LineMode mode) {
    // The span points into the constant table, so it stays valid.
    return std::span(lineModes[int(mode)].names).first(lineModes[int(mode)].count);
}

TimerOptions TimerOptions::fromJson(const Json& object) {
    TimerOptions options;
    eachField(options, [&]<class T>(const char* name, T& field) {
        // A missing member keeps its default, and a negative number becomes 0.
        field = std::max(T(), member<T>(object, name).value_or(field));
    });
    // Shooting needs at least one second.
    options.totalSeconds = std::max(1, options.totalSeconds);
    options.modeId =
        findEnum<LineMode>(member<std::string>(object, "modeId").value_or("")).value_or(LineMode::oneLine);
    // Needs the mode, so it comes after it: a stored index of 2 becomes 1 for a single line.
    options.currentLineIndex = std::clamp(options.currentLineIndex, 1, int(linesOf(options.modeId).size()));
    return options;
}

Json TimerOptions::toJson() const {
    Json object{{"modeId", stored(modeId)}};
    eachField(*this, [&](const char* name, auto value) { object[name] = value; });
    return object;
}

}  // namespace scoring
