#pragma once

#include "XDCommon/Shield.h"
#include "display/XDisplayItem.h"

// The base of the cards in the rows of a table. They have a fixed size and a line along the bottom edge. A
// card draws its content in its constructor; later only its tint changes.
class XDisplayCardAbstract : public XDisplayItem {
public:
    explicit XDisplayCardAbstract(ui::Size);

    void setSelected(bool);
    void setWarning(bool);

    void raiseNoTouchShield() { shield_.raise(*this, measure()); }
    void unraiseNoTouchShield() { shield_.lower(); }
    void startSpinner() { shield_.raise(*this, measure()).startSpinner(); }
    void stopSpinner() { shield_.lower(); }

    ui::Size measure() const override { return {cardWidth, cardHeight}; }
    const double cardWidth, cardHeight;

protected:
    // Called at every `setSelected`, even if nothing changes.
    virtual void _assertionsForSelected() {}
    virtual void _deassertionsForSelected() {}

private:
    ui::NodeRef addTint(ui::Paint);

    ui::NodeRef selectRect_, warningRect_;
    Shield::Holder shield_;
};

using XDisplayCardTemplate = XDisplayCardAbstract;  // an empty card
