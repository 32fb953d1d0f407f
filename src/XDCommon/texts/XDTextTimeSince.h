#pragma once

#include <cstdint>

#include "XDCommon/texts/XDText.h"

// "Updated: 5 minutes ago", coloured by that age and kept up to date.
class XDTextTimeSince : public XDText {
public:
    struct Options {
        std::string prefix{};
        XDText::Options label{};  // its text and colour are ignored
    };
    explicit XDTextTimeSince(Options);

    void updateTime(std::optional<std::int64_t> epochSeconds);  // none: never

private:
    void updateText();

    std::string prefix_;
    std::optional<std::int64_t> zeroTime_;
    Timer refreshTimer_{};
};
