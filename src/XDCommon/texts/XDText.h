#pragma once

#include "XDCommon/XD.h"
#include "XDCommon/texts/squeeze.h"
#include "app/look/fonts.h"
#include "platform/shapes.h"

// A label. Its top edge is at `y`; its left edge, centre or right edge at `x`.
class XDText : public XD {
public:
    struct Options {
        Box box{};
        std::string text{};
        double x = 0, y = 0;
        double width = 0;  // where it wraps; 0: one line
        std::string font = NormalFontName;
        double fontSize = 12;
        ui::Align align = ui::Align::Left;
        ui::Paint color = "BLACK";
        std::optional<double> scalingToWidthX{};  // a wider line is squeezed into this
        toolkit::Leeway leeway{};
        bool embossed = false;
    };
    explicit XDText(Options);

    void setText(const std::string&);
    const std::string& getText() const { return text_; }
    void setColor(ui::Paint color) { label_->fill(color); }  // "RED", or {"RED", .5}

protected:
    void hangOnBottomEdge();

private:
    void scaleText();

    ui::Anchor anchor_;
    std::optional<double> scalingToWidthX_;
    toolkit::Leeway leeway_;
    std::string text_;  // in full, even if the label ends in "…"
    Ptr<ui::Text> label_;
};
