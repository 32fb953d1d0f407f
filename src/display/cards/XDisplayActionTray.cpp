/*
 * Builds a drawer of action buttons that slides sideways between an open and a closed place, and
 * runs the action that is tapped. The constructor drops actions without a callback, sorts the rest
 * by the table below and has trayGeometry() place them. The drawer's buttons and the shortcuts
 * both end in run(), which closes the tray if the action asks for it and then calls the callback.
 * state_ steers all of this: it is Sliding from the start of a slide until its animation is done.
 */
#include "display/cards/XDisplayActionTray.h"

#include <algorithm>

#include "base/Error.h"
#include "base/tr.h"
#include "data/settings/Setting.h"
#include "platform/press.h"
#include "platform/transitions.h"

using display::TrayAlign;
using display::trayGeometry;

namespace {

// What run() does with the tray before the action: StaysForNotes closes it too, unless
// skipCloseOnNoteTap is set.
enum class Tray { Closes, Stays, StaysForNotes };
struct TrayAction {
    std::string_view button;
    Tray tray;
    // If false, buildActionButton() gives nullptr; the button in the drawer is there all the same.
    bool hasShortcut;
    const char* captionKey = nullptr;  // of a name in place of the button's usual one
};

// In the order of their buttons.
// clang-format off
constexpr TrayAction allActions[] = {
    {"HOME",             Tray::Closes,        false},
    {"BACK",             Tray::Closes,        false},
    {"MOVE_UP",          Tray::Stays,         true},
    {"MOVE_DOWN",        Tray::Stays,         true},
    {"ARCHERS",          Tray::Closes,        true},
    {"STANDINGS",        Tray::Closes,        true},
    {"SHOOT",            Tray::Closes,        true},
    {"FAVORITE",         Tray::Closes,        false},
    {"EDIT",             Tray::Closes,        true},
    {"SUMMARY",          Tray::Closes,        true},
    {"ANALYSIS",         Tray::Closes,        true},
    {"DETAILSFROMCLOUD", Tray::Closes,        true},
    {"OVERVIEW",         Tray::Closes,        true},
    {"ACHIEVEMENTS",     Tray::Closes,        true},
    {"GALLERY",          Tray::Closes,        true,  "media"},
    {"GROUPS",           Tray::Closes,        true},
    {"CAMERA",           Tray::Closes,        true},
    {"JOURNAL",          Tray::StaysForNotes, true},
    {"JOURNAL_ARCHER",   Tray::StaysForNotes, true},
    {"CHAT",             Tray::Closes,        true},
    {"EMAIL",            Tray::Closes,        true},
    {"PHONE",            Tray::Closes,        true},
    {"CALENDAR",         Tray::Closes,        true},
    {"TIME",             Tray::Closes,        true},
    {"CONFIGURE",        Tray::Closes,        true},
    {"DELETE",           Tray::Closes,        false},
};
// clang-format on

constexpr double slideMs = 350;

// Throws for a name that is not in the table. The result refers into allActions itself, and the
// constructor relies on that when it sorts by address.
const TrayAction& actionNamed(const std::string& name) {
    const auto action = std::ranges::find(allActions, name, &TrayAction::button);
    if (action == std::end(allActions)) throw Error("An action tray has no action \"" + name + '"');
    return *action;
}

Ptr<XDButton> buttonFor(const std::string& action, ReleaseAction release, double size) {
    const char* const captionKey = actionNamed(action).captionKey;
    return XDButton::getButton(action, std::move(release),
                               {.size = size, .caption = captionKey ? tr(captionKey) : ""});
}

// The second row would lie on the next card, so a closed tray has none.
void clipRows(ui::Node& tray, std::size_t rows, double height) {
    // Leaves some room for the border lines: two rows of 44 are clipped at 92.4 instead of 88.
    constexpr double withLines = 1.05;
    tray.set(ui::Prop::Height, withLines * rows * height);
}

// Trays of the same name share this setting; one that was never stored counts as closed.
Setting<std::string> trayState(const std::string& name) {
    return {name, "closed"};
}

}  // namespace

// The base reads the options before they are moved, and state_ reads the name from options_, so
// options_ must stay declared before state_.
XDisplayActionTray::XDisplayActionTray(Options options)
    : XDisplayItem({}, {.clip = ui::Size{options.rowWidth, options.height}}),
      options_(std::move(options)),
      state_(trayState(options_.name).get() == "open" ? State::Open : State::Closed) {
    // This goes before the lookup, so a name without a callback is never checked against the
    // table. buildActionButton() does not find it either.
    std::erase_if(options_.actions, [](const auto& action) { return !action.second; });
    std::vector<std::string> actions;
    for (const auto& [action, callback] : options_.actions) actions.emplace_back(actionNamed(action).button);
    // The key is the address of the table entry, so the order is that of the table: EDIT comes
    // before DELETE, although the map lists DELETE first.
    std::ranges::sort(actions, {}, [](const std::string& action) { return &actionNamed(action); });

    geometry_ = trayGeometry({.buttonCount = int(actions.size()),
                              .rowWidth = options_.rowWidth,
                              .height = options_.height,
                              .buttonSize = options_.buttonSize,
                              .maxPerRow = options_.maxPerRow,
                              .alwaysShowButtonCount = options_.alwaysShowButtonCount,
                              .align = options_.align});
    buildDrawer(actions);
    showArrow(state_);
    clipRows(*this, state_ == State::Open ? geometry_.rows.size() : 1, options_.height);
}

void XDisplayActionTray::buildDrawer(const std::vector<std::string>& actions) {
    // The background is added before the buttons so that they lie on top of it. Only the
    // background listens for the pull.
    drawer_ = add(ui::group({.x = state_ == State::Open ? geometry_.openX : geometry_.closeX}));

    const auto background = drawer_->add(ui::group());
    for (const ui::Rect& row : geometry_.rows)
        background->add(ui::box({.at = {row.x, row.y, ui::TopLeft},
                                 .size = {row.w, row.h},
                                 .corner = 5,
                                 .fill = options_.fillColor,
                                 .line = "GRAY_MEDIUM",
                                 .lineWidth = 2}));
    // During a slide this ends in close(), which then does nothing.
    const auto pull = [this](const ui::Touch& event) {
        stopSecondTap(event);
        state_ == State::Closed ? open() : close();
    };
    ui::onRelease(*background, pull, {ui::Press::Sideways});

    const auto arrow = [&](const char* path) {
        const auto image = background->add(ui::image(
            {.file = {path}, .at = {geometry_.arrow.x, geometry_.arrow.y}, .size = ui::Size{16, 32}}));
        image->name = "TRAY";
        if (options_.align == TrayAlign::Left) image->set(ui::Prop::Rotation, 180);
        return image;
    };
    // Both arrows lie on the same spot, and showArrow() decides which one is seen.
    openingArrow_ = arrow("icons/leftOpenClose.png");
    closingArrow_ = arrow("icons/rightOpenClose.png");

    for (std::size_t i = 0; i < actions.size(); ++i) {
        const auto release = [this, action = actions[i]](const ui::Touch& event) {
            // A button in the drawer works only when the tray is fully open, so a release during
            // the slide is dropped. Shortcuts skip this test.
            if (state_ == State::Open) run(action, event);
        };
        const auto button = drawer_->add(buttonFor(actions[i], release, options_.buttonSize));
        button->moveTo(geometry_.buttons[i].x, geometry_.buttons[i].y);
        button->set(ui::Prop::Alpha, .95);
    }
}

// Soon a button lies under the finger, or the bare card. The rest of a double tap is for neither.
void XDisplayActionTray::stopSecondTap(const ui::Touch& first) {
    // An invisible box of 20 by 20 lies over the touched point for half a second and takes what
    // lands there. It is added to the tray and not to the drawer, so it stays in place while the
    // drawer slides away.
    constexpr double slowestMs = 500, reach = 20;
    const ui::Point at = fromStage({first.x, first.y});
    const auto cover = add(ui::box({.at = {at.x, at.y}, .size = {reach, reach}, .fill = "TRANSPARENT"}));
    cover->onTouch([](const ui::Touch&) { return true; });
    cover->onTap([](const ui::Tap&) { return true; });
    scope_.after(slowestMs, [cover] { cover->remove(); });
}

Ptr<XDButton> XDisplayActionTray::buildActionButton(const std::string& action) {
    // The map is asked first, so an unknown name gives nullptr here instead of the error from
    // actionNamed().
    if (!options_.actions.contains(action) || !actionNamed(action).hasShortcut) return nullptr;
    // The shortcut shares ownership of the tray, so its callback stays valid wherever the card
    // puts the button. The tray must already be held by a shared pointer, so this cannot be called
    // from its constructor.
    const auto tray = std::static_pointer_cast<XDisplayActionTray>(shared_from_this());
    return buttonFor(
        action, [tray, action](const ui::Touch& event) { tray->run(action, event); }, options_.buttonSize);
}

// Everything is copied first: the report may end the button that was pressed, and the action the whole card.
void XDisplayActionTray::run(std::string action, const ui::Touch& event) {
    // Throws if the action is missing; both callers pass only names that are in the map.
    const ReleaseAction callback = options_.actions.at(action);
    const Tray tray = actionNamed(action).tray;
    // For a shortcut on a closed tray, close() does nothing, but the second tap is still caught.
    if (tray == Tray::Closes || (tray == Tray::StaysForNotes && !options_.skipCloseOnNoteTap)) {
        stopSecondTap(event);
        close();
    }
    if (const auto report = options_.onActionCallback) report(action);
    callback(event);
}

void XDisplayActionTray::open() {
    if (state_ == State::Closed) slideTo(State::Open);
}

void XDisplayActionTray::close() {
    if (state_ == State::Open) slideTo(State::Closed);
}

void XDisplayActionTray::slideTo(State goal) {
    state_ = State::Sliding;
    showArrow(goal);
    // All rows are uncovered before the drawer moves, and a closing tray is cut back to one row
    // only when the slide is done. Otherwise the second row would vanish at once.
    clipRows(*this, geometry_.rows.size(), options_.height);
    // The goal is stored as the slide begins, so a tray built from this setting before the slide
    // ends already starts in the new state.
    trayState(options_.name).set(goal == State::Open ? "open" : "closed");
    ui::to(
        scope_, *drawer_,
        {.x = goal == State::Open ? geometry_.openX : geometry_.closeX, .ms = slideMs, .done = [this, goal] {
             state_ = goal;
             if (goal == State::Closed) clipRows(*this, 1, options_.height);
         }});
}

// Takes the goal and not state_, so the arrow and the hint change when the slide begins. Given
// Sliding, it would hide both arrows.
void XDisplayActionTray::showArrow(State state) {
    openingArrow_->visible(state == State::Closed);
    closingArrow_->visible(state == State::Open);
    openingArrow_->parent()->hint = tr(state == State::Closed ? "button_more" : "button_close");
    overlapsOnPurpose = state == State::Open;  // closed, its handle must keep clear of the card's lines
}
