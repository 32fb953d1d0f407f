#pragma once

#include <nlohmann/json.hpp>

#include "XDCommon/XD.h"
#include "app/Navigation.h"
#include "app/look/frames.h"
#include "platform/screen.h"
#include "platform/shapes.h"
#include "platform/test/Device.h"
#include "program/start.h"

// What tests of components stand on: the whole app on a device, with its database open, at a scene of bare
// paper. `page` begins at the top-left corner of the screen.
class OnScreen : public test::Device {
public:
    explicit OnScreen(StartOptions options = {}) : Device(std::move(options)) {
        test::program(startArcher);
        start();
        advance(1000);
        page->moveTo(ui::screen().left, ui::screen().top);
        nav().provide<Paper>();
        nav().go(PaperRoute{this});
        advance(0);
    }

    template <class C>
    Ptr<C> show(typename C::Options options, Slot slot = {}) {
        const auto component = page->appendItem<C>(std::move(options), slot);
        nextFrame();
        return component;
    }
    void nextFrame() { advance(17); }

    // What nothing caught, and the sounds that were played, in order.
    std::vector<std::string> errors() const { return values("error", "message"); }
    std::vector<std::string> sounds() const { return values("sound", "name"); }

    const Ptr<XD> page = std::make_shared<XD>();
    int gotThrough = 0;  // touches and taps that reached the paper

private:
    struct PaperRoute {
        static constexpr std::string_view name = "paper";
        OnScreen* device;
    };
    struct Paper final : Screen<PaperRoute> {
        void open(const PaperRoute& route) override {
            if (std::exchange(device, route.device)) return;
            const ui::NodeRef paper = view->add(createBackground());
            paper->onTouch([this](const ui::Touch&) { return ++device->gotThrough; });
            paper->onTap([this](const ui::Tap&) { return ++device->gotThrough; });
            view->add(device->page);
        }
        bool handleBackKeyReleased() override { return device->page->handleBackKeyReleased(); }

        OnScreen* device = nullptr;
    };

    std::vector<std::string> values(const std::string& kind, const char* field) const {
        std::vector<std::string> found;
        for (const Json& entry : logged(kind)) found.push_back(entry[field]);
        return found;
    }
};

// A plain object of a known size, for a layout to place.
inline ui::NodeRef block(double width, double height, ui::Paint fill = "GRAY") {
    return ui::box({.at = {0, 0, ui::TopLeft}, .size = {width, height}, .fill = fill});
}
inline double xOf(const ui::NodeRef& node) {
    return node->get(ui::Prop::X);
}
inline double yOf(const ui::NodeRef& node) {
    return node->get(ui::Prop::Y);
}
