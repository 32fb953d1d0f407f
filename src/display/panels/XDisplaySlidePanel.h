#pragma once

#include "display/XDisplayItem.h"

// Waits beyond the right edge with its thumb showing, and slides in over the dimmed screen. Its owner puts it
// at the top right corner of the area. A kind of panel fills `slideGroup()` when it opens.
class XDisplaySlidePanel : public XDisplayItem {
public:
    struct Options {
        Box box{};
        Required<std::string> name;  // under which the settings note "open" or "closed"
        Required<double> panelWidth, panelHeight;
        ui::Paint fillColor = "WHITE";
        std::string sliderThumbImage{};  // empty: no thumb
        std::string thumbHint{};
        std::optional<double> thumbY{};  // of its middle; none: near the bottom
        bool isOneTime = false;          // opens by itself, and ends when it has closed
    };
    explicit XDisplaySlidePanel(const Options&);

    // Neither acts while it slides.
    void open();
    void close();
    bool isOpen() const { return state_ == State::Open; }
    bool handleBackKeyReleased() override;

    // All of it fades, with its thumb.
    void show();
    void hide() { hideDisplayItem(500); }
    void changeThumbImage(const std::string& path);

protected:
    virtual void doOnOpening() {}
    virtual void doOnClosing() {}
    Component& slideGroup() const { return *slideGroup_; }
    bool swipeCloseListener(const ui::Touch&);  // for content that keeps its touches to itself

private:
    enum class State { Closed, Opening, Open, Closing };
    void addPanel();
    void noteState(const char*) const;

    Options options_;
    State state_ = State::Closed;
    ui::NodeRef fadeRect_, thumb_;
    Ptr<Component> slideGroup_;
};
