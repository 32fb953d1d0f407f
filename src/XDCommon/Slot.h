#pragma once

#include <optional>

enum class Position { Comply, Top, Bottom, Left, Right };  // `Comply`: in the order of appending

// Where an item stands in its parent.
struct Slot {
    Position position = Position::Comply;  // its group, if the layout has two
    double xInset = 0;                     // in a column that is justified left
    int at = -1;                           // its place among the items, from 0; -1: the last
    std::optional<double> x{}, y{};        // where no layout decides
    bool neverAnimate = false;
};
