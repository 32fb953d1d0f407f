#pragma once

#include <cstddef>

// The limits and thresholds that screens and records share.
namespace appConstants {

inline constexpr int maxArrowsPerQuiver = 24;
inline constexpr int minSecondsPerEnd = 10;
inline constexpr int maxSecondsPerEnd = 3600;
inline constexpr int maxEndsPerSet = 80;
inline constexpr int movingAverageCount = 5;  // rounds
inline constexpr int maxFavoriteRounds = 10;

// The largest picture that still travels to the cloud: bytes of its file, characters of its Base64 text.
inline constexpr std::size_t maxImageFileSize = 700'000;
inline constexpr std::size_t maxImageSerializedSize = 990'000;

inline constexpr int slidePanelTabHeight = 36;

// A shot seeds a group when enough shots lie near it: the factor is their share of all shots, the threshold
// their distance in ring widths. A better archer is held to tighter groups.
inline constexpr double clusteringDistanceThresholdBeginner = 2.5;
inline constexpr double clusteringDistanceThresholdIntermediate = 1.9;
inline constexpr double clusteringDistanceThresholdExpert = 1.5;
inline constexpr double clusteringDensityFactorBeginner = 0.25;
inline constexpr double clusteringDensityFactorIntermediate = 0.35;
inline constexpr double clusteringDensityFactorExpert = 0.45;

}  // namespace appConstants
