#pragma once

#include <string_view>

// Words in the row of a user.
namespace databaseConstants {

inline constexpr std::string_view cloudVisibility_private = "PRIVATE";
inline constexpr std::string_view cloudVisibility_discoverable = "DISCOVERABLE";  // others can search for it

inline constexpr std::string_view archeryGenderList[] = {"Female", "Male", "Other"};

}  // namespace databaseConstants
