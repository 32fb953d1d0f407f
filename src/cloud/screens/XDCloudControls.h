#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "base/json.h"

// The account of a connected device, with buttons to fetch everything again and to disconnect.
class XDCloudControls final : public XDLayoutVertical {
public:
    struct Options {
        Required<double> maxWidth;
        std::function<void()> disconnected{};  // before the archer is asked to restart the app
    };
    explicit XDCloudControls(const Options&);

private:
    void handleResyncAccount();
    static void purgeAndStart(const Json& reply);
    void disconnect();

    std::function<void()> disconnected_;
    Scope untilSent_;
};
