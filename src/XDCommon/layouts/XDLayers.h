#pragma once

#include "XDCommon/XD.h"

// Named layers at the same place, of which one shows at a time, or several.
class XDLayers : public XD {
public:
    struct Layer {
        std::string name;
        ui::NodeRef node;
    };
    struct Options {
        Box box{};
        std::vector<Layer> layers{};
        bool isMultiLayer = false;
    };
    explicit XDLayers(Options);

    void addLayer(const Layer&);
    ui::NodeRef getLayer(const std::string& name) const;  // nullptr: there is none
    int getLayerCount() const { return getContainedItemsCount(); }

    ui::NodeRef showLayer(const std::string& name);
    void showLayerByIndex(int index);                // from 0
    ui::NodeRef hideLayer(const std::string& name);  // only if several can show

    void hideSelf();
    void showSelf();

    ui::Size measure() const override;

private:
    ui::NodeRef show(const ui::NodeRef& layer);

    bool isMultiLayer_;
    Timer fade_{};
};
