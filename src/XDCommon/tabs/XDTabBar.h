#pragma once

#include "XDCommon/tabs/XDTabPanel.h"

class TabStrip;

// A row of tabs on an orange line. It shows the panel of the selected tab and hides the others, and begins
// with the one that was selected last under its name. Its owner places the panels below it.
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
