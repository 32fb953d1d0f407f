/*
 * Encodes and decodes Base64 by shifting bits through `bits`, where `count` tells how many of the
 * lowest ones are still unused. Used bits stay above them until masked away or shifted out.
 */
#include "base/text/utilsBase64.h"

#include <cstdint>

namespace utilsBase64 {

constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string enc(std::string_view data) {
    std::string text;
    text.reserve((data.size() + 2) / 3 * 4);
    std::uint32_t bits = 0;
    int count = 0;
    for (const unsigned char byte : data) {
        bits = bits << 8 | byte;
        for (count += 8; count >= 6; count -= 6) text += alphabet[bits >> (count - 6) & 63];
    }
    // "M" is 77: the loop gives 77 >> 2 = 19, "T"; the two bits left are filled up with zeros to
    // 16, "Q", and the padding makes "TQ==".
    if (count) text += alphabet[bits << (6 - count) & 63];
    text.append((4 - text.size() % 4) % 4, '=');
    return text;
}

std::string dec(std::string_view text) {
    std::string data;
    data.reserve(text.size() / 4 * 3);
    std::uint32_t bits = 0;
    int count = 0;
    for (const char letter : text) {
        const auto value = alphabet.find(letter);
        if (value == std::string_view::npos) continue;
        bits = bits << 6 | std::uint32_t(value);
        count += 6;
        // Fewer than eight bits left at the end are filling, and are dropped.
        if (count < 8) continue;
        count -= 8;
        data += char(bits >> count & 255);
    }
    return data;
}

}  // namespace utilsBase64
