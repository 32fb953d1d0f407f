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
        std::string unit{};      // may be typed behind it: "lb"
    };
    // The number after this key. Empty: the key is not meant for it. What differs from the number that was
    // typed last, such as a proposal or the outcome of a step, gives way to the next digit.
    std::optional<int> type(const ui::Key&, int current, const Range&);

    // For the text beside the number: what it gets when `coming` is typed, which belongs to no number. Digits
    // just before that were its beginning, so `current` is again what it was. Empty: "41 l" may become "41
    // lb".
    std::string write(const std::string& coming, int& current, const Range&);

private:
    bool isOver(int current) const;  // so that the next digit begins a number

    std::string text_;
    std::optional<int> number_;  // as it was typed last
    int before_ = 0;             // the number that `text_` has replaced
    double typedMs_ = 0;
    std::string typed_, unit_;  // since the last pause, with what was refused
};
