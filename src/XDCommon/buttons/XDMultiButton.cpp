/*
 * Lays out catalogue buttons in a row, each with optional texts of its own, and keeps track of
 * which was pressed last. The constructor settles one edge length for the whole row, adds the
 * cells and then applies the first choice. A tap on a button or on one of the row's own texts runs
 * the same handler, which records the choice through choose() and then calls the entry's callback.
 */
#include "XDCommon/buttons/XDMultiButton.h"

#include "base/Error.h"
#include "platform/press.h"

namespace {

// The layout spaces the cells by this and edgeOf() subtracts it, so both must use the same value
// for the row to fit.
constexpr double gap = 4;

}  // namespace

XDMultiButton::XDMultiButton(const Options& options)
    : XDLayoutHorizontal({.box = options.box,
                          .maxWidth = options.maxWidth,
                          .frameStyle = options.frameStyle,
                          .xItemGap = gap}),
      isRadio_(options.isRadio) {
    const double edge = edgeOf(options);
    for (const Button& button : options.buttons) addCell(button, edge, options.showCaptions);
    // Comes after the cells are added, since a radio dims the ones it finds in `cells_`.
    choose(options.choiceIndex);
    live();
}

// Without `isRadio` only the number is recorded and the looks stay as they are. In a radio, 0 or a
// number beyond the last cell dims every cell.
void XDMultiButton::choose(int index) {
    choiceIndex_ = index;
    if (!isRadio_) return;
    for (int i = 0; i < std::ssize(cells_); ++i) {
        // Cells count from 0 but choices from 1, so choice 2 lights `cells_[1]`.
        const bool isChosen = i + 1 == index;
        cells_[i].button->set(ui::Prop::Alpha, isChosen ? 1 : .4);
        for (const auto& caption : cells_[i].captions)
            caption->setColor(isChosen ? "GREEN_VDARK" : ui::Color("GRAY_DARK"));
    }
}

double XDMultiButton::edgeOf(const Options& options) const {
    if (options.buttonSize) return *options.buttonSize;
    if (!box().maxWidth)
        throw Error("if buttonSize is not given then maxWidth is a required option to XDMultiButton");
    // Counts an empty row as one button, which avoids a division by zero.
    const double count = std::max<double>(options.buttons.size(), 1);
    // With 200 units of content width, 5 buttons get (200 - 16) / 5 = 36.8 each; 2 would get 98
    // and are held to 50.
    return std::min(50., (availableContentWidth() - (count - 1) * gap) / count);
}

void XDMultiButton::addCell(const Button& entry, double edge, bool showCaption) {
    // The cell is not in `cells_` yet, so size + 1 is its own number, counted from 1. Number and
    // callback are captured by value, as `entry` belongs to the caller.
    const auto pressed = [this, index = int(cells_.size()) + 1,
                          callback = entry.callback](const ui::Touch& touch) {
        // The choice is set first, so the callback already reads the new currentChoiceIndex().
        choose(index);
        callback(touch);
    };
    const auto group = appendItem<XD>({}, {.y = padding().top});  // the plates stand level
    Cell cell{group->appendItem(XDButton::getButton(*entry.buttonName, pressed,
                                                    {.size = edge,
                                                     .shape = entry.buttonShape,
                                                     .caption = entry.buttonCaption,
                                                     .showCaption = showCaption && entry.caption.empty(),
                                                     .hasLabel = !entry.caption.empty()}))};
    // A tap on a text is passed on with the button as its target, so the callback gets the same
    // target wherever the finger was. The plain pointer stays good when `cell` is moved, because
    // the button itself does not move.
    const auto captionPressed = [pressed, button = cell.button.get()](ui::Touch touch) {
        touch.target = button;
        pressed(touch);
    };
    // Stops at the first empty text, so a `subCaption` without a `caption` is not shown.
    for (const std::string& text : {entry.caption, entry.subCaption}) {
        if (text.empty()) break;
        XDText::Options line = buttonCaption(text, edge);
        line.font = BoldFontName;
        // The second line starts lower by the measured height of the first.
        if (!cell.captions.empty()) line.y += cell.captions.back()->measure().h;
        cell.captions.push_back(group->appendItem<XDText>(line));
        ui::onRelease(*cell.captions.back(), captionPressed, {.keys = ui::Press::Nothing});
    }
    // The button has a caption of its own only if the entry has none; it joins the list so that
    // choose() colours it too.
    if (cell.button->caption) cell.captions.push_back(cell.button->caption);
    cells_.push_back(std::move(cell));
}
