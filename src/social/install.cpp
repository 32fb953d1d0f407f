/*
 * Registers seven social screens, overlays and widgets with the app's navigation. Each is given by
 * its type alone, so install() itself builds none of them; a new one needs its own line here.
 */
#include "social/install.h"

#include "app/Navigation.h"
#include "social/coach/XDWidgetJournalRemote.h"
#include "social/groups/OverlayEditGroup.h"
#include "social/groups/XDWidgetManageArcherGroups.h"
#include "social/messages/XDWidgetManageMessageArchers.h"
#include "social/messages/XDWidgetMessages.h"
#include "social/relations/OverlayCloudFindUser.h"
#include "social/relations/SceneManageRelationships.h"

void social::install() {
    nav().provide<SceneManageRelationships>();
    nav().provide<OverlayCloudFindUser>();
    nav().provide<OverlayEditGroup>();
    nav().provide<XDWidgetManageArcherGroups>();

    nav().provide<XDWidgetMessages>();
    nav().provide<XDWidgetManageMessageArchers>();
    nav().provide<XDWidgetJournalRemote>();
}
