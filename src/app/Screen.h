#pragma once

#include "base/Scope.h"
#include "base/XLogicCleanup2.h"
#include "platform/scenes.h"

namespace app {

// What scenes and overlays have in common. One showing is `open`, `didShow`, `willHide`, `didHide`.
class AnyScreen : public ui::Scene {
public:
    bool handleBackKeyReleased() override;  // goes back

protected:
    bool hasEntered() const { return state_ == State::Entered; }  // from `didShow` until `willHide`
    void doGoBack();  // to the scene before, or from an overlay to the one beneath; only once it has entered

    XLogicCleanup2 cleanUp;  // exit cleaners run after `didHide`, destroy cleaners before the destructor
    Scope scope_;            // of one showing: cleared after `willHide`
    Scope whileKept_;        // for connections that must work while it is hidden, too

private:
    friend class ScreenLife;
    enum class State { Hidden, Opened, Entered, Leaving } state_ = State::Hidden;
};

}  // namespace app

// A scene: built at its first showing, then kept.
template <class R>
class Screen : public app::AnyScreen {
public:
    using Route = R;
    static constexpr bool isOverlay = false;
    virtual void open(const R&) = 0;  // at every showing, also on the way back
};

// Stands over the scene, which gets no input meanwhile. Built anew for each showing.
template <class R>
class Overlay : public Screen<R> {
public:
    static constexpr bool isOverlay = true;
};
