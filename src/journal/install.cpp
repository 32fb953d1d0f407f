#include "journal/install.h"

#include "journal/pictures/utilsMedia.h"

void journal::install() {
    XLogicMedia::drawMissingPicture = utilsMedia::drawMissingPicture;
}
