#include "matches/install.h"

#include "app/Navigation.h"
#include "matches/invites/XDWidgetMatchInviteArchers.h"

void matches::install() {
    nav().provide<XDWidgetMatchInviteArchers>();
}
