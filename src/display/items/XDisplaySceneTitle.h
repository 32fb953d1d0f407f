#pragma once

#include "display/XDisplayItem.h"

// A large title, centred under its origin.
class XDisplaySceneTitle : public XDisplayItem {
public:
    struct Options {
        Box box{};
        std::string title{};
        double xScaleFactor = 1, yScaleFactor = 1;
    };
    explicit XDisplaySceneTitle(const Options&);
};
