#pragma once

#include "XDCommon/popups/Handler.h"
#include "platform/Node.h"

// A handler for a dialog that may outlive the component that opened it: then the dialog just closes.
template <class Call>
auto whileOnStage(ui::Node& opener, Call call) {
    return [ weak = opener.weak_from_this(), call ]<class... Answer>(
        const Answer&... answer) requires std::invocable<Call, const Answer&...> {
        const ui::NodeRef held = weak.lock();
        return !held || !held->onStage() || Handler<const Answer&...>(call)(answer...);
    };
}
