/*
 * Draws the frame, title and buttons of a modal dialog and decides when it ends. A button's
 * handler runs through closeIfDone, where a false answer keeps the dialog open, or through
 * closeAfter, which ignores the answer; both end in clean. They share isExiting_, which clean sets
 * before the fade begins, so a tap during the fade reaches no button handler. Content comes after
 * the constructor, through assertContentGroup, and goes between the box and its border.
 */
#include "display/dialogs/XDisplayBlockingDialog.h"

#include <algorithm>
#include <utility>

#include "XDCommon/texts/oneLine.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/appColors.h"
#include "app/look/covers.h"
#include "base/tr.h"
#include "display/buttons/XDisplayMenuButton.h"
#include "display/dialogs/text/TextEntry.h"
#include "platform/screen.h"
#include "platform/transitions.h"
#include "platform/widgets.h"

namespace {

constexpr double fadeMs = 300, corner = 4;
constexpr double faintest = .001;  // at 0 it would let touches through

// The box, the close icon and the content all measure from here, so they move together.
double boxTop() {
    return ui::screen().top + 20;
}

}  // namespace

// The base is initialised first and reads options.box before the options are moved from. The body
// must use options_, since the parameter is empty or unspecified by then.
XDisplayBlockingDialog::XDisplayBlockingDialog(Options options)
    : Modal(options.box, {"BLACK", .8}), options_(std::move(options)) {
    const ui::Place top{screenCentre().x, boxTop(), ui::Top};
    const ui::Size size{availableContentWidth(), options_.boxHeight.value_or(screenSize().h - 80)};
    add(ui::box({.at = top, .size = size, .corner = corner, .fill = appColors::popupGradient}));
    // Has the place and size of the box but only a visible edge. It is a node of its own so that
    // assertContentGroup can raise it above content that reaches the edge.
    coverBorder_ = add(ui::box({.at = top,
                                .size = size,
                                .corner = corner,
                                .fill = "TRANSPARENT",
                                .line = appColors::popupGradient,
                                .lineWidth = 3}));
    if (options_.showCloseButton) addCloseIcon();
    title_ = add(ui::text({.at = {top.x, top.y + 10, ui::Top},
                           .font = BoldFontName,
                           .fontSize = 18,
                           .align = ui::Align::Centre,
                           .color = "BLACK",
                           .embossed = true}));
    updateTitle(options_.title);
    addButtons(top.y + size.h - 22);
    ui::from(scope_, *this, {.alpha = faintest, .ms = fadeMs});
}

double XDisplayBlockingDialog::availableContentWidth() const {
    return screenSize().w - 2 * options_.xPadding;
}

// Content 300 wide on a screen 400 wide starts at x = 50. The 40 below the top of the box clear
// the title, which starts at 10 and is squeezed to a height of 28.
void XDisplayBlockingDialog::assertContentGroup(const ui::NodeRef& content) {
    appendItem(content, {.x = screenCentre().x - content->extent().w / 2, .y = boxTop() + 40});
    coverBorder_->toFront();
}

void XDisplayBlockingDialog::updateTitle(const std::string& title) {
    title_->text(oneLine(title));
    // The title is centred, so room for the cross on the right has to be taken from both sides: 38
    // on each, against 8 without a cross.
    squeeze(*title_, availableContentWidth() - (options_.showCloseButton ? 76 : 16),
            {.height = 28, .isName = true});
}

void XDisplayBlockingDialog::doOK() {
    if (isExiting_) return;
    // Has to come before the handler, which may read the text of an input.
    ui::finishWord();  // the word that is being typed belongs to the answer
    closeIfDone(options_.callOnOk);
}

Ptr<TextEntry> XDisplayBlockingDialog::commentBox(const std::string& text,
                                                  std::optional<std::size_t> maxLength) {
    // Kept in comment_ because commentUnderKeyboard measures it once editing begins.
    return comment_ = std::make_shared<TextEntry>(
               TextEntry::Options{.width = innerWidth(),
                                  .kind = TextEntry::lines,
                                  .text = text,
                                  .purpose = tr("comment"),
                                  .maxLength = maxLength,
                                  .onBegan = [this] { slideUp(commentUnderKeyboard()); },
                                  .onEnded = [this] { slideUp(0); }});
}

// A keyboard on the screen covers its lower half.
double XDisplayBlockingDialog::commentUnderKeyboard() const {
    const ui::Rect box = comment_->stageBounds();
    // The bounds include the present shift of the dialog, so that is taken out. With the middle of
    // the screen at 300, a box ending at 500 gives 200; after a slide to Y = -200 it ends at 300
    // and still gives 200. A box that ends above the middle gives 0.
    return std::max(0., box.y + box.h - get(ui::Prop::Y) - screenCentre().y);
}

bool XDisplayBlockingDialog::doCancel() {
    // If the handler agrees, clean sets isExiting_ at once, so the result is right before the fade
    // has ended. It is also true if the dialog was closing already.
    closeIfDone(options_.callOnCancel);
    return isExiting_;
}

void XDisplayBlockingDialog::clean() {
    // A second call does nothing, so a handler may call clean itself before closeIfDone or
    // closeAfter does.
    if (std::exchange(isExiting_, true)) return;
    // A handler may have opened another dialog before this one closes; the last child is the one
    // on top.
    const bool isTopmost = parent() && parent()->children().back().get() == this;
    if (isTopmost) ui::clearFocus();  // else the keyboard already belongs to the next dialog
    goSilent();
    // The node stays in the tree until the fade is over, and isExiting_ covers that time.
    ui::to(scope_, *this, {.alpha = 0, .ms = fadeMs, .done = [this] { remove(); }});
}

void XDisplayBlockingDialog::closeIfDone(const Handler<>& handler) {
    // The order matters: a dialog that is closing must not ask its handler again.
    if (!isExiting_ && handler()) clean();
}

void XDisplayBlockingDialog::closeAfter(const Handler<>& handler) {
    if (isExiting_) return;
    handler();
    clean();
}

void XDisplayBlockingDialog::backgroundTapped() {
    ui::clearFocus();
    options_.backgroundTapCallback();
}

void XDisplayBlockingDialog::addButtons(double y) {
    // Three buttons stand 100 apart and are at most 95 wide, which leaves 5 between them. A pair
    // at -65 and 65 is 130 apart, so a width of 120 leaves 10.
    const Box room{.maxWidth = options_.callOnSkip ? 95 : 120};  // three in a row, or two
    const auto button = [&](const std::string& title, ui::Color color, double x, ReleaseAction action) {
        appendItem<XDisplayMenuButton>({.box = room,
                                        .buttonTitle = title,
                                        .releaseAction = std::move(action),
                                        .size = XDisplayMenuButton::isMini,
                                        .backgroundColor = color},
                                       {.x = screenCentre().x + x, .y = y});
    };
    constexpr ui::Color green = "BUTTON_BGCOLOR_DGREEN", red = "BUTTON_BGCOLOR_RED",
                        yellow = "BUTTON_BGCOLOR_YELLOW";
    const Options& o = options_;
    // OK needs its handler as well as its flag; Cancel depends on its flag alone. Either stands in
    // the middle when the other is absent.
    const bool hasOk = o.callOnOk && o.showOkButton, hasCancel = o.showCancelButton;

    // Yes shares its place with Cancel, and No with OK, so a dialog can show only one of these
    // pairs. The actions read options_ through this, as the local reference ends with this method.
    if (o.callOnYes) button(tr("yes"), green, -65, [this] { closeIfDone(options_.callOnYes); });
    if (o.callOnNo) button(tr("no"), red, 65, [this] { closeAfter(options_.callOnNo); });
    if (hasOk) button(tr("ok"), green, hasCancel ? 65 : 0, [this] { doOK(); });
    if (hasCancel) button(tr("cancel"), red, hasOk ? -65 : 0, [this] { doCancel(); });
    if (o.callOnApprove) button(tr("approve"), green, 100, [this] { closeAfter(options_.callOnApprove); });
    if (o.callOnDecline) button(tr("decline"), red, -100, [this] { closeAfter(options_.callOnDecline); });
    if (o.callOnSkip) button(tr("skip"), yellow, 0, [this] { closeAfter(options_.callOnSkip); });
}

void XDisplayBlockingDialog::addCloseIcon() {
    // Runs the handler of Cancel but through closeAfter, so the cross closes the dialog even where
    // the Cancel button would keep it open.
    const auto cross =
        add(ui::button({.at = {screenCentre().x + availableContentWidth() / 2 - 20, boxTop() + 20},
                        .size = {30, 30},
                        .image = {"icons/close.png"},
                        .onRelease = [this](ui::Node&) { closeAfter(options_.callOnCancel); }}));
    cross->name = "CLOSE";
    cross->hint = tr("button_close");
}
