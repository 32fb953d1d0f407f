/*
 * Registers the journal's screens with the navigation, and gives XLogicMedia the function that
 * draws a missing picture, which lives in this module.
 */
#include "journal/install.h"

#include "app/Navigation.h"
#include "journal/entries/XDJournal.h"
#include "journal/gallery/SceneMedia.h"
#include "journal/gallery/XDWidgetEndSetMedia.h"
#include "journal/pictures/utilsMedia.h"

void journal::install() {
    nav().provide<XDJournal>();
    nav().provide<SceneMedia>();
    nav().provide<OverlayMediaSwiper>();
    nav().provide<XDWidgetEndSetMedia>();
    XLogicMedia::drawMissingPicture = utilsMedia::drawMissingPicture;
}
