#include "menu/about/DatabaseLink.h"

#include "base/tr.h"
#include "menu/Prose.h"
#include "platform/press.h"
#include "sharing/backup/mailDatabase.h"

menu::DatabaseLink::DatabaseLink(double maxWidth) {
    const auto words = add(link({.text = tr("sceneOverlayAbout_emailDBLink"), .maxWidth = maxWidth}));
    words->onTap([this](const ui::Tap& tap) {
        if (tap.count == 2) backup::mailDatabase(scope_);
        return true;
    });
    ui::onPressKey(*words, [this] { backup::mailDatabase(scope_); });
}
