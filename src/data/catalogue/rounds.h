#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Uuid.h"

// Built-in rounds as rows, and functions that store them. Empty fields become NULL unless a comment says
// otherwise.
namespace catalogue {

// Written as 18_m, 20_yd, 20_ft, yards(60, 40) or an identifier.
struct Distance {
    constexpr Distance() = default;
    constexpr Distance(int count, std::string_view unit, int to = 0) : count(count), to(to), unit(unit) {}
    constexpr Distance(const Uuid& uuid) : uuid(uuid) {}

    int count = 0, to = 0;  // both for a range: `unitCountHigh` and `unitCountLow`
    std::string_view unit;  // "Meters", "Yards" or "Feet"
    Uuid uuid;
};

// Written as its print name, "FITA Full 40cm", or its identifier.
struct Face {
    Face() = default;
    Face(const std::convertible_to<std::string_view> auto& printname) : printname(printname) {}
    Face(const Uuid& uuid) : uuid(uuid) {}

    std::string printname;
    Uuid uuid;
};

// One place to shoot from at a station: a row of `roundArrow`.
struct PositionRow {
    Distance distance;
    int arrows = 1;
    std::string_view type = "NORMAL";
    Uuid uuid{};  // empty: a new one
};

// An end that differs from the others of its set: a row of `roundEnd`.
struct StationRow {
    Uuid uuid;
    std::string name;
    Distance distance{};
    Face face{};
    std::optional<int> arrows{}, seconds{};
    std::string_view sequence = "FIXED";
    std::vector<PositionRow> positions{};
};

// {uuid, 18_m, "FITA Full 40cm", 3, 20, 120}: 3 arrows an end, 20 ends, 120 seconds for each.
struct SetRow {
    Uuid uuid;
    Distance distance{};
    Face face{};
    std::optional<int> arrows{}, ends{}, seconds{};
    std::string name{};  // empty: "60 Arrows at 18 Meters"
    std::string langKey{};
    std::vector<StationRow> stations{};
};

struct RoundRow {
    Uuid uuid;
    std::string name;
    std::string langKey{};
    std::string description = "DEPRECATED";
    Uuid category;
    Uuid faceGroup{};  // empty: the group of the round's first face
    Uuid style{};
    int useCount = 0;
    std::string_view matchType = "VOID";
    std::vector<SetRow> sets{};
};

// The texts of failures; see `Query`.
struct Failures {
    std::string_view round = "unable to assert an initial roundInsert into the DB: {code}",
                     set = "unable to assert an initial setInsert into the DB: {code}",
                     station = "unable to assert an initial endsInsert into the DB: {code}",
                     position = "unable to assert an initial arrowsInsert into the DB: {code}";
};
inline constexpr Failures laterFailures{
    // from version 1.7 on
    "unable to assert buildRound roundType into the DB: {code}  Reason: {message}",
    "unable to assert buildRound roundSets into the DB: {code}  Reason: {message}",
    "unable to assert buildRound roundEnds into the DB: {code}  Reason: {message}",
    "unable to assert buildRound roundArrows into the DB: {code}  Reason: {message}"};

// These work with the tables of every version. The rounds belong to the system.
void insertRounds(const std::vector<RoundRow>&, const Failures& = {});
void insertMissingRounds(const std::vector<RoundRow>&, const Failures& = laterFailures);

// An identifier for a row that is `steps` after the first: the second group of digits is higher by that
// number.
Uuid countOn(const Uuid& first, int steps);

// 0x00EC_id is "518D3440-00EC-8BD4-B1B6-B62A68750E2C".
consteval Uuid operator""_id(unsigned long long digits) {
    char text[] = "518D3440-0000-8BD4-B1B6-B62A68750E2C";
    for (int place = 12; digits > 0; digits /= 16) text[place--] = "0123456789ABCDEF"[digits % 16];
    return text;
}

// clang-format off
constexpr Distance operator""_m(unsigned long long count)  { return {int(count), "Meters"}; }
constexpr Distance operator""_yd(unsigned long long count) { return {int(count), "Yards"}; }
constexpr Distance operator""_ft(unsigned long long count) { return {int(count), "Feet"}; }
constexpr Distance meters(int count, int to = 0)           { return {count, "Meters", to}; }
constexpr Distance yards(int count, int to = 0)            { return {count, "Yards", to}; }
// clang-format on

}  // namespace catalogue
