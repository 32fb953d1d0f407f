#include "rounds/install.h"

#include "rounds/cards/OverlayEndList.h"

void rounds::install() {
    nav().provide<OverlayEndList>();
}
