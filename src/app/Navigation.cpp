/*
 * Turns a route into a visit, lets the platform show it, and records the way back. Scenes are kept
 * and opened again, while an overlay is made anew for each showing and hides when its owner ends.
 * The platform calls back into `openScene` or `openOverlay`, where the names and the lists are
 * updated. The back key is offered in turn to a one-time action, the topmost window, the overlay,
 * the quick tabs and the scene. A running count of overlays tells which windows and owners belong
 * to the one that shows now.
 */
#include "app/Navigation.h"

#include <algorithm>
#include <string>
#include <utility>

#include "app/Form.h"
#include "app/inside/ScreenLife.h"
#include "app/routes/menu.h"
#include "base/Error.h"
#include "base/Notices.h"
#include "base/log.h"
#include "platform/events.h"
#include "platform/screen.h"

using app::ScreenLife;

// Ends all screens and windows. Otherwise the platform would hold them for longer than the services that they
// use.
Navigation::~Navigation() {
    overlayWithOwner_.reset();
    showing_.clear();
    ui::layer(ui::Layer::Popup).clear();
    // The list is emptied before the loop, so that a screen that ends cannot disturb the
    // iteration.
    for (const auto& known : std::exchange(living_, {}))
        if (const auto screen = known.lock()) screen->end();
    if (const auto tabs = gQuickTabs.lock()) tabs->remove();
}

void Navigation::show(const Visit& visit) {
    const auto known = screens_.find(visit.name);
    if (known == screens_.end()) throw Error("No screen is provided for " + std::string(visit.name));
    Provided& provided = known->second;
    // Checked before anything changes: a route used in the wrong way throws, and the present
    // screen stays.
    if (provided.isOverlay != visit.owner.has_value())
        throw Error(std::string(visit.name) +
                    (provided.isOverlay ? " is an overlay, and needs an owner" : " is no overlay"));
    if (provided.isOverlay)
        ui::scenes().showOverlay([this, &provided, visit] { return openOverlay(provided, visit); });
    else
        ui::scenes().show([this, &provided, visit] { return openScene(provided, visit); });
}

std::shared_ptr<ScreenLife> Navigation::openScene(Provided& provided, const Visit& visit) {
    // Windows that belong to the last showing end here, even if the same scene opens again.
    showing_.clear();
    // Screens take the window's height when they are made. Only the menu makes all of them anew, as nothing
    // is under way there.
    if (visit.name == route::SceneMenu::name && ui::takeShape()) {
        // Without a kept screen, each scene is made anew at its next visit; the menu itself just
        // below.
        for (auto& [name, screen] : screens_) screen.kept.reset();
        if (const auto tabs = gQuickTabs.lock()) tabs->remove();
        gQuickTabs.reset();
    }
    if (!provided.kept) provided.kept = make(provided);
    const auto scene = provided.kept;
    scene->view->name = visit.name;
    // Opens before the names and the way back change, so if this throws they still describe the
    // old scene.
    scene->open(visit.open, visit.openAgain);
    previous_ = std::exchange(current_, visit.name);
    if (visit.name == route::SceneMenu::name)
        clearNav();
    else
        pushNav(visit);
    return scene;
}

std::shared_ptr<ScreenLife> Navigation::openOverlay(Provided& provided, const Visit& visit) {
    // Counted before the overlay opens, so that a window that it opens at once already records the
    // new number.
    ++overlaysShown_;
    const auto overlay = make(provided);
    // Set before opening, because the overlay may ask for `overlayOwner()` while it opens.
    overlayOwner_ = *visit.owner;
    overlay->view->name = visit.name;
    overlay->open(visit.open);
    overlay_ = visit.name;
    // The number ties the hiding to this overlay: if the owner of overlay 3 ends while overlay 4
    // shows, 3 differs from 4 and nothing is hidden.
    const auto hide = [this, number = overlaysShown_] {
        if (number == overlaysShown_) hideOverlay();
    };
    // An owner that has already ended can no longer announce its end, so the overlay is hidden by
    // a timer, after this function has returned it.
    if (Scope* owner = visit.owner->lock().get())
        overlayWithOwner_ = owner->atEnd(hide);
    else
        scope_.after(0, hide);
    return overlay;
}

std::shared_ptr<ScreenLife> Navigation::make(const Provided& provided) {
    const auto screen = std::make_shared<ScreenLife>(provided.make());
    // Keeps the list from growing with each overlay that has come and gone.
    std::erase_if(living_, [](const auto& known) { return known.expired(); });
    living_.push_back(screen);
    return screen;
}

Scope& Navigation::overlayOwner() {
    Scope* const owner = overlayOwner_.lock().get();
    return owner ? *owner : showing_;
}

void Navigation::hideOverlay() {
    ui::scenes().hideOverlay();
}

std::string_view Navigation::currentOverlay() const {
    // `overlay_` keeps its name after hiding, so the platform decides whether one shows.
    return ui::scenes().overlay() ? overlay_ : "";
}

Ptr<Component> Navigation::makePanel(std::string_view name, const std::any& route, ui::Size room) const {
    const auto known = panels_.find(name);
    if (known == panels_.end()) throw Error("No panel is provided for " + std::string(name));
    return known->second(route, room);
}

void Navigation::navBack() {
    std::erase_if(overlayList_, [](const Visit& overlay) { return overlay.owner->expired(); });
    if (!overlayList_.empty()) {
        const Visit overlay = std::move(overlayList_.back());
        overlayList_.pop_back();
        notices().playSound("openOverlayScene");
        return show(overlay);
    }
    // With A and B on the way back and B showing, B is removed, A is taken off and shown, and
    // `pushNav` puts A back. From A the list runs empty, which leads to the menu.
    const auto wayBack = navigationList_;
    popIfEqual(current_);
    notices().playSound("backButton");
    try {
        show(popNav());
    } catch (...) {
        navigationList_ = wayBack;  // the scene stays
        throw;
    }
}

void Navigation::pushNav(const Visit& visit) {
    clearOverlayStack();
    // A scene opened twice in a row counts once, with the route stored first. Both functions are
    // `openAgain`, so `once` is empty on the way back.
    if (navigationList_.empty() || navigationList_.back().name != visit.name)
        navigationList_.push_back({visit.name, visit.openAgain, visit.openAgain});
    std::string path = "Navigation:";
    for (const Visit& step : navigationList_) path += ' ' + std::string(step.name);
    logit(path);
}

Navigation::Visit Navigation::popNav() {
    clearOverlayStack();
    if (navigationList_.empty()) return visitTo(route::SceneMenu{});
    Visit last = std::move(navigationList_.back());
    navigationList_.pop_back();
    return last;
}

void Navigation::popIfEqual(std::string_view name) {
    if (!navigationList_.empty() && navigationList_.back().name == name) popNav();
}

void Navigation::clearNav() {
    navigationList_.clear();
    clearOverlayStack();
}

void Navigation::addWindow(Scope& owner, const std::shared_ptr<ui::Group>& window,
                           std::function<void()> goBack) {
    ui::layer(ui::Layer::Popup).insert(window);
    forgetClosedWindows();
    // The entry holds the window weakly: the layer keeps it alive, and a window without a parent
    // counts as closed.
    windows_.push_back(
        {window, std::move(goBack), overlaysShown_, owner.atEnd([weak = std::weak_ptr(window)] {
             if (const auto shown = weak.lock()) shown->remove();
         })});
}

void Navigation::forgetClosedWindows() {
    std::erase_if(windows_, [](const OpenWindow& window) {
        const auto group = window.group.lock();
        return !group || !group->parent();
    });
}

bool Navigation::isPopupOpen() const {
    return !ui::layer(ui::Layer::Popup).children().empty();
}

Hold Navigation::gAndroidBackKeyAction(std::function<void()> action) {
    const auto held = std::make_shared<std::function<void()>>(std::move(action));
    backKeyAction_ = held;
    return held;
}

void Navigation::handleBackKeyReleased(WayOut wayOut) {
    // The action is used up here, whether or not it is still held.
    if (const auto action = std::exchange(backKeyAction_, {}).lock()) return (*action)();
    if (offerBackKeyToWindow()) return;
    if (ui::Scene* overlay = ui::scenes().overlay()) {
        overlay->handleBackKeyReleased();
        return;
    }
    if (const auto tabs = gQuickTabs.lock(); tabs && tabs->handleBackKeyReleased()) return;
    if (current_ == route::SceneMenu::name && wayOut == WayOut::EndsOnMenu) return;
    if (ui::Scene* scene = ui::scenes().current()) scene->handleBackKeyReleased();
}

// The topmost window gets the key, but not if an overlay has opened over it.
bool Navigation::offerBackKeyToWindow() {
    forgetClosedWindows();
    if (windows_.empty()) return false;
    // A copy, since handling the key can close windows and change the list.
    const OpenWindow top = windows_.back();
    // A window opened before the first overlay has recorded 0; once that overlay shows, the count
    // is 1 and the key passes to the overlay.
    if (ui::scenes().overlay() && top.overlaysBefore != overlaysShown_) return false;
    const auto group = top.group.lock();
    if (group->handleBackKeyReleased()) return true;
    // The key counts as used even while the question is still open.
    app::leave(*group, top.goBack);
    return true;
}

bool Navigation::hasUnsavedWork() const {
    for (const ui::Scene* shown : {ui::scenes().current(), ui::scenes().overlay()})
        if (shown && !app::questionBeforeLeaving(*shown->view).empty()) return true;
    // A const method cannot drop closed windows from the list, so each is checked here.
    return std::ranges::any_of(windows_, [](const OpenWindow& window) {
        const auto group = window.group.lock();
        return group && group->parent() && !app::questionBeforeLeaving(*group).empty();
    });
}

void goHome() {
    notices().playSound("backButton");
    nav().go(route::SceneMenu{});
}
