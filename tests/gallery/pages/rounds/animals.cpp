/*
 * Shows the 3D animals as icons, as pictures with their scoring zones, in single views and in a
 * list to choose from. figures() reduces the catalogue to one animal per picture, and
 * addPictures() lays animals out in rows with any number of image layers. The zones page skips
 * that reduction, because there the same picture returns with different zones.
 */
#include "app/Navigation.h"
#include "equipment/animals/XDTabPanelAnimals.h"
#include "equipment/animals/XDisplayShowAnimal.h"
#include "equipment/animals/utilsAnimalImages.h"
#include "gallery/Sheet.h"
#include "model/targets/XLogicAnimal.h"

namespace {

using utilsAnimalImages::Image;

// One animal for each picture, from all manufacturers.
std::vector<Ptr<XLogicAnimal>> figures() {
    // The first animal with a picture wins, so when Rinehart and Delta share an image name, the
    // Rinehart animal stays and the later one is passed over.
    std::vector<Ptr<XLogicAnimal>> all;
    for (const char* maker : {"Rinehart", "Delta", "Generic"})
        for (const auto& animal : XLogicAnimal::fetchAllAnimalsForManufacturer(maker))
            if (std::ranges::find(all, animal->imageName, &XLogicAnimal::imageName) == all.end())
                all.push_back(animal);
    return all;
}

// The layers of an animal lie on the same spot in the order given, so the overlay has to follow
// the picture it covers. At .6 opacity the picture remains visible through it.
void addPictures(Sheet& sheet, const std::vector<Ptr<XLogicAnimal>>& animals, double side,
                 std::vector<Image> layers) {
    // A picture takes its side plus a gap of 4: at side 40 a width of 320 would hold 320 / 44, or
    // 7. The side must leave room for at least one, as the remainder below cannot be taken with
    // zero.
    const int inRow = int(Sheet::width / (side + 4));
    Ptr<XDLayoutHorizontal> row;
    int count = 0;
    for (const auto& animal : animals) {
        // A new row starts at the first animal and after each full row, so an empty list adds
        // none.
        if (count++ % inRow == 0) row = sheet.row(4);
        const auto picture = row->appendItem<XD>({});
        for (const Image layer : layers)
            picture
                ->add(ui::image({.file = fileOf(*animal, layer),
                                 .at = {0, 0, ui::TopLeft},
                                 .size = ui::Size{side, side}}))
                ->set(ui::Prop::Alpha, layer == Image::ScoreOverlay ? .6 : 1);
    }
}

const Page animalPictures(
    "animals",
    [](Sheet& sheet) {
        sheet.heading("Icons");
        addPictures(sheet, figures(), 40, {Image::Icon});
        sheet.heading("Pictures and their zones");
        addPictures(sheet, figures(), 97, {Image::Picture, Image::ScoreOverlay});
    },
    760);

const Page animalZones("animalZones", [](Sheet& sheet) {
    auto bears = XLogicAnimal::fetchAllAnimalsForManufacturer("Delta");
    // Keeps the animals drawn with the bear picture, which differ in how they are scored.
    std::erase_if(bears, [](const auto& animal) { return animal->imageName != "bear"; });
    sheet.heading("A row for each way of scoring it");
    addPictures(sheet, bears, 146, {Image::Picture, Image::ScoreOverlay});
});

const Page animalViews("animalViews", [](Sheet& sheet) {
    for (const auto& animal : figures()) {
        const auto view = nav().popup<XDisplayShowAnimal>(nav().showing(), {.animal = animal});
        sheet.settle();
        sheet.snap(animal->imageName);
        // Each view is removed before the next one opens, so they do not pile up.
        view->remove();
    }
});

const Page animalList("animalList", [](Sheet& sheet) {
    auto list = XLogicAnimal::fetchAllAnimalsForManufacturer("Generic");
    std::erase_if(list, [](const auto& animal) { return animal->scoreOverlay != "ASA"; });
    sheet.column
        ->appendItem<XDTabPanelAnimals>({.maxWidth = Sheet::width,
                                         .maxHeight = 400,
                                         .id = "Generic",
                                         .name = "Generic",
                                         .animalList = list,
                                         .selectCallback = [](const Ptr<XLogicAnimal>&) {}})
        ->show();
    sheet.settle();
    // Needs at least three animals with ASA zones in the list.
    sheet.press(list[2]->getDisplayString());
});

}  // namespace
