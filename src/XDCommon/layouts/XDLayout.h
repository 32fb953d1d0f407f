#pragma once

#include "XDCommon/XD.h"
#include "XDCommon/styles.h"

// A component with paddings and a frame box that follows its size. It places nothing itself.
class XDLayout : public XD {
public:
    struct Options {
        Box box{};
        Frame frameStyle = styles::layoutDefault;
    };
    explicit XDLayout(Options);

    // The room inside the paddings; an error without a `maxWidth` or `maxHeight`.
    double availableContentWidth() const;
    double availableContentHeight() const;
    const toolkit::Padding& padding() const { return padding_; }

    // They do nothing if its frame has no box.
    void setBorderColor(ui::Paint);
    void setBorderSize(double);
    void setBackgroundColor(ui::Paint);

    ui::Size measure() const override;

protected:
    static constexpr double glideMs = 300;

    void updatePositions(bool animate) override;
    void fit(ui::Size measured, ui::Size frameBox, bool animate);  // the end of each pass

private:
    ui::Size sizeOfContent();

    toolkit::Padding padding_;
    ui::NodeRef borderBox_;
    ui::Paint borderColor_;
    ui::Size measured_;
    std::optional<ui::Size> boxSize_;  // that it has or is on its way to
    Timer resize_{};
};
