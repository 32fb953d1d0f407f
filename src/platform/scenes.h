#pragma once

#include "platform/Group.h"

namespace ui {

class Scene {  // the constructor fills `view`
public:
    std::shared_ptr<Group> view = group();
    virtual void didShow() {}
    virtual void willHide() {}
    virtual void didHide() {}
    virtual bool handleBackKeyReleased() { return false; }
    virtual ~Scene() = default;
};

// Shows and hides scenes, which the caller makes and keeps. There is one overlay at a time, and it is modal.
struct Scenes {
    using Open = std::function<std::shared_ptr<Scene>()>;  // makes or finds the scene and fills it
    virtual void show(Open) = 0;
    virtual void showOverlay(Open) = 0;
    virtual void hideOverlay() = 0;
    virtual Scene* current() const = 0;  // none: nullptr
    virtual Scene* overlay() const = 0;
    virtual ~Scenes() = default;
};
Scenes& scenes();

}  // namespace ui
