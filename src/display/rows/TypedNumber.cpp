/*
 * Turns single keys into a number: type() extends or restarts the text, reads it through
 * numberTyped and remembers the result for the next key. The text goes on only while current still
 * equals number_.
 */
#include "display/rows/TypedNumber.h"

#include <cmath>

#include "base/Notices.h"
#include "base/text/numbers.h"
#include "platform/typing.h"

namespace {

// An unfinished text is read with a 0 added: "41." counts as 41.0, which is 410 with perWhole 10.
// Text that is no number becomes NAN, which fails both comparisons.
std::optional<int> numberTyped(const std::string& text, const TypedNumber::Range& range) {
    const bool isUnfinished = text.empty() || text.back() == '-' || text.back() == '.';
    const auto number = numberIn(isUnfinished ? text + '0' : text);
    const double count = std::round(number.value_or(NAN) * range.perWhole);
    return count >= range.min && count <= range.max ? std::optional(int(count)) : std::nullopt;
}

}  // namespace

std::optional<int> TypedNumber::type(const ui::Key& key, int current, const Range& range) {
    const bool isKnown = number_ == current;
    const bool isNew = !ui::goesOnTyping();
    std::string text = isKnown ? text_ : "";
    if (key.kind == ui::Key::Delete) {
        if (text.empty()) return {};
        text.pop_back();
    } else if (key.kind == ui::Key::Digit) {
        const std::string digit = std::to_string(key.digit);
        // After a pause a digit starts over, unless the sum is still being added up and the longer
        // number fits: with max 60, 5 then 3 gives 53, but 5 then 8 then 9 gives 9.
        if (isNew && !(range.isAddedUp && numberTyped(text + digit, range))) text.clear();
        text += digit;
    } else if (key.kind == ui::Key::Sign && key.letter == '-') {
        if (range.min >= 0) return {};
        text = '-';
    } else if (key.kind == ui::Key::Sign) {
        if (isNew) text.clear();
        if (text.empty() && range.perWhole == 1) return {};  // no count begins so
        text += '.';
    } else {
        return {};
    }
    if (isNew || !isKnown) before_ = key.kind == ui::Key::Delete ? std::nullopt : std::optional(current);
    // Deleting the last digit brings back the value from before.
    const bool isUndone = text.empty() && before_ && !range.isAddedUp;
    const auto number = isUndone ? before_ : numberTyped(text, range);
    if (!number) {
        refuse();
        return current;
    }
    text_ = text;
    return number_ = number;
}

int TypedNumber::takeBack(int current) {
    if (number_ != current) return current;
    // Forgotten, so that a second call changes nothing.
    number_.reset();
    return before_.value_or(current);
}
