/*
 * Places rows of choices in a dialog, either directly or in a framed list that scrolls. The
 * constructor settles scrolls_ and the box height by the same test, so the two agree. A derived
 * constructor then calls addRadios or addCheckboxes, which has the rows made at the fitting width
 * and keeps them in rows_; addLine can only follow that.
 */
#include "display/dialogs/choices/ChoiceDialog.h"

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "XDCommon/tabs/scrollingArea.h"
#include "XDCommon/texts/standardTexts.h"
#include "app/look/covers.h"

namespace display {

namespace {

double listBottom() {
    return screenSize().h - 170;
}

}  // namespace

// Static because it runs before the base is constructed. Four plain rows give 4 * 35 + 100 = 240;
// a scrolling list on a screen 600 high gives 430 + 90 = 520.
double ChoiceDialog::heightOf(Form form, std::size_t rows) {
    return scrolls(form, rows) ? listBottom() + 90 : ChoiceRows::pitch * rows + 100;
}

void ChoiceDialog::addRadios(const MakeRows& makeRows) {
    if (!scrolls_) return addPlainRows(makeRows);
    rows_ = makeRows({.width = innerWidth() - 10, .fontSize = 13});
    const auto content = std::make_shared<XD>();
    const auto view = addScrollView(*content, 0, {5, 5});
    // Scrolls only if the chosen row would end below the list. With a list 430 high, a row at 420
    // ends at 455, so the view moves to 420 - 197.5 = 222.5, which brings the row near the middle.
    if (const auto top = rows_->topOfFirstOn(); top && *top + ChoiceRows::pitch > listBottom())
        view->scrollTo(*top - (listBottom() - ChoiceRows::pitch) / 2);
    assertContentGroup(content);
}

void ChoiceDialog::addCheckboxes(const MakeRows& makeRows) {
    if (!scrolls_) return addPlainRows(makeRows);
    rows_ = makeRows({.width = innerWidth() - 10});
    const auto content = std::make_shared<XD>();
    const auto buttons =
        content->appendItem<XDLayoutHorizontal>({.maxWidth = innerWidth(),
                                                 .frameStyle = styles::transparent,
                                                 .layoutStyle = XDLayoutHorizontal::distributeHorizontal,
                                                 .xItemGap = 8,
                                                 .alignmentVertically = XDLayoutHorizontal::automatic});
    buttons->appendItem(XDButton::getButton("SELECTALL", [this] { rows_->setAll(true); }));
    buttons->appendItem(XDButton::getButton("SELECTALLNOT", [this] { rows_->setAll(false); }));
    // The list starts 4 below the buttons and is shorter by as much, so its bottom stays at
    // listBottom.
    addScrollView(*content, buttons->measure().h + 4, {4, 10});
    assertContentGroup(content);
}

void ChoiceDialog::addLine(const std::string& text) {
    rows_->add(newSplaination({.text = text, .at = {5, 5, ui::TopLeft}, .width = innerWidth() - 20}));
}

void ChoiceDialog::addPlainRows(const MakeRows& makeRows) {
    const auto content = std::make_shared<XD>();
    rows_ = content->appendItem(makeRows({.width = innerWidth()}), {.y = 10});
    assertContentGroup(content);
}

// Expects rows_ to be set already, and moves the rows in from the frame by firstRow.
Ptr<ui::ScrollView> ChoiceDialog::addScrollView(XD& content, double top, ui::Point firstRow) {
    const auto view = addFramedScrollingArea(content, {0, top, innerWidth(), listBottom() - top});
    view->content().add(rows_)->moveTo(firstRow.x, firstRow.y);
    return view;
}

}  // namespace display
