#pragma once

#include "XDCommon/layouts/XDLayout.h"

// The border box of a display layout, by colour names. Without any it has none.
struct BorderBox {
    static constexpr double alpha = .6;

    ui::Color backgroundColor{};
    double backgroundAlpha = alpha;
    ui::Color borderColor{};
    double borderAlpha = alpha, borderSize = 1;
    bool createBorderBox = false;  // without colours: black on white

    Frame frame() const;
};

// Paddings and a border box around items that stand where they are put.
class XDisplayLayout : public XDLayout {
public:
    struct Options {
        Box box{};
        BorderBox borderBox{};
    };
    explicit XDisplayLayout(const Options& options) : XDLayout({options.box, options.borderBox.frame()}) {}
};
