/*
 * Shows words that look like a link, and starts the mail with the backup on a double tap or a key
 * press.
 */
#include "menu/about/DatabaseLink.h"

#include "base/tr.h"
#include "menu/Prose.h"
#include "platform/press.h"
#include "sharing/backup/mailDatabase.h"

menu::DatabaseLink::DatabaseLink(double maxWidth, const sys::Mail& letter) {
    const auto words = add(link({.text = tr("sceneOverlayAbout_emailDBLink"), .maxWidth = maxWidth}));
    // Copies the letter, as the constructor's reference may be gone by the time of the tap.
    const auto mail = [this, letter] { backup::mailDatabase(scope_, letter); };
    words->onTap([mail](const ui::Tap& tap) {
        if (tap.count == 2) mail();
        return true;
    });
    ui::onPressKey(*words, mail);
}
