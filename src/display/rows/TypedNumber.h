#pragma once

#include <optional>
#include <string>

#include "platform/Node.h"

// Reads a number that is typed where no text has the keyboard. For `ui::onTyping`.
class TypedNumber {
public:
    struct Range {
        int min = 0, max = 0;
        int perWhole = 1;        // numbers are counts of this fraction: with 10, 413 is typed as 41.3 or 41,3
        bool isAddedUp = false;  // while the archer types it, so that a pause does not end it
    };
    // The number after this key. Empty: the key is not meant for it. What differs from the number that was
    // typed last, such as a proposal or the outcome of a step, gives way to the next digit.
    std::optional<int> type(const ui::Key&, int current, const Range&);
    // The number as it was before the digits that were typed just now.
    int takeBack(int current);

private:
    std::string text_;
    std::optional<int> number_;  // as it was typed last
    std::optional<int> before_;  // what stood there before these digits
};
