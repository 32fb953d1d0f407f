#pragma once

#include "XDCommon/XD.h"
#include "app/routes/social.h"

namespace social {
class ArcherRows;
}

// Where a coach writes to many archers at once. Each gets a separate message.
class XDWidgetManageMessageArchers final : public XD {
public:
    using Route = route::XDWidgetManageMessageArchers;
    XDWidgetManageMessageArchers(const Route&, ui::Size room);

private:
    void doNewMessage();
    void send(const std::string& text, const std::optional<Uuid>& picture);

    Ptr<social::ArcherRows> archers_;
};
