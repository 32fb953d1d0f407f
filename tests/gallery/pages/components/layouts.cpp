/*
 * Shows how rows and columns place their items, and how various frame styles look. Each loop
 * builds the same contents again and changes only the one setting under comparison, so any
 * difference between neighbours comes from that setting.
 */
#include "gallery/Sheet.h"

namespace {

const Page layouts("layouts", [](Sheet& sheet) {
    using Row = XDLayoutHorizontal;
    using Column = XDLayoutVertical;

    sheet.heading("Rows: from the left, in two groups, spread");
    for (const Row::Style style : {Row::leftJustify, Row::leftRightGroups, Row::distributeHorizontal}) {
        const auto row = sheet.column->appendItem<Row>({.maxWidth = Sheet::width,
                                                        .frameStyle = styles::buttonBoxStyle,
                                                        .layoutStyle = style,
                                                        .xItemGap = 8,
                                                        .alignmentVertically = Row::automatic});
        // Two items are marked left and one right, so that the grouped style has something on both
        // sides. The same marks are passed under every style.
        row->appendItem(block(32, 32, "QEL_GREEN"), {Position::Left});
        row->appendItem<XDText>({.text = tr("arrows"), .font = BoldFontName, .fontSize = 16},
                                {Position::Left});
        row->appendItem(block(48, 20, "QEL_ORANGE"), {Position::Right});
    }

    sheet.heading("Columns: left, centred, right");
    const auto columns = sheet.row();
    for (const Column::Alignment alignment : {Column::justifyLeft, Column::center, Column::justifyRight}) {
        const auto column = columns->appendItem<Column>({.maxWidth = 96,
                                                         .frameStyle = styles::titleBox,
                                                         .yItemGap = 4,
                                                         .alignmentHorizontally = alignment});
        // Uneven widths, all below the column's maximum of 96, make the alignment visible; blocks
        // of equal width would hide it in part.
        for (const double width : {70, 30, 50}) column->appendItem(block(width, 12));
    }

    sheet.heading("Frames");
    const auto frames = sheet.row();
    // Five empty boxes of 54.4 take up 272 of the row's width before any gaps.
    for (const Frame& frame : {styles::layoutRoundScoringStyle, styles::quickPick, styles::tabDefault,
                               styles::pickerDefault, styles::cwidgetArcherStats})
        frames->appendItem<XDLayout>({.box = {.maxWidth = 54.4, .maxHeight = 36}, .frameStyle = frame});
});

}  // namespace
