#pragma once

#include "XDCommon/XD.h"
#include "XDCommon/styles.h"

// A component with paddings and a frame box that follows its size.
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

    // These do nothing if the frame has no box.
    void setBorderColor(ui::Paint);
    void setBorderSize(double);
    void setBackgroundColor(ui::Paint);

    ui::Size measure() const override;

protected:
    static constexpr double glideMs = 300;

    void updatePositions(bool animate) override;
    void fit(ui::Size measured, ui::Size frameBox, bool animate);  // when the items have their places

private:
    ui::Size sizeOfContent();

    toolkit::Padding padding_;
    ui::NodeRef borderBox_;
    ui::Paint borderColor_;
    ui::Size measured_;
    std::optional<ui::Size> boxSize_;  // that the frame box has or grows to
    Timer resize_{};
};
