#pragma once

#include "XDCommon/tabs/XDTabPanel.h"

class XDPicker;
class XLogicAnimal;

// The targets of one manufacturer, to choose one.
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
    void clearSelection();  // when another tab has the choice

private:
    void render() override;

    const Options options_;
    Ptr<XDPicker> list_;
};
