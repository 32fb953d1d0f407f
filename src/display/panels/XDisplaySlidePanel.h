#pragma once

#include "display/XDisplayItem.h"

// A panel that waits beyond the right edge, where only its thumb shows, and slides in over the dimmed screen.
// Its owner places it at the top right corner of the area. A derived class fills `slideGroup()` on opening.
class XDisplaySlidePanel : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<std::string> name;  // the setting that is "open" or "closed"
        Required<double> panelWidth, panelHeight;
        ui::Paint fillColor = "WHITE";
        std::string sliderThumbImage{};  // empty: no thumb
        std::string thumbHint{};
        std::optional<double> thumbY{};  // the middle of the thumb; none: near the bottom
        bool isOneTime = false;          // opens by itself, and ends when it has closed
    };
    explicit XDisplaySlidePanel(const Options&);

    // These do nothing while the panel slides.
    void open();
    void close();
    bool isOpen() const { return state_ == State::Open; }
    bool handleBackKeyReleased() override;

    // Both fade the panel with its thumb.
    void show();
    void hide() { hideDisplayItem(500); }
    void changeThumbImage(const std::string& path);

protected:
    virtual void doOnOpening() {}
    virtual void doOnClosing() {}
    Component& slideGroup() const { return *slideGroup_; }
    bool swipeCloseListener(const ui::Touch&);  // closes it at a swipe; for content that consumes its touches

private:
    enum class State { Closed, Opening, Open, Closing };
    void addPanel();
    void noteState(const char*) const;

    Options options_;
    State state_ = State::Closed;
    ui::NodeRef fadeRect_, thumb_;
    Ptr<Component> slideGroup_;
};
