#pragma once

#include "XDCommon/buttons/XDTapIcon.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"
#include "base/SoundName.h"
#include "data/settings/Setting.h"
#include "platform/shapes.h"

// Remembers which tab of a report or a tab bar is selected.
Setting<std::string> selectedTabOf(const std::string& report);

// A row of tabs, of which one is selected and remembered. `XDTabBar` and `XDisplayTabbedPanels` have one.
class TabStrip final : public XDLayoutHorizontal {
public:
    struct Options {
        Required<double> maxWidth;
        Required<Setting<std::string>> remembered;  // the id of the selected tab
        SoundName sound = "click";
    };
    explicit TabStrip(const Options&);

    struct Tab {
        std::string id, title;
        std::optional<XDTapIcon::Options> icon{};  // hidden at first
        std::function<void()> show, hide;          // for its panel
    };
    void appendTab(Tab);  // unselected
    bool hasTab(const std::string& id) const;
    void showIcon(const std::string& id, bool isShown);

    enum class Click { Heard, Silent };
    void select(const std::string& id, Click);
    void selectRemembered(Click);  // or the first
    const std::optional<std::string>& selectedId() const { return selectedId_; }

private:
    struct Drawn : Tab {
        Ptr<XDLayoutHorizontal> plate{};
        ui::NodeRef mark{};
        Ptr<ui::Text> label{};
        double wanted = 0;  // by its title, before that is squeezed
    };
    const Drawn& tabWith(const std::string& id) const;
    void fitTitles();
    static void dress(const Drawn&, bool isSelected);

    Options options_;
    std::vector<Drawn> tabs_;
    std::optional<std::string> selectedId_;
};
