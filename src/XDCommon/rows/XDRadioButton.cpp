/*
 * Lays out an optional icon, a radio and a block with the title over the subtitle, with a tappable
 * strip under both texts. The two setters also fill the texts at construction, and each ends by
 * fitting the strip to the wider text.
 */
#include "XDCommon/rows/XDRadioButton.h"

#include "XDCommon/rows/inside/switchRow.h"
#include "XDCommon/rows/switchTitle.h"
#include "XDCommon/texts/oneLine.h"

namespace {

constexpr double radioGap = 2, subtitleIndent = 15, subtitleDrop = 10;
constexpr double titleLift = 3;  // or the tails of its letters would touch the subtitle

// One line, with its middle at its `y`.
XDText::Options centredOnY(XDText::Options label) {
    // Measures an "X" and not the label, whose text is still empty when this is called. With a
    // height of 18 and a middle of 16 the line starts at 16 - 9 = 7.
    label.y -= ui::measure({.text = "X", .font = label.font, .fontSize = label.fontSize}).h / 2;
    return label;
}

}  // namespace

XDRadioButton::XDRadioButton(const Options& options)
    : XDLayoutHorizontal({.box = options.box, .maxWidth = options.maxWidth, .xItemGap = radioGap}) {
    double width = switchRow::titleWidth(box());
    // An icon takes its width and one gap from the texts: of 260, an icon of 26 leaves 232.
    if (!options.icon.empty()) width -= appendItem(switchRow::icon(options.icon))->size().w + radioGap;
    const ui::SwitchOptions toggle{.at = {0, 0, ui::TopLeft},
                                   .radio = true,
                                   .on = options.isChecked,
                                   .onPress = options.stateChangeCallback};
    radio_ = appendItem(ui::toggle(toggle));

    const double middle = radio_->size().h / 2;
    const auto texts = appendItem<XD>({});
    // Added before the texts so that it lies under them. Its width of 0 is only a start, until
    // `fitTitleArea` runs.
    titleArea_ = texts->add(switchTitleArea(radio_, toggle, {}, 0));
    title_ = texts->appendItem<XDText>(centredOnY({.y = middle,
                                                   .font = BoldFontName,
                                                   .fontSize = options.fontSize,
                                                   .scalingToWidthX = width,
                                                   .leeway = {.isName = true}}));
    subtitle_ = texts->appendItem<XDText>(centredOnY({.x = subtitleIndent,
                                                      .y = middle + subtitleDrop,
                                                      .font = ItalicFontName,
                                                      .fontSize = 10,
                                                      .scalingToWidthX = width - subtitleIndent,
                                                      .leeway = {.isName = true}}));
    // Both texts and the strip must exist by now, because either setter measures all of them.
    setTitle(options.title);
    setSubtitle(options.subtitle);
}

void XDRadioButton::setTitle(const std::string& text) {
    title_->setText(oneLine(text));
    radio_->name = text;
    fitTitleArea();
}

void XDRadioButton::setSubtitle(const std::string& text) {
    subtitle_->setText(oneLine(text));
    // Must come before `fitTitleArea`, which leaves a hidden subtitle out of the width.
    subtitle_->visible(!text.empty());
    title_->moveTo(0, text.empty() ? 0 : -titleLift);
    fitTitleArea();
}

void XDRadioButton::fitTitleArea() {
    // The indent counts too: a title of 80 over a subtitle of 90 needs max(80, 15 + 90) = 105.
    const double subtitleEnd = subtitle_->visible() ? subtitleIndent + subtitle_->size().w : 0;
    titleArea_->set(ui::Prop::Width, std::max(title_->size().w, subtitleEnd));
}
