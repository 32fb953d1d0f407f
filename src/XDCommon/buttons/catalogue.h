#pragma once

#include <span>
#include <string>
#include <string_view>

#include "platform/Paint.h"

// "Choice": it opens a list to choose from. "Metric": it stands for something measured.
enum class ButtonShape { HEXIGON, RRECT, RRECT_METRIC, RRECT_CHOICE, RRECT_METRIC_CHOICE };

namespace toolkit {

// A button that looks and is called the same wherever it is used.
struct CatalogueButton {
    std::string_view name, icon;
    ui::Color color;
    std::string_view nameKey{};  // of the name that a resting mouse shows
    bool isCaptioned = false;    // the name may stand under it, too
    double size = 32;
    ButtonShape shape = ButtonShape::RRECT;

    std::string imagePath() const;  // empty: the bare plate
};
std::span<const CatalogueButton> buttonCatalogue();

}  // namespace toolkit
