#pragma once

#include <utility>

#include "display/XDisplayItem.h"

// The base of a panel whose content depends on its state. `State` is an enumeration of the panel.
template <class State>
class XDisplayPanelAbstract : public XDisplayItem {
public:
    explicit XDisplayPanelAbstract(ui::Size size) : panelWidth(size.w), panelHeight(size.h) {}

    void setVisibility(bool isVisible) {
        if (isVisible == visible()) return;
        isVisible ? _onShow() : _onHide();
        visible(isVisible);
    }
    void setState(State state) {  // updates the panel even if the state stays the same
        priorState_ = std::exchange(state_, state);
        updateForStateChange();
    }
    const std::optional<State>& state() const { return state_; }  // none until it is first set
    const std::optional<State>& priorState() const { return priorState_; }

    const double panelWidth, panelHeight;

protected:
    virtual void updateForStateChange() = 0;
    virtual void _onShow() {}
    virtual void _onHide() {}

private:
    std::optional<State> state_, priorState_;
};
