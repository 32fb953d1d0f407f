/*
 * Declares the widget's two fixed parts, the box for all and the scrolling rows, and the row boxes
 * that are rebuilt.
 */
#pragma once

#include "XDCommon/XD.h"
#include "app/routes/social.h"

class XDCheckbox;
class XDScrollView;

// Chooses which groups of archers a coach's lists show.
class XDWidgetManageArcherGroups final : public XD {
public:
    using Route = route::XDWidgetManageArcherGroups;
    XDWidgetManageArcherGroups(const Route&, ui::Size);

private:
    void buildRows();
    void showAll(bool);
    void tell() const;

    const Route route_;
    const Ptr<XDCheckbox> all_;
    const Ptr<XDScrollView> rows_;
    // In row order, since a row's callback looks up its box by index.
    std::vector<Ptr<XDCheckbox>> boxes_;
};
