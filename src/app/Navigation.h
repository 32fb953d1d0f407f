#pragma once

#include <any>
#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "app/Screen.h"
#include "base/Present.h"
#include "base/basics.h"

class Component;

namespace app {
class ScreenLife;
}

// Makes the screens, keeps them, and knows the way back.
class Navigation : public Present<Navigation> {
public:
    Navigation() = default;
    ~Navigation();

    template <std::derived_from<app::AnyScreen> S>
    void provide() {  // in the `install()` of the screen's module
        screens_[S::Route::name] = {.make = [] { return std::make_unique<S>(); }, .isOverlay = S::isOverlay};
    }
    // Opens a scene before it returns. What the route holds in a member `once` counts for this showing alone:
    // on the way back that is empty.
    template <class R>
    void go(R route) {
        show(visitTo(std::move(route)));
    }
    // Opens an overlay, in place of another that shows. It hides, without an answer, when its owner ends. An
    // overlay passes its `overlayOwner()` on to the next.
    template <class R>
    void overlay(Scope& owner, R route) {
        show(visitTo(owner, std::move(route)));
    }
    Scope& overlayOwner();  // of the overlay that shows or opens now
    void hideOverlay();

    // A panel is a component with `using Route = …`, made of its route and the room that its host gives it.
    template <std::derived_from<ui::Group> Panel>
    void provide() {
        panels_[Panel::Route::name] = [](const std::any& route, ui::Size room) {
            return std::make_shared<Panel>(std::any_cast<const typename Panel::Route&>(route), room);
        };
    }
    template <class R>
    Ptr<Component> panel(R route, ui::Size room) const {  // a new one
        return makePanel(R::name, std::move(route), room);
    }

    // The way back holds each scene with its route, from the menu on.
    void navBack();
    template <class R>
    void popIfEqual() {  // removes the last scene of the way back, if it is this one
        popIfEqual(R::name);
    }
    void clearNav();
    template <class R>
    void pushOverlay(Scope& owner, R route) {  // `navBack` opens it, unless a scene is shown first
        overlayList_.push_back(visitTo(owner, std::move(route)));
    }
    void clearOverlayStack() { overlayList_.clear(); }

    // Opens a pop-up or dialog, which stays until its `remove()` or, without an answer, until its owner ends.
    // The back key calls its `doGoBack()`, unless its `handleBackKeyReleased()` uses the key.
    template <class Window>
    std::shared_ptr<Window> popup(Scope& owner, typename Window::Options options = {}) {
        const auto window = std::make_shared<Window>(std::move(options));
        addWindow(owner, window, [&shown = *window] { shown.doGoBack(); });
        return window;
    }
    bool isPopupOpen() const;

    // Lasts until the next scene opens: the owner of a window that is to outlive its opener.
    Scope& showing() { return showing_; }

    enum class WayOut { LeavesApp, EndsOnMenu };
    void handleBackKeyReleased(WayOut = WayOut::LeavesApp);
    bool hasUnsavedWork() const;  // something unsaved would be lost if the app ended now
    // The next back key does this and nothing else, if the result is still held then.
    [[nodiscard]] Hold gAndroidBackKeyAction(std::function<void()>);
    std::weak_ptr<ui::Group> gQuickTabs;  // gets the back key before the scene

    // The names of their routes; empty: none.
    std::string_view currentScene() const { return current_; }
    std::string_view previousScene() const { return previous_; }
    std::string_view currentOverlay() const;

private:
    struct Provided {
        std::function<std::unique_ptr<app::AnyScreen>()> make;
        bool isOverlay;
        std::shared_ptr<app::ScreenLife> kept{};
    };
    struct Visit {
        std::string_view name;
        std::function<void(app::AnyScreen&)> open, openAgain;
        std::optional<std::weak_ptr<Scope>> owner{};  // of an overlay
    };
    struct OpenWindow {
        std::weak_ptr<ui::Group> group;
        std::function<void()> goBack;
        // How many overlays had been opened before it: tells whether it belongs to the one that shows now.
        int overlaysBefore;
        Hold withOwner;
    };

    template <class R>
    static Visit visitTo(R route) {
        Visit visit{R::name, opener(route), {}};
        if constexpr (requires { route.once; }) route.once = {};
        visit.openAgain = opener(std::move(route));
        return visit;
    }
    template <class R>
    static Visit visitTo(Scope& owner, R route) {
        Visit visit = visitTo(std::move(route));
        visit.owner = owner.weak();
        return visit;
    }
    template <class R>
    static std::function<void(app::AnyScreen&)> opener(R route) {
        return [route](app::AnyScreen& screen) { dynamic_cast<Screen<R>&>(screen).open(route); };
    }
    void show(const Visit&);
    std::shared_ptr<app::ScreenLife> openScene(Provided&, const Visit&);
    std::shared_ptr<app::ScreenLife> openOverlay(Provided&, const Visit&);
    std::shared_ptr<app::ScreenLife> make(const Provided&);
    Ptr<Component> makePanel(std::string_view name, const std::any& route, ui::Size room) const;

    void pushNav(const Visit&);
    Visit popNav();
    void popIfEqual(std::string_view name);

    void addWindow(Scope& owner, const std::shared_ptr<ui::Group>&, std::function<void()> goBack);
    bool offerBackKeyToWindow();
    void forgetClosedWindows();

    std::map<std::string_view, Provided> screens_;
    std::map<std::string_view, std::function<Ptr<Component>(const std::any&, ui::Size)>> panels_;
    std::vector<std::weak_ptr<app::ScreenLife>> living_;
    std::vector<Visit> navigationList_, overlayList_;
    std::string_view current_, previous_, overlay_;
    int overlaysShown_ = 0;
    std::vector<OpenWindow> windows_;
    std::weak_ptr<std::function<void()>> backKeyAction_;
    std::weak_ptr<Scope> overlayOwner_;
    Hold overlayWithOwner_;
    Scope showing_, scope_;
};

inline Navigation& nav() {
    return Navigation::get();
}

void goHome();  // to the menu, with the sound of going back
