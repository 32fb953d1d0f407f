#pragma once

#include "base/Scope.h"
#include "platform/scenes.h"
#include "platform/shapes.h"

// What a newcomer sees until there is a menu: the app's name, and a face to shoot at.
class FirstScreen final : public ui::Scene {
public:
    FirstScreen();

private:
    void addFace();
    void addButton();
    void shoot();

    std::shared_ptr<ui::Group> face_;
    std::shared_ptr<ui::Text> count_;
    int arrows_ = 0;
    Scope scope_;
};
