#include "XDCommon/layouts/XDLayers.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/transitions.h"

namespace {

constexpr double fadeMs = 300;

}  // namespace

XDLayers::XDLayers(Options options) : XD(std::move(options.box)), isMultiLayer_(options.isMultiLayer) {
    for (const Layer& layer : options.layers) addLayer(layer);
}

void XDLayers::addLayer(const Layer& layer) {
    appendItem(layer.node, {.x = 0, .y = 0})->name = layer.name;
}

ui::NodeRef XDLayers::getLayer(const std::string& name) const {
    const auto found = std::ranges::find(items(), name, [](const Item& item) { return item.node->name; });
    return found == items().end() ? nullptr : found->node;
}

ui::NodeRef XDLayers::showLayer(const std::string& name) {
    const ui::NodeRef layer = getLayer(name);
    if (!layer) throw Error("There was a layer expected " + name);
    return show(layer);
}

void XDLayers::showLayerByIndex(int index) {
    if (index < 0 || index >= getLayerCount())
        throw Error("There was a layer expected " + std::to_string(index));
    show(items()[index].node);
}

ui::NodeRef XDLayers::show(const ui::NodeRef& layer) {
    if (isMultiLayer_) {
        layer->set(ui::Prop::Alpha, 1);
        layer->visible(true);
        layer->toFront();
    } else {
        for (const Item& item : items()) item.node->visible(item.node == layer);
    }
    return layer;
}

ui::NodeRef XDLayers::hideLayer(const std::string& name) {
    if (!isMultiLayer_) throw Error("Should not ever call hideLayer if XDLayers.isMultiLayer ~= true");
    const ui::NodeRef layer = getLayer(name);
    if (!layer) throw Error("There is no layer with the name: " + name);
    layer->visible(false);
    return layer;
}

void XDLayers::hideSelf() {
    scope_.cancel(fade_);
    fade_ = ui::to(scope_, *this, {.alpha = 0, .ms = fadeMs, .done = [this] { visible(false); }});
}

void XDLayers::showSelf() {
    scope_.cancel(fade_);
    visible(true);
    fade_ = ui::to(scope_, *this, {.alpha = 1, .ms = fadeMs});
}

ui::Size XDLayers::measure() const {
    double tallest = 0;
    for (const Item& item : items())
        if (item.node->visible()) tallest = std::max(tallest, item.measure().h);
    return {size().w, box().fixedHeight.value_or(tallest)};
}
