#pragma once

#include <variant>

#include "XDCommon/XD.h"
#include "base/Uuid.h"
#include "base/basics.h"

class XLogicEvent;
class XLogicRound;
class XLogicSet;

// The buttons that mail a result or post it to a network.
class SendButtons final : public XD {
public:
    using Result = std::variant<Ptr<XLogicEvent>, Ptr<XLogicRound>, Ptr<XLogicSet>>;
    struct Options {
        Required<std::function<Result()>> result;  // looked up when a button is pressed
        Required<Uuid> archer;
    };
    explicit SendButtons(const Options&);

    static constexpr double edge = 32, step = 35, width = 2 * step + edge;
};
