/*
 * Takes a card through its states: preRender() draws a background and perhaps a title,
 * metaRender() puts the full content in place of the title, and unrender() empties the card so
 * that it can start again. Selection, warning, highlight and cover are kept as flags that outlive
 * this and are applied when the card is next drawn. Changes of size go to the list through
 * picker_, which is null while the card stands in none. A card may also have children, which it
 * inserts into the same list behind itself.
 */
#include "XDCommon/lists/XDPickerItem.h"

#include "XDCommon/Shield.h"
#include "XDCommon/lists/XDPicker.h"
#include "XDCommon/texts/XDText.h"
#include "base/Error.h"
#include "platform/transitions.h"

namespace {

constexpr double corner = 3, textInset = 7;

template <class Part>
void drop(Ptr<Part>& part) {
    if (part) std::exchange(part, nullptr)->remove();
}

XD& drawn(const Ptr<XD>& group) {
    if (!group) throw Error("A card is asked for its content while it is not rendered");
    return *group;
}

ui::NodeRef highlightOf(ui::Size card) {
    return ui::box({.at = {2, 2, ui::TopLeft},
                    .size = {card.w - 4, card.h - 4},
                    .corner = 1,
                    .fill = ui::Checks{{.8, 0, .2, .1}, {.2, .2, .2, .1}},  // faint: text lies on them
                    .line = "GREEN",
                    .lineWidth = 3});
}

}  // namespace

XDPickerItem::XDPickerItem(Options options) : options_(std::move(options)) {
    isRow = true;
}

// Children may outlive their parent and must not keep a pointer to it.
XDPickerItem::~XDPickerItem() {
    for (const Ptr<XDPickerItem>& child : subPickers_) child->parentPicker_ = nullptr;
}

// If a card has no use for the Return key, the key presses the OK of its window.
bool XDPickerItem::pressed(const ui::Key& key) {
    const bool isReturn = key.kind == ui::Key::Return;
    if ((!isReturn && key.kind != ui::Key::Space) || !picker_ || shield_) return false;
    // Only Return is let through: Space on a selected card selects it again.
    if (isReturn && isSelected_ && !canHaveChildren && !picker_->options_.onItemReselectCallback)
        return false;
    picker_->selectItem(*this);
    return true;
}

// A card removed directly also leaves its list. deleteItem() clears picker_ before it calls
// remove(), so this does not run in a circle.
void XDPickerItem::removed() {
    if (picker_) picker_->deleteItem(*this);
}

void XDPickerItem::preRender() {
    state_ = State::Prerendered;
    // unrender() leaves hearsKeys_ set, so a card that comes into view again adds no second
    // handler.
    if (!std::exchange(hearsKeys_, true))  // few of thousands ever come into view
        onKey([this](const ui::Key& key) { return pressed(key); });
    _buildBackground();
    if (const std::string title = preTitle(); !title.empty())
        preTitle_ = appendItem<XDText>({.text = title,
                                        .x = textInset,
                                        .y = 2,
                                        .font = BoldFontName,
                                        .fontSize = 16,
                                        .color = "GRAY_DARK",
                                        .scalingToWidthX = maxWidth() - 2 * textInset,
                                        .leeway = {.isName = true}});
    setHighlight(options_.showHighlight);
    setCover(isShielded_, isBusy_);
}

void XDPickerItem::_buildBackground() {
    background_ = ui::box({.at = {0, 0, ui::TopLeft}, .size = measure(), .corner = corner});
    insert(background_, 0);
    paintBackground();
}

void XDPickerItem::paintBackground() {
    if (!background_) return;
    const CardStyle::Look& look = (isWarning_ ? *options_.styleWarning : *options_.style).look(isSelected_);
    background_->fill(look.backgroundColor);
    background_->line(look.borderColor, look.borderSize);
}

// A card that finds its record gone may delete itself at any of these steps.
void XDPickerItem::metaRender() {
    // Set before the steps, because they may use methods that do nothing in another state. A step
    // that deletes the card sets Unrendered through unrender(), which ends the loop.
    state_ = State::Rendered;
    drop(preTitle_);
    renderGroup_ = appendItem<XD>({});
    selectionGroup_ = appendItem<XD>({});
    for (const auto step :
         {&XDPickerItem::render, &XDPickerItem::updateValues, &XDPickerItem::renderComplete})
        if (state_ == State::Rendered) (this->*step)();
    // unrender() has reset showsSelection_, so a card that was selected when it left the view
    // builds its selection parts again here.
    setSelected(isSelected_);
}

void XDPickerItem::unrender() {
    // The hooks run while the groups still exist; only then is the card cleared. isSelected_ stays
    // as it is.
    if (std::exchange(showsSelection_, false)) _deassertionsForSelected();
    if (state_ == State::Rendered) derender();
    state_ = State::Unrendered;
    clear();
    background_ = highlight_ = preTitle_ = nullptr;
    renderGroup_ = selectionGroup_ = nullptr;
    shield_ = nullptr;
}

XD& XDPickerItem::renderGroup() const {
    return drawn(renderGroup_);
}

XD& XDPickerItem::selectionGroup() const {
    return drawn(selectionGroup_);
}

void XDPickerItem::fadeIn(double ms, double alpha) {
    setContentAlpha(0);
    // The call above has set this to 0. It must hold the goal of the fade, which finishFade()
    // jumps to.
    contentAlpha_ = alpha;
    fade_ = ui::to(scope_, renderGroup(), {.alpha = alpha, .ms = ms});
}

void XDPickerItem::finishFade() {
    if (state_ == State::Rendered) setContentAlpha(contentAlpha_);
}

void XDPickerItem::setContentAlpha(double alpha) {
    contentAlpha_ = alpha;
    scope_.cancel(fade_);
    renderGroup().set(ui::Prop::Alpha, alpha);
}

void XDPickerItem::setSelected(bool isSelected) {
    isSelected_ = isSelected;
    paintBackground();
    if (state_ != State::Rendered) return;
    // The hooks run only when the shown state changes, so repeated calls build nothing twice.
    if (std::exchange(showsSelection_, isSelected) != isSelected) {
        // Held here because a hook may unrender the card, which resets selectionGroup_.
        const Ptr<XD> shown = selectionGroup_;
        if (isSelected) {
            _assertionsForSelected();
        } else {
            _deassertionsForSelected();
            shown->clear();
        }
    }
    // The hook may have added parts that would lie over the shield.
    if (shield_) shield_->toFront();
}

void XDPickerItem::setWarning(bool isWarning) {
    // Without a warning style the flag stays false, since paintBackground() dereferences that
    // style when it is set.
    isWarning_ = isWarning && options_.styleWarning;
    paintBackground();
}

void XDPickerItem::setHighlight(bool isShown) {
    // Kept even while the card is not drawn; preRender() then applies it.
    options_.showHighlight = isShown;
    drop(highlight_);
    if (!isShown || state_ == State::Unrendered) return;
    highlight_ = highlightOf(measure());
    insert(highlight_, 1);  // on the background
}

void XDPickerItem::setCover(bool isShielded, bool isBusy) {
    isShielded_ = isShielded;
    isBusy_ = isBusy;
    // An old shield is always dropped, so a call with the same flags fits the cover to a new size,
    // as _onSizeChange() needs.
    drop(shield_);
    if (!(isShielded || isBusy) || state_ == State::Unrendered) return;
    shield_ = add(std::make_shared<Shield>(measure(), corner));
    if (isBusy) shield_->startSpinner();
}

void XDPickerItem::_onSizeChange(ui::Size size) {
    // An unchanged size must not wake the list.
    if (size.w == maxWidth() && size.h == maxHeight()) return;
    options_.maxWidth = size.w;
    options_.maxHeight = size.h;
    if (background_) {
        background_->set(ui::Prop::Width, size.w);
        background_->set(ui::Prop::Height, size.h);
    }
    setHighlight(options_.showHighlight);
    setCover(isShielded_, isBusy_);
    if (picker_) picker_->onItemSizeChanged(*this);
}

// Climbs to every ancestor unless told not to. A card that is not rendered updates nothing but
// still passes the call up.
void XDPickerItem::refresh(bool skipRecurseUp) {
    if (state_ == State::Rendered) updateValues();
    if (parentPicker_ && !skipRecurseUp) parentPicker_->refresh();
}

void XDPickerItem::refreshSubPickers() {
    // A copy, because a child may delete itself during its refresh.
    for (const Ptr<XDPickerItem>& child : List(subPickers_)) {
        child->refresh(true);
        child->refreshSubPickers();
    }
}

void XDPickerItem::showSubPickers(const List& children) {
    if (isOpen_) throw Error("Should not be calling showChildren when the item already has subPickers");
    // Set even if there are no children, so a second call throws until hideSubPickers() has run.
    isOpen_ = true;
    for (const Ptr<XDPickerItem>& child : children) addSubPicker(child);
}

void XDPickerItem::addSubPicker(const Ptr<XDPickerItem>& child) {
    if (!picker_) return;
    // Inserted before the two are linked: if the child already stands in a list, this throws and
    // the family is unchanged.
    picker_->insertItem(child, lastIndexOfFamily() + 1);
    child->parentPicker_ = this;
    subPickers_.push_back(child);
    isOpen_ = true;
}

// Follows the last child down to its deepest end. A parent at 4 with children at 5 and 6, the
// latter with a child at 7, gives 7, so a new child goes to 8.
int XDPickerItem::lastIndexOfFamily() const {
    return subPickers_.empty() ? pickerIndex_ : subPickers_.back()->lastIndexOfFamily();
}

void XDPickerItem::removeSubPicker(XDPickerItem& child) {
    if (picker_ && child.parentPicker_ == this) picker_->deleteItem(child);
}

void XDPickerItem::hideSubPickers() {
    isOpen_ = false;
    // The children are unlinked first, so deleteItem() does not alter the list being walked. It
    // hides each child's own children in turn. picker_ is asked each time, as a hook may end the
    // list.
    for (const Ptr<XDPickerItem>& child : std::exchange(subPickers_, {})) {
        child->parentPicker_ = nullptr;
        if (picker_) picker_->deleteItem(*child);
    }
}
