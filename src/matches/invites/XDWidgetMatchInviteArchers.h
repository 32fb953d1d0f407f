#pragma once

#include "XDCommon/XD.h"
#include "app/routes/matches.h"
#include "base/json.h"

// Whom the owner of a match can invite, and who comes. The service keeps that; nothing of it is stored here.
class XDWidgetMatchInviteArchers final : public XD {
public:
    using Route = route::XDWidgetMatchInviteArchers;
    XDWidgetMatchInviteArchers(const Route&, ui::Size room);

private:
    void showArchers(const Json& participants);

    const Route route_;
    const ui::Size room_;
    ui::NodeRef spinner_;
};
