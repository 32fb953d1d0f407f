/*
 * Draws a framed heading with a title line and an explanation below it. The open state is kept
 * nowhere but in the visibility of the two marks: isSelected() reads it and showMark writes it.
 * Taps, keys, select() and unselect() meet in setSelected, which tells the owner about a real
 * change. The constructor calls showMark directly, so the first state is set without a call to the
 * owner.
 */
#include "display/rows/XDisplayItemHeading.h"

#include "display/buttons/XDisplayTapIcon.h"
#include "display/layouts/XDisplayLayoutHorizontal.h"
#include "platform/press.h"
#include "platform/transitions.h"

namespace {

constexpr double pad = 4;

// Replaces whatever pads the owner's box came with.
Box padded(Box box) {
    box.padLeft = box.padRight = box.padTop = box.padBottom = pad;
    return box;
}

ui::NodeRef mark(const char* path) {
    return ui::image({.file = {path}, .at = {0, 0, ui::TopRight}, .size = ui::Size{40, 20}});
}

}  // namespace

XDisplayItemHeading::XDisplayItemHeading(const Options& options)
    : XDisplayLayoutVertical({.box = padded(options.box),
                              .maxWidth = options.maxWidth,
                              .borderBox = options.borderBox,
                              .yItemGap = 2}),
      onSelectionChange_(options.onSelectionChange) {
    // Comes first, because it creates the marks and the right text that the calls below use, and
    // because the explanation belongs under it.
    appendTopLine(options);
    splaination_ = appendItem<XDisplayItemText>(
        {.x = pad, .width = availableContentWidth() - 2 * pad, .font = ItalicFontName, .fontSize = 11});
    showMark(options.isSelected);
    setSplainationText();
    setRightText();
    // Without a callback neither taps nor keys are connected, but select() and unselect() still
    // work.
    if (!onSelectionChange_) return;
    const auto flip = [this] { setSelected(!isSelected()); };
    onTap([flip](const ui::Tap&) { return flip(), false; });
    ui::onPressKey(*this, flip);
}

void XDisplayItemHeading::appendTopLine(const Options& options) {
    using Row = XDisplayLayoutHorizontal;
    const auto line = appendItem<Row>({.box = {.padLeft = pad},
                                       .maxWidth = availableContentWidth(),
                                       .style = Row::leftRightGroups,
                                       .xItemGap = 2,
                                       .alignmentVertically = Row::automatic});
    line->appendItem<XDisplayTapIcon>(
        {.iconPath = options.iconPath, .tapStringBuilderCallback = options.tapStringBuilderCallback},
        {Position::Left});
    // With a maxWidth of 300 the title gets 190. The other 110 are for the icon, the mark of 40
    // and a right text of at most 40.
    line->appendItem<XDisplayItemText>({.text = options.title,
                                        .font = BoldFontName,
                                        .fontSize = 15,
                                        .scalingToWidthX = options.maxWidth - 110},
                                       {Position::Left});
    iconClosed_ = line->appendItem(mark("icons/etcClosed.png"), {Position::Right});
    iconOpen_ = line->appendItem(mark("icons/etcOpen.png"), {Position::Right});
    rightText_ = line->appendItem<XDisplayItemText>({.font = ItalicFontName,
                                                     .fontSize = 15,
                                                     .align = ui::Align::Right,
                                                     .color = "VERY_DARK_ORANGE",
                                                     .scalingToWidthX = 40},
                                                    {Position::Right});
}

void XDisplayItemHeading::showMark(bool isOpen) {
    iconOpen_->visible(isOpen);
    iconClosed_->visible(!isOpen);
}

void XDisplayItemHeading::setSelected(bool isOpen) {
    // Selecting an open heading again does not reach the owner.
    if (isOpen == isSelected()) return;
    showMark(isOpen);
    // The mark has changed by now, so the owner reads the new state from isSelected(). It calls a
    // copy, since the owner may remove this heading in answer.
    if (const auto tell = onSelectionChange_) tell();
}

void XDisplayItemHeading::setSplainationText(const std::string& text, ui::Color color) {
    splaination_->visible(!text.empty());
    // The same text again returns here, so that repeated updates do not restart the fade.
    if (text == splaination_->getText()) return;
    splaination_->setText(text);
    if (text.empty()) return;
    if (color) splaination_->setColor(color);
    splaination_->set(ui::Prop::Alpha, .1);
    ui::to(scope_, *splaination_, {.alpha = 1, .ms = 300});
}

void XDisplayItemHeading::setRightText(const std::string& text) {
    rightText_->setText(text);
    rightText_->visible(!text.empty());
}
