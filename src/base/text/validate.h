#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// How long texts may be that an archer types, in bytes of UTF-8.
namespace validate {

inline constexpr std::size_t maxLengthName = 64;
inline constexpr std::size_t maxLengthEmail = 128;
inline constexpr std::size_t maxLengthPhone = 32;
inline constexpr std::size_t maxLengthUsername = 64;
inline constexpr std::size_t maxLengthPassword = 64;
inline constexpr std::size_t maxLengthHorizontalSight = 32;
inline constexpr std::size_t maxLengthRoundTypeDescription = 128;
inline constexpr std::size_t maxLengthDescription = 512;
inline constexpr std::size_t maxLengthSysLog = 1024;
inline constexpr std::size_t maxLengthMessage = 2048;

std::string_view cutTo(std::string_view, std::size_t maxLength);  // never inside a character

// Without white space at its ends, then cut to the limit, never inside a character.
std::string doTrim(std::string_view, std::size_t maxLength);
std::string trimName(std::string_view);
std::string trimHorizontalSight(std::string_view);
std::string trimSysLogMessage(std::string_view);

// Catches typing errors only. Needed are something, "@", something, a dot and two letters, and no blank.
bool isEmailAddress(std::string_view);

}  // namespace validate
