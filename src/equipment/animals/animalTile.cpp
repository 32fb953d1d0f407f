/*
 * Makes the tile of an animal, either directly or as a card part that builds it on demand. Both
 * take their icon from `iconOf`, which also covers the case that no animal is chosen. A press
 * opens the full view as a popup under the given scope.
 */
#include "equipment/animals/animalTile.h"

#include "app/Navigation.h"
#include "equipment/animals/XDisplayShowAnimal.h"
#include "equipment/animals/utilsAnimalImages.h"
#include "model/targets/XLogicAnimal.h"
#include "platform/press.h"
#include "platform/shapes.h"

namespace {

File iconOf(const Ptr<XLogicAnimal>& animal) {
    return animal ? fileOf(*animal, utilsAnimalImages::Image::Icon) : utilsAnimalImages::unknownIcon();
}

}  // namespace

Ptr<ui::Group> animalTile(Scope& owner, const Ptr<XLogicAnimal>& animal, double edge) {
    const auto tile = ui::group();
    tile->name = "ANIMAL";
    tile->add(ui::box({.at = {0, 0, ui::TopLeft}, .size = {edge, edge}, .fill = "BLACK"}));
    // The icon is 4 smaller than the tile and centred, which leaves a black edge of 2 all round.
    tile->add(ui::image(
        {.file = iconOf(animal), .at = {edge / 2, edge / 2}, .size = ui::Size{edge - 4, edge - 4}}));
    // Without an animal there is no name for a hint and nothing to open, so the tile stays without
    // a press action.
    if (!animal) return tile;
    tile->hint = animal->getDisplayString();
    // `owner` is held by reference and must outlive the tile. The pointer to the animal is copied,
    // so the caller's own may go.
    ui::onRelease(*tile, [&owner, animal] { nav().popup<XDisplayShowAnimal>(owner, {.animal = animal}); });
    return tile;
}

// The path and the size are known without building the tile. `card` is held by reference until the
// function runs, so it must live as long as the part.
CardContent::Part animalPart(Scope& card, const Ptr<XLogicAnimal>& animal, double edge) {
    return {
        iconOf(animal).path, {edge, edge}, [&card, animal, edge] { return animalTile(card, animal, edge); }};
}
