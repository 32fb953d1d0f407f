/*
 * Derives an identifier from others by hashing their texts and a number, with no clock or random
 * source, so equal input gives an equal result. The order and the case of letters count.
 */
#include "base/namedUuid.h"

#include <string>

namespace utilsUUID {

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

    // `after` needs at least one entry, and the last must not be empty: its first eight digits
    // open the result.
    std::string text((after.end() - 1)->text().substr(0, 8));
    for (int digit = 23; digit >= 0; --digit) {
        if (digit == 23 || digit == 19 || digit == 15 || digit == 11) text += '-';
        text += "0123456789ABCDEF"[int(hash >> 4 * digit) & 15];
    }
    // The loop used the lower 96 bits of the hash; the choices below take higher ones.
    text[17] = '4';
    text[20] = "159D"[int(hash >> 96) & 3];
    text[24] = "89ABCDEF"[int(hash >> 98) & 7];
    return *Uuid::parse(text);
}

}  // namespace utilsUUID
