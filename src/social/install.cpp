#include "social/install.h"

#include "app/Navigation.h"
#include "social/coach/XDCWidgetBoxArcherStats.h"
#include "social/coach/XDWidgetJournalRemote.h"
#include "social/messages/XDWidgetManageMessageArchers.h"
#include "social/messages/XDWidgetMessages.h"

void social::install() {
    nav().provide<XDWidgetMessages>();
    nav().provide<XDWidgetManageMessageArchers>();
    nav().provide<XDWidgetJournalRemote>();
    nav().provide<XDCWidgetBoxArcherStats>();
}
