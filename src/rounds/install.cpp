#include "rounds/install.h"

#include "rounds/cards/OverlayEndList.h"
#include "rounds/choice/OverlayRoundTypeOptions.h"

void rounds::install() {
    nav().provide<OverlayEndList>();
    nav().provide<OverlayRoundTypeOptions>();
}
