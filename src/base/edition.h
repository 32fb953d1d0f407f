#pragma once

#include <string_view>

// One program is two apps.
enum class Edition { Archer, Coach };
Edition edition();
std::string_view gAppName();  // "QELArcher", "QELCoach"

inline constexpr double appVersion = 1.822;
inline constexpr double gCloudVersion = 1.8;  // of the protocol; the service must have the same
inline constexpr bool gCloudEnabled = true;

// In the documents and in the temporary folder.
inline constexpr char gMediaDirectoryPictures[] = "pictures";
inline constexpr char gMediaDirectoryVideos[] = "videos";

// The folder of the animal pictures, which come in a pack, in the documents.
inline constexpr char animalsDirectory[] = "animals_v1";
