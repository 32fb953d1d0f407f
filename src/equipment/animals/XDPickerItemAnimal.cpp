/*
 * Describes an animal as card content: its tile at the side, its name in bold and its description
 * in italics.
 */
#include "equipment/animals/XDPickerItemAnimal.h"

#include "equipment/animals/animalTile.h"
#include "model/targets/XLogicAnimal.h"

XDPickerItemAnimal::XDPickerItemAnimal(Ptr<XLogicAnimal> animal, const Options& options)
    : ContentCard(options), animal_(std::move(animal)) {}

CardContent XDPickerItemAnimal::content() {
    // The tile of 44 leaves 8 of the card's `height` of 52 for margins.
    return {.side = {animalPart(scope_, animal_, 44)},
            .lines = {{animal_->getDisplayString(), 12, BoldFontName, "VERY_DARK_ORANGE"},
                      {animal_->getDisplayDescription(), 12, ItalicFontName, "VERY_DARK_ORANGE"}},
            .hasTray = false};
}
