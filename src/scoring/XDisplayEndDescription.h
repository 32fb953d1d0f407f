#pragma once

#include "display/XDisplayItem.h"
#include "platform/shapes.h"

// A dark box that tells what to shoot at an end or a station, centred on its origin. It is hidden at first,
// and hides again when it is touched.
class XDisplayEndDescription final : public XDisplayItem {
public:
    explicit XDisplayEndDescription(Options = {});

    void setDescription(const std::string&);
    void keepBetween(double top, double bottom);  // moves it; one that is too tall begins at `top`
    bool fitsBetween(double top, double bottom) const;
    void showDescription() { visible(true); }
    void hideDescription() { visible(false); }

private:
    ui::NodeRef plate_, cross_;
    Ptr<ui::Text> text_;
};
