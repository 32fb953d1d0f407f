#include "base/Uuid.h"

#include <string>

#include "base/Clock.h"
#include "base/Random.h"

std::optional<Uuid> Uuid::parse(std::string_view text) {
    constexpr std::string_view form = "hhhhhhhh-hhhh-hhhh-hhhh-hhhhhhhhhhhh";
    const auto fits = [](char c, char wanted) {
        if (wanted == '-') return c == '-';
        return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'F') || (c >= 'a' && c <= 'f');
    };
    if (!std::equal(text.begin(), text.end(), form.begin(), form.end(), fits)) return {};
    Uuid id;
    std::copy(text.begin(), text.end(), id.text_.begin());
    return id;
}

namespace utilsUUID {

Uuid getUUID() {
    return getUUID(Clock::epoch(), Random::whole);
}

Uuid getUUID(std::int64_t seconds, int (*draw)(int low, int high)) {
    std::string text;
    const auto write = [&text](std::uint32_t value, int digits) {
        while (digits--) text += "0123456789ABCDEF"[value >> 4 * digits & 15];
    };
    write(std::uint32_t(seconds), 8);
    text += '-';
    write(draw(0, 0xFFFF), 4);
    text += '-';
    write((draw(0, 0xFFFF) & 0xFFF0) | 0b0100, 4);
    text += '-';
    write((draw(0, 0xFF) & 0xFC) | 0b01, 2);
    write(draw(0, 0xFF), 2);
    text += '-';
    write(draw(0, 0x7F) + 0x80, 2);
    for (int i = 0; i < 5; ++i) write(draw(0, 0xFF), 2);
    return *Uuid::parse(text);
}

}  // namespace utilsUUID
