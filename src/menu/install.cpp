#include "menu/install.h"

#include "app/Navigation.h"
#include "menu/SceneMenu.h"

void menu::install() {
    nav().provide<SceneMenu>();
}
