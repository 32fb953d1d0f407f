/*
 * Checks, makes and dates identifiers that are held as 36 characters of text. A new one is spelled
 * out digit by digit and then goes through `parse`; its first group holds the seconds, which
 * `timeOf` reads back. `parse` keeps the case of letters, so two identifiers that differ only in
 * case are unequal.
 */
#include "base/Uuid.h"

#include <charconv>
#include <string>

#include "base/Random.h"
#include "base/time/Clock.h"

// Most columns are identifiers, so this decides how fast records load. The loop has no branches and 48 steps,
// a multiple of 16, so that the compiler checks 16 characters at once.
std::optional<Uuid> Uuid::parse(std::string_view text) {
    constexpr char form[] = "hhhhhhhh-hhhh-hhhh-hhhh-hhhhhhhhhhhhhhhhhhhhhhhh";
    // The 12 places behind the text stay '0', which fits the 'h' in `form`, so the padding adds no
    // misfit.
    char padded[] = "000000000000000000000000000000000000000000000000";
    Uuid id;
    if (text.size() != id.text_.size()) return {};
    std::copy_n(text.begin(), id.text_.size(), padded);
    unsigned char misfits = 0;
    for (std::size_t i = 0; i < 48; ++i) {
        // A character below '0' wraps to a large number, so one comparison checks both ends of the
        // range. The bit 0x20 turns 'A' into 'a'.
        const unsigned char c = padded[i], digit = c - '0', letter = (c | 0x20) - 'a';
        const bool isHex = (digit < 10) | (letter < 6), wantsHex = form[i] == 'h';
        misfits |= (isHex != wantsHex) | (!wantsHex & (c != '-'));
    }
    if (misfits) return {};
    std::copy_n(text.begin(), id.text_.size(), id.text_.begin());
    return id;
}

namespace utilsUUID {

Uuid getUUID() {
    return getUUID(Clock::epoch(), Random::whole);
}

Uuid getUUID(std::int64_t seconds, int (*draw)(int low, int high)) {
    std::string text;
    // Writes the highest digit first and pads with zeros: 0x2B with 4 digits gives "002B".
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

std::int64_t timeOf(const Uuid& id) {
    std::uint32_t seconds = 0;
    // An empty identifier has no digits here, so the result stays 0.
    std::from_chars(id.text().data(), id.text().data() + 8, seconds, 16);
    return seconds;
}

}  // namespace utilsUUID
