#include "program/start.h"

#include "app/appColors.h"
#include "app/appPictures.h"
#include "platform/events.h"
#include "program/FirstScreen.h"

std::shared_ptr<void> startArcher(const StartOptions&) {
    appColors::install();
    appPictures::install();
    ui::events().start = [] { ui::scenes().show([] { return std::make_shared<FirstScreen>(); }); };
    return {};
}
