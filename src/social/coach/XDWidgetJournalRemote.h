#pragma once

#include "XDCommon/XD.h"
#include "app/routes/social.h"
#include "base/json.h"

// An archer's journal, fetched from the cloud service to be read. It is not stored.
class XDWidgetJournalRemote final : public XD {
public:
    using Route = route::XDWidgetJournalRemote;
    XDWidgetJournalRemote(const Route&, ui::Size room);

private:
    void showEntries(const Json& reply);

    const Uuid owner_;
    const ui::Size room_;
};
