#include "display/rows/TypedNumber.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Notices.h"
#include "base/text/letters.h"
#include "base/text/numbers.h"
#include "base/time/Clock.h"

namespace {

constexpr double nextDigitWithinMs = 1500;
constexpr const char* digits = "0123456789";

std::optional<int> numberTyped(const std::string& text, const TypedNumber::Range& range) {
    const auto number = numberIn(text.back() == '.' ? text + '0' : text);
    const double count = std::round(number.value_or(NAN) * range.perWhole);
    return count >= range.min && count <= range.max ? std::optional(int(count)) : std::nullopt;
}

// " LB" and "lb" are the same.
std::string asUnit(std::string typed) {
    typed.erase(0, typed.find_first_not_of(' '));
    std::ranges::transform(typed, typed.begin(), letters::lower);
    return typed;
}

}  // namespace

bool TypedNumber::isOver(int current) const {
    const bool isOpen = unit_ == " ";  // its next word says whether this is a number
    return number_ != current || (!isOpen && Clock::ms() - typedMs_ > nextDigitWithinMs);
}

std::optional<int> TypedNumber::type(const ui::Key& key, int current, const Range& range) {
    const bool isNew = isOver(current);
    if (isNew) typed_ = unit_ = "";
    if (std::exchange(number_, current) != current) text_.clear();
    std::string text = text_;
    if (key.kind == ui::Key::Delete) {
        if (!unit_.empty()) return unit_.pop_back(), current;
        if (!typed_.empty()) typed_.pop_back();
        if (text.empty()) return {};
        text.pop_back();
    } else if (!unit_.empty()) {
        return {};  // "8 1/4"
    } else if (key.kind == ui::Key::Digit) {
        const std::string digit = std::to_string(key.digit);
        if (isNew && !(range.isAddedUp && numberTyped(text + digit, range))) text.clear();
        text += digit;
        typed_ += digit;
    } else if (key.kind == ui::Key::Sign && key.letter == '-') {
        if (range.min >= 0) return {};
        text = '-';
        typed_ += '-';
    } else if (key.kind == ui::Key::Sign) {
        if (isNew) text.clear();
        if (text.empty() && range.perWhole == 1) return {};  // no count begins so
        text += '.';
        typed_ += key.letter;
    } else {
        return {};
    }
    typedMs_ = Clock::ms();
    if (key.kind != ui::Key::Delete && text.size() == 1 && typed_.size() == 1) before_ = current;
    const bool isNumber = text.find_first_of(digits) != text.npos;
    const auto number = isNumber ? numberTyped(text, range) : before_;
    if (!number) {
        refuse();
        return current;
    }
    text_ = text;
    return number_ = number;
}

std::string TypedNumber::write(const std::string& coming, int& current, const Range& range) {
    if (isOver(current) || typed_.empty() || coming == "\"") return coming;  // 8" is a number
    if (!range.unit.empty() && typed_.find_first_of(digits) != typed_.npos) {
        const std::string longer = asUnit(unit_ + coming);
        if (range.unit.starts_with(longer) || (longer.starts_with(range.unit) && coming != " ")) {  // "lbs"
            unit_ += coming;
            typedMs_ = Clock::ms();
            return {};
        }
        if (asUnit(unit_).starts_with(range.unit)) return coming;
    }
    number_.reset();
    current = before_;
    return typed_ + unit_ + coming;
}
