/*
 * Gives the two sort directions, the names paired with them, and a function that swaps one for the
 * other.
 */
#pragma once

#include "data/enumeration.h"

enum class SortOrder { Increasing, Decreasing };
constexpr auto enumData(SortOrder) {
    return EnumData{"SortOrder", "", "increasing", "decreasing"};
}

constexpr SortOrder reversed(SortOrder order) {
    return order == SortOrder::Increasing ? SortOrder::Decreasing : SortOrder::Increasing;
}
