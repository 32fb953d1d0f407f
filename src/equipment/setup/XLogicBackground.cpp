/*
 * Picks a background file by index or at random, and finds the translated credit of a picture by
 * its name.
 */
#include "equipment/setup/XLogicBackground.h"

#include "base/Error.h"
#include "base/Random.h"
#include "base/tr.h"

namespace XLogicBackground {

namespace {

constexpr const char* files[] = {"backgroundParchment.jpg"};

constexpr struct {
    std::string_view imageName;
    const char *lineKey, *explanationKey;
} credits[] = {{"backgroundNebula.jpg", "xlBackground_nebulaCredit", "xlBackground_nebula"}};

}  // namespace

std::string getBackgroundFileName(std::optional<unsigned> index) {
    constexpr int count = std::size(files);
    // The remainder keeps the index inside the list. With three files, index 4 gives 1, and a draw
    // of 3 gives 0.
    return files[(index ? *index : unsigned(Random::whole(1, count))) % count];
}

Credit getCreditInfo(std::string_view imageName) {
    for (const auto& credit : credits)
        if (credit.imageName == imageName) return {tr(credit.lineKey), tr(credit.explanationKey)};
    throw Error("Unknown imageName: " + std::string(imageName));
}

}  // namespace XLogicBackground
