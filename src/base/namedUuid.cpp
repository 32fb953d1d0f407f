#include "base/namedUuid.h"

#include <string>

namespace utilsUUID {

// Version 8 of identifiers is meant for hashes of a program's own.
constexpr std::size_t versionAt = 14;
constexpr char version = '8';

// The hash is FNV-1a with 128 bits.
Uuid named(std::initializer_list<Uuid> after, int number) {
    __extension__ using Bits = unsigned __int128;
    constexpr Bits prime = Bits(1) << 88 | 0x13B;
    Bits hash = Bits(0x6C62272E07BB0142) << 64 | 0x62B821756295C58D;
    const auto add = [&](std::string_view text) {
        for (const unsigned char c : text) hash = (hash ^ c) * prime;
    };
    for (const Uuid& each : after) add(each.text());
    add(std::to_string(number));

    std::string text;
    for (int digit = 31; digit >= 0; --digit) {
        text += "0123456789ABCDEF"[int(hash >> 4 * digit) & 15];
        if (digit == 24 || digit == 20 || digit == 16 || digit == 12) text += '-';
    }
    text[versionAt] = version;
    text[19] = "89AB"[int(hash >> 60) & 3];
    return *Uuid::parse(text);
}

bool mayBeNamed(const Uuid& uuid) {
    return uuid.text()[versionAt] == version;
}

}  // namespace utilsUUID
