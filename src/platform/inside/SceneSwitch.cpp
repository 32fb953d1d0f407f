/*
 * Replaces the scene or the overlay and tells the scenes involved about it. A change first cancels
 * touches and works off the calls still due, then lets the old scene prepare, opens the new one
 * and puts its view into its layer. `due` holds later notices and the changes asked for during an
 * opening. Scenes that have gone wait in `left` until a step of the loop finds whether anybody
 * still keeps them.
 */
#include "platform/inside/SceneSwitch.h"

#include <deque>
#include <utility>
#include <vector>

#include "base/Error.h"
#include "base/Loop.h"
#include "platform/inside/Finger.h"
#include "platform/inside/keys/KeyFocus.h"
#include "platform/screen.h"

namespace ui {

using Shown = std::shared_ptr<Scene>;

struct SceneSwitch::Inside {
    Shown scene, overlay;
    bool isOpening = false;                 // while a scene leaves or is made, other changes wait
    std::deque<std::function<void()>> due;  // for the next step of the loop, or before the next change
    std::vector<Shown> left;                // kept until the next step: one of their handlers may be running
    Scope scope;

    void begin();
    void then(std::function<void()>);
    void leave(Shown);
    void planStep();
    void settle();
    void letGo();
    Shown open(const Open&, Layer);
    static void takeOut(const Group& view);
};

// May run scene handlers and waiting changes, so callers read the current scene or overlay only
// afterwards.
void SceneSwitch::Inside::begin() {
    if (Finger* finger = Finger::orNone()) finger->cancel();
    settle();
}

void SceneSwitch::Inside::then(std::function<void()> call) {
    due.push_back(std::move(call));
    planStep();
}

void SceneSwitch::Inside::leave(Shown scene) {
    left.push_back(std::move(scene));
    planStep();
}

void SceneSwitch::Inside::planStep() {
    // Several steps may be planned at once; those that find both lists empty do nothing.
    scope.after(0, [this] {
        // Goes first, because calls in `due` hold scenes and `letGo` counts the owners.
        settle();
        letGo();
    });
}

void SceneSwitch::Inside::settle() {
    while (!due.empty()) {
        // Taken out before it runs, as the call may change scenes and so come back into `settle`.
        const auto call = std::move(due.front());
        due.pop_front();
        loop().attempt(call);
    }
}

void SceneSwitch::Inside::letGo() {
    while (!left.empty()) {
        const Shown scene = std::move(left.back());
        left.pop_back();
        // A scene that is shown again has a second owner and stays. If it stands in `left` twice,
        // the first entry counts 2 and is skipped, and the last one decides.
        if (scene.use_count() == 1) scene->view->remove();  // nobody else keeps it
    }
}

Shown SceneSwitch::Inside::open(const Open& open, Layer where) {
    isOpening = true;
    try {
        const Shown opened = open();
        if (!opened) throw Error("no scene was handed over to be shown");
        layer(where).insert(opened->view);
        isOpening = false;
        return opened;
    } catch (...) {
        // Without this, a failed opening would make all later changes wait.
        isOpening = false;
        throw;
    }
}

// Out of the tree, but not removed for good: the scene may be shown again.
void SceneSwitch::Inside::takeOut(const Group& view) {
    if (Group* parent = view.parent()) parent->detach(view);
    if (auto* const keys = KeyFocus::orNone()) keys->forgetAbsent();
}

SceneSwitch::SceneSwitch() : inside_(std::make_unique<Inside>()) {}
SceneSwitch::~SceneSwitch() = default;

void SceneSwitch::show(Open open) {
    Inside& in = *inside_;
    if (in.isOpening) return in.then([this, open] { show(open); });
    in.begin();
    hideOverlay();
    // Read after `hideOverlay`, whose handlers may have changed the scene.
    const Shown old = in.scene;
    // Already set for `willHide`, so that a change asked for there waits its turn.
    in.isOpening = true;
    if (old) loop().attempt([&] { old->willHide(); });
    try {
        in.scene = in.open(open, Layer::Scene);
    } catch (...) {
        // The old scene stays, as the new one has failed to open.
        if (old) in.then([old] { old->didShow(); });
        throw;
    }
    if (old) {
        // When the same scene is handed over again, its view has just been inserted and must stay.
        if (old != in.scene) Inside::takeOut(*old->view);
        in.leave(old);
        in.then([old] { old->didHide(); });
    }
    in.then([scene = in.scene] { scene->didShow(); });
}

void SceneSwitch::showOverlay(Open open) {
    Inside& in = *inside_;
    if (in.isOpening) return in.then([this, open] { showOverlay(open); });
    in.begin();
    hideOverlay();
    in.overlay = in.open(open, Layer::Overlay);
    in.then([overlay = in.overlay] { overlay->didShow(); });
}

void SceneSwitch::hideOverlay() {
    Inside& in = *inside_;
    if (!in.overlay) return;
    in.begin();
    const Shown old = std::exchange(in.overlay, nullptr);
    // `begin` may have run a waiting change that hid the overlay already.
    if (!old) return;
    // The overlay is already cleared here, so a handler that calls `hideOverlay` returns at once.
    loop().attempt([&] { old->willHide(); });
    Inside::takeOut(*old->view);
    loop().attempt([&] { old->didHide(); });
    in.leave(old);
}

Scene* SceneSwitch::current() const {
    return inside_->scene.get();
}
Scene* SceneSwitch::overlay() const {
    return inside_->overlay.get();
}

Scenes& scenes() {
    return SceneSwitch::get();
}

}  // namespace ui
