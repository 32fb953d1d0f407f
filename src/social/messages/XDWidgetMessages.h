#pragma once

#include "XDCommon/XD.h"
#include "app/routes/social.h"

class XDPickerMessages;

// The conversation with a user or in a match, and a button to write a message.
class XDWidgetMessages final : public XD {
public:
    using Route = route::XDWidgetMessages;
    XDWidgetMessages(const Route&, ui::Size room);

private:
    void doNewMessage();

    const Route route_;
    Ptr<XDPickerMessages> picker_;
};
