#pragma once

#include "display/panels/XDisplayTabPanel.h"

class TabStrip;

// Tabs over a framed area, each with a scrolling column. It begins with the one selected last for its report.
class XDisplayTabbedPanels final : public XDisplayItem {
public:
    struct TabData {
        std::string id, name;
        bool hasWarningIcon = false;
        XDisplayTabPanel::ColumnCallback renderCallback{};    // once, when the tab is first selected
        XDisplayTabPanel::ColumnCallback onSelectCallback{};  // each time
    };
    struct Options {
        Box box{};
        Required<double> maxWidth, maxHeight;
        Required<std::string> reportId;
        std::vector<TabData> tabData{};  // at least one; the constructor already calls the callbacks of one
    };
    explicit XDisplayTabbedPanels(const Options&);

    void appendTab(const TabData&);

    // The icon warns that something on that tab needs attention.
    void showIcon(const std::string& tabId);
    void hideIcon(const std::string& tabId);

    ui::Size measure() const override { return size_; }

private:
    ui::Size size_;
    Ptr<TabStrip> strip_;
    Ptr<Component> panels_;
};
