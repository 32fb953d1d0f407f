#pragma once

#include <map>

#include "XDCommon/XD.h"
#include "app/routes/matches.h"
#include "data/enums.h"

// Lists the friends whom the owner of a match can invite, and who has joined. The list comes from the cloud
// service and is not stored.
class XDWidgetMatchInviteArchers final : public XD {
public:
    using Route = route::XDWidgetMatchInviteArchers;
    XDWidgetMatchInviteArchers(const Route&, ui::Size room);

private:
    void showArchers(const std::map<Uuid, XEnumArcherMatchStatus>& statuses);

    const Route route_;
    const ui::Size room_;
    ui::NodeRef spinner_;
};
