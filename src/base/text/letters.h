#pragma once

// For identifiers, keys and addresses. The functions of the C library follow the language of the computer: in
// Turkish, the small letter of "I" is not "i".
namespace letters {

constexpr char lower(char c) {
    return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
}
constexpr char upper(char c) {
    return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c;
}
constexpr bool isLetterOrDigit(char c) {
    return (lower(c) >= 'a' && lower(c) <= 'z') || (c >= '0' && c <= '9');
}

}  // namespace letters
