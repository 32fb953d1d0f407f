#pragma once

#include <utility>

#include "display/XDisplayItem.h"

// The base of a panel that shows what its state asks for. `State` is the panel's own enumeration.
template <class State>
class XDisplayPanelAbstract : public XDisplayItem {
public:
    explicit XDisplayPanelAbstract(ui::Size size) : panelWidth(size.w), panelHeight(size.h) {}

    void setVisibility(bool isVisible) {
        if (isVisible == visible()) return;
        isVisible ? _onShow() : _onHide();
        visible(isVisible);
    }
    void setState(State state) {  // also to the one that it is in
        priorState_ = std::exchange(state_, state);
        updateForStateChange();
    }
    const std::optional<State>& state() const { return state_; }  // none before the first
    const std::optional<State>& priorState() const { return priorState_; }

    const double panelWidth, panelHeight;

protected:
    virtual void updateForStateChange() = 0;
    virtual void _onShow() {}
    virtual void _onHide() {}

private:
    std::optional<State> state_, priorState_;
};
