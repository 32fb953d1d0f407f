#pragma once

#include <span>
#include <string>
#include <string_view>

#include "platform/Paint.h"

// "Choice": it opens a choice. "Metric": it stands for something that is measured.
enum class ButtonShape { HEXIGON, RRECT, RRECT_METRIC, RRECT_CHOICE, RRECT_METRIC_CHOICE };

namespace toolkit {

// One name gives the same button wherever it is used.
struct CatalogueButton {
    std::string_view name, icon;
    ui::Color color;
    std::string_view nameKey{};  // of the text that names it to an archer
    bool isCaptioned = false;    // and that may stand under it
    double size = 32;
    ButtonShape shape = ButtonShape::RRECT;

    std::string imagePath() const;  // empty: the bare plate
};
std::span<const CatalogueButton> buttonCatalogue();

}  // namespace toolkit
