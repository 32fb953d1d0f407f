/*
 * Lists faces under headings by type, with a radio for each face, and gives back the selected one.
 * The constructor sets selected_ first, because the groups and rows compare each face with it.
 * While the groups are built, currentTop_ notes where the selected row lies, and the constructor
 * then scrolls to it. A press on a radio only replaces the id in selected_, which getFaceSelected
 * resolves when OK asks for the answer.
 */
#include "display/dialogs/choices/XDisplayBlockingDialogFaceSelection.h"

#include "XDCommon/rows/switchTitle.h"
#include "XDCommon/tabs/scrollingArea.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/covers.h"
#include "app/look/fonts.h"
#include "display/items/faceImages.h"
#include "model/targets/XLogicFace.h"

namespace {

constexpr double margin = 8, gap = 4;
constexpr double headingHeight = 22, rowHeight = 32, pictureSide = 40;
constexpr double pictureColumn = pictureSide + 2 * margin;

}  // namespace

XDisplayBlockingDialogFaceSelection::XDisplayBlockingDialogFaceSelection(const Options& options)
    : XDisplayBlockingDialog(question(
          options, screenSize().h - 80, [this] { return getFaceSelected(); }, wide)) {
    if (options.currentChoice) selected_ = options.currentChoice->uuid;
    const double listHeight = screenSize().h - 170;
    const auto content = ui::group();
    const auto area = addFramedScrollingArea(*content, {0, 0, innerWidth(), listHeight});
    ui::Group& list = area->content();

    double top = 0;
    // Each pass takes one run of equal types. Types A, A, B, A give three groups, with A twice, so
    // the order of the choices decides the grouping. The first face always matches its own type,
    // so a run is never empty and the loop moves on.
    for (auto first = options.choices.begin(); first != options.choices.end();) {
        const auto next = std::find_if(first, options.choices.end(),
                                       [&](const auto& face) { return face->type != (*first)->type; });
        // top is 0 only before the first group, which therefore gets no line above it.
        if (top > 0)
            list.add(
                ui::line({.points = {{margin, top}, {innerWidth() - margin, top}}, .line = "GRAY_MEDIUM"}));
        // A group of two faces is 22 + 2 * 32 = 86 high; with the gap on both sides the next one
        // begins 94 further down.
        top = addGroup(list, {first, next}, top + gap) + gap;
        first = next;
    }
    assertContentGroup(content);
    // In a list 430 high, a selected row at 600 scrolls the view to 600 - 199 = 401, which centres
    // it. Without a selection currentTop_ is 0 and the list stays at its start.
    if (currentTop_ + rowHeight > listHeight) area->scrollTo(currentTop_ - (listHeight - rowHeight) / 2);
}

Ptr<XLogicFace> XDisplayBlockingDialogFaceSelection::getFaceSelected() const {
    return XLogicFace::fetchFaceIfExists(selected_);
}

// Needs at least one face, since the first supplies the heading and the picture for all.
double XDisplayBlockingDialogFaceSelection::addGroup(ui::Group& list, std::span<const Ptr<XLogicFace>> faces,
                                                     double top) {
    const auto heading = list.add(ui::text({.text = faces.front()->fetchFaceTypeNameString(),
                                            .at = {margin, top + headingHeight / 2, ui::Left},
                                            .font = BoldFontName,
                                            .fontSize = 14,
                                            .color = "BLACK"}));
    squeeze(*heading, innerWidth() - margin - pictureColumn);

    const auto picture = list.add(fetchFaceImage(*faces.front(), pictureSide));
    // Centred over the heading and the first row, which are 54 high together, so a picture of 40
    // fits even in a group of one face.
    picture->moveTo(innerWidth() - pictureColumn / 2, top + (headingHeight + rowHeight) / 2);
    picture->set(ui::Prop::Alpha, .85);

    // From here on top is that of the next row, and at the end it is the bottom of the group.
    top += headingHeight;
    for (const auto& face : faces) {
        if (face->uuid == selected_) currentTop_ = top;
        addRow(list, face, top);
        top += rowHeight;
    }
    return top;
}

void XDisplayBlockingDialogFaceSelection::addRow(ui::Group& list, const Ptr<XLogicFace>& face, double top) {
    constexpr double labelX = margin + rowHeight + gap;
    // Copies the id rather than the pointer, so the radio does not keep the record alive.
    const auto select = [this, id = face->uuid] { selected_ = id; };
    const ui::SwitchOptions options{
        .at = {margin, top, ui::TopLeft}, .radio = true, .on = face->uuid == selected_, .onPress = select};
    const auto radio = list.add(ui::toggle(options));
    const auto label = list.add(ui::text({.text = face->getDisplayString(),
                                          .at = {labelX, top + rowHeight / 2, ui::Left},
                                          .font = ItalicFontName,
                                          .fontSize = 14,
                                          .color = "BLACK"}));
    squeeze(*label, innerWidth() - labelX - pictureColumn);
    // Begins at 40, where the switch ends, and runs to the right edge, so it also spans the column
    // of the picture.
    list.add(switchTitleArea(radio, options, {labelX - gap, top}, innerWidth() - labelX + gap));
}
