#pragma once

#include "XDCommon/tabs/XDTabPanel.h"

class XDPicker;
class XLogicAnimal;

// A tab with the targets of one manufacturer, of which the archer chooses one.
class XDTabPanelAnimals final : public XDTabPanel {
public:
    using Choice = std::function<void(const Ptr<XLogicAnimal>&)>;
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<std::string> id, name;  // of the manufacturer
        std::vector<Ptr<XLogicAnimal>> animalList{};
        Required<Choice> selectCallback;
    };
    explicit XDTabPanelAnimals(Options);
    void clearSelection();  // called when a target on another tab is chosen

private:
    void render() override;

    const Options options_;
    Ptr<XDPicker> list_;
};
