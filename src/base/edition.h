#pragma once

#include <string_view>

// The same program is two apps: one for archers, one for their coaches.
enum class Edition { Archer, Coach };
Edition edition();
std::string_view gAppName();  // "QELArcher", "QELCoach"

// Chooses the text of this edition: `tr(keyFor("highlightFriends", "highlightArchers"))`.
std::string_view keyFor(std::string_view archer, std::string_view coach);

inline constexpr double appVersion = 1.822;
inline constexpr double gCloudVersion = 1.8;  // the version of the protocol; the service must have the same
inline constexpr bool gCloudEnabled = true;

// Folders in the documents, and in the temporary folder.
inline constexpr char gMediaDirectoryPictures[] = "pictures";
inline constexpr char gMediaDirectoryVideos[] = "videos";

// The pack of animal pictures, and its folder in the documents once it is unpacked.
inline constexpr int animalsImagesVersion = 1;
inline constexpr char animalsDirectory[] = "animals_v1";
