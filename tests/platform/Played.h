#pragma once

#include <gmock/gmock.h>

#include "platform/inside/Finger.h"
#include "platform/inside/SceneSwitch.h"
#include "platform/inside/Stage.h"
#include "platform/inside/Transitions.h"
#include "platform/transitions.h"
#include "support/PlainRun.h"

// A stage with a finger, without a window: what happens is written down as one line each and read in order.
struct Played : testing::Test {
    std::vector<std::string> heard;  // the last to go: objects may write at their end
    PlainRun run;
    ui::Stage stage{{320, 480}, 1};
    ui::Transitions transitions;
    ui::SceneSwitch scenes;
    ui::Finger finger;

    std::vector<std::string> news() { return std::exchange(heard, {}); }
};
