#pragma once

#include "app/Screen.h"
#include "app/routes.h"
#include "platform/shapes.h"

// What a newcomer sees until there is a menu: the app's name, and a face to shoot at.
class FirstScreen final : public Screen<route::SceneMenu> {
public:
    FirstScreen();
    void open(const route::SceneMenu&) override {}
    bool handleBackKeyReleased() override { return false; }  // there is nothing before it

private:
    void addFace();
    void addButton();
    void shoot();

    std::shared_ptr<ui::Group> face_;
    std::shared_ptr<ui::Text> count_;
    int arrows_ = 0;
};
