#pragma once

#include <string_view>

#include "platform/shapes.h"

// Each paints its picture with the pen, as large as the given size.
namespace art {

inline constexpr ui::Radial paperTone{{1, .98, .937}, {.937, .867, .725}, .25, 1.6};
void paper(ui::Pen&, ui::Size);
void title(ui::Pen&, ui::Size);  // the app's name with an arrow through it; 6 times as wide as high
void titleBesideBadge(ui::Pen&, ui::Size);  // its arrow ends before the cloud's badge
void range(ui::Pen&, ui::Size);  // the title above a shooting range, and between them room for a message

// Plates are white where the tint is to show in full.
void plate(ui::Pen&, ui::Size, ui::Rgba color = {});  // the plate of an icon button
void hexagonPlate(ui::Pen&, ui::Size);
void choiceMark(ui::Pen&, ui::Size);  // on a plate: "opens a choice"
void metricMark(ui::Pen&, ui::Size);  // on a plate: "is measured"
void textPlate(ui::Pen&, ui::Size);
void glaze(ui::Pen&, ui::Size);  // over a tinted text plate, so that black letters stay readable

bool icon(ui::Pen&, ui::Size, std::string_view path);  // false: there is none of that name
void number(ui::Pen&, ui::Size, std::string_view digits);
void stars(ui::Pen&, ui::Size, int count);
// A text between two horizontal lines.
void heading(ui::Pen&, ui::Size, const std::string& text, bool hasCloud = false);
// A cloud in the left half, and the word beside it.
void cloudSign(ui::Pen&, ui::Size, const std::string& word);
void makersBanner(ui::Pen&, ui::Size);
void signature(ui::Pen&, ui::Size);  // the title, on a photo

}  // namespace art
