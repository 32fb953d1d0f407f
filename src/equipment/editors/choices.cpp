/*
 * Draws radio buttons for a bow's type and hand and for a quiver's shafts, each group under a
 * starred heading. A tap reports the place of a button, and a handler turns that into a value in a
 * public member, which the editors read on submission.
 */
#include "equipment/editors/choices.h"

#include "XDCommon/rows/RadioGrid.h"
#include "base/tr.h"

namespace {

// `values` is copied into the handler but `choice` is held by reference, so it has to be a member
// that lives as long as the buttons. Titles follow the order of `values`: place 1 of {A, B, C}
// sets B.
template <class E>
RadioGrid::Options radiosFor(const std::vector<E>& values, std::optional<E>& choice, double width) {
    RadioGrid::Options radios{.maxWidth = width, .columns = 1, .onChange = [values, &choice](int place) {
                                  choice = values[place];
                              }};
    for (const E value : values) radios.titles.push_back(getDisplayString(value));
    return radios;
}

}  // namespace

namespace equipment {

void addFieldHeading(XD& group, const std::string& text, double width, double x) {
    constexpr double starRoom = 16, gap = 2;
    const auto heading = group.appendItem<XDText>({.text = text,
                                                   .font = BoldFontName,
                                                   .fontSize = 14,
                                                   .color = "VERY_DARK_ORANGE",
                                                   .scalingToWidthX = width - starRoom,
                                                   .embossed = true},
                                                  {.x = x});
    const auto [headingWidth, height] = heading->measure();
    // The star follows the measured text: at x = 150 with a heading 60 wide it stands at 212.
    group.add(ui::text({.text = "*",
                        .at = {x + headingWidth + gap, height / 2 + 4, ui::Left},
                        .fontSize = 24,
                        .color = "RED"}));
}

BowChoices::BowChoices(const Options& options) {
    const double half = *options.maxWidth / 2;
    addFieldHeading(*this, tr("sceneSetupMenuBowType"), half);
    appendItem<RadioGrid>(radiosFor(fetchAllEnums<XEnumBowType>(), bowType, half), {.y = headingRoom});
    addFieldHeading(*this, tr("bowHandedness"), half, half);
    appendItem<RadioGrid>(radiosFor(fetchChoosableEnums<XEnumHandednessType>(), handedness, half),
                          {.x = half, .y = headingRoom});
}

ShaftChoice::ShaftChoice(const Options& options) {
    // The shafts are copied into the handler, as `options` may be gone once the constructor has
    // returned.
    RadioGrid::Options radios{.maxWidth = *options.maxWidth,
                              .columns = 1,
                              .onChange = [this, all = options.shafts](int place) { shaft = all[place]; }};
    for (const auto& each : options.shafts) radios.titles.push_back(each->getDisplayString());
    addFieldHeading(*this, tr("shaftSize"), options.maxWidth);
    appendItem<RadioGrid>(radios, {.y = headingRoom});
}

}  // namespace equipment
