#pragma once

#include <optional>
#include <vector>

#include "base/Uuid.h"

namespace scoring {

// What an archer has entered on the score card while the screen is open. The card itself is made anew
// whenever a record has changed elsewhere.
struct RecentEntries {
    struct Row {
        Uuid end;
        int number;
        bool operator==(const Row&) const = default;
    };
    std::vector<Row> rows;  // that got a value, the latest last

    struct Digit {  // typed, and perhaps the first of two
        char digit;
        bool isValue;  // by itself, unlike the 2 of 20
        Row row;       // 0: there was none to fill in
        double ms;
    };
    std::optional<Digit> digit;
    std::optional<Digit> digitBefore;  // might have been the first of two, and is so again without `digit`
};

}  // namespace scoring
