#pragma once

#include <cstddef>

// The limits and thresholds that screens and records share.
namespace appConstants {

inline constexpr int maxDistancesInCustomTargetRound = 40;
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

// Shots form a group around a shot that has enough others near it: "near" is the distance threshold in ring
// widths, "enough" the density factor as a share of all shots. A better archer needs tighter groups.
inline constexpr double clusteringDistanceThresholdBeginner = 2.5;
inline constexpr double clusteringDistanceThresholdIntermediate = 1.9;
inline constexpr double clusteringDistanceThresholdExpert = 1.5;
inline constexpr double clusteringDensityFactorBeginner = 0.25;
inline constexpr double clusteringDensityFactorIntermediate = 0.35;
inline constexpr double clusteringDensityFactorExpert = 0.45;

// What can be done with an arrow in the quiver while an end is scored.
enum class AvailableShotDisplayState {
    AVAILABLE_FOR_MOVEMENT,  // can be dragged onto the face
    AVAILABLE_FOR_METRICS,   // a tap takes its metrics first
    SHOT_SCORED,
};

// How old the result of an analysis may be.
namespace analysisTwo::countSecondsSince {
inline constexpr int good = 3600;  // younger: fresh
inline constexpr int ok = 86'400;  // this age or older: stale
}  // namespace analysisTwo::countSecondsSince

}  // namespace appConstants
