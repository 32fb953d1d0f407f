#pragma once

#include "XDCommon/tabs/XDTabPanel.h"

class TabStrip;

// A tab for each panel, standing on an orange line. It shows one panel and hides the others, and begins with
// the one last selected under its name. Its owner places the panels, below its `measure()`.
class XDTabBar final : public XD {
public:
    struct Options {
        Box box{};
        Required<double> maxWidth;
        Required<std::string> uniqueNameForTabBar;
        std::vector<Ptr<XDTabPanel>> tapPanels{};  // at least one
    };
    explicit XDTabBar(const Options&);

    void appendTab(const Ptr<XDTabPanel>&);
    void selectTab(const std::string& tabId, bool skipSound = false);
    const std::string& getSelectedTabId() const;

    ui::Size measure() const override { return size_; }

private:
    ui::Size size_;
    Ptr<TabStrip> strip_;
};
