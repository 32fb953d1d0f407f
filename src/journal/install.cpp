#include "journal/install.h"

#include "app/Navigation.h"
#include "journal/entries/XDJournal.h"
#include "journal/pictures/utilsMedia.h"

void journal::install() {
    nav().provide<XDJournal>();
    XLogicMedia::drawMissingPicture = utilsMedia::drawMissingPicture;
}
