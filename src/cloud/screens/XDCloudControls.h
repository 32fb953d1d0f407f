#pragma once

#include "XDCommon/layouts/XDLayoutVertical.h"
#include "base/json.h"

// The account of a connected device: its name, and the ways to fetch everything again and to leave.
class XDCloudControls final : public XDLayoutVertical {
public:
    struct Options {
        Required<double> maxWidth;
        std::function<void()> disconnected{};  // before the archer is asked to start the app anew
    };
    explicit XDCloudControls(const Options&);

private:
    void handleResyncAccount();
    static void purgeAndStart(const Json& reply);
    void disconnect();

    std::function<void()> disconnected_;
};
