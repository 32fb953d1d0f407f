#include "equipment/editors/choices.h"

#include "XDCommon/rows/RadioGrid.h"
#include "base/tr.h"

namespace {

// `choice` is left empty unless it is one of the values.
template <class E>
RadioGrid::Options radiosFor(const std::vector<E>& values, std::optional<E>& choice, double width) {
    RadioGrid::Options radios{.maxWidth = width, .columns = 1, .onChange = [values, &choice](int place) {
                                  choice = values[place];
                              }};
    for (const E value : values) {
        if (value == choice) radios.chosen = int(radios.titles.size());
        radios.titles.push_back(getDisplayString(value));
    }
    if (!radios.chosen) choice.reset();
    return radios;
}

}  // namespace

namespace equipment {

XDText::Options fieldHeading(const std::string& text, double width) {
    return {.text = text,
            .font = BoldFontName,
            .fontSize = 14,
            .color = "VERY_DARK_ORANGE",
            .scalingToWidthX = width - 4,
            .embossed = true};
}

BowChoices::BowChoices(const Options& options) : bowType(options.bowType), handedness(options.handedness) {
    const double half = *options.maxWidth / 2;
    appendItem<XDText>(fieldHeading(tr("sceneSetupMenuBowType"), half));
    appendItem<RadioGrid>(radiosFor(fetchAllEnums<XEnumBowType>(), bowType, half), {.y = headingRoom});
    appendItem<XDText>(fieldHeading(tr("bowHandedness"), half), {.x = half});
    appendItem<RadioGrid>(radiosFor(fetchChoosableEnums<XEnumHandednessType>(), handedness, half),
                          {.x = half, .y = headingRoom});
}

ShaftChoice::ShaftChoice(const Options& options) {
    RadioGrid::Options radios{.maxWidth = *options.maxWidth,
                              .columns = 1,
                              .onChange = [this, all = options.shafts](int place) { shaft = all[place]; }};
    for (const auto& each : options.shafts) {
        if (each->uuid == options.chosen) {
            radios.chosen = int(radios.titles.size());
            shaft = each;
        }
        radios.titles.push_back(each->getDisplayString());
    }
    appendItem<XDText>(fieldHeading(tr("shaftSize"), options.maxWidth));
    appendItem<RadioGrid>(radios, {.y = headingRoom});
}

}  // namespace equipment
