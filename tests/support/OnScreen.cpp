/*
 * Starts the app, then leaves the menu for a scene with only a background and the test's `page`.
 * The route carries the device, so that the scene can count in `gotThrough` and show the page.
 */
#include "support/OnScreen.h"

#include "support/startSetUp.h"

namespace {

struct PaperRoute {
    static constexpr std::string_view name = "paper";
    OnScreen* device;
};

struct BarePaper final : Screen<PaperRoute> {
    void open(const PaperRoute& route) override {
        // Only the first opening builds the view; a later one finds a device already set.
        if (std::exchange(device, route.device)) return;
        const ui::NodeRef paper = view->add(createBackground());
        // The page is added after the paper and lies above it, so what the page takes is not
        // counted.
        paper->onTouch([this](const ui::Touch&) { return ++device->gotThrough; });
        paper->onTap([this](const ui::Tap&) { return ++device->gotThrough; });
        view->add(device->page);
    }
    bool handleBackKeyReleased() override { return device->page->handleBackKeyReleased(); }

    OnScreen* device = nullptr;
};

}  // namespace

OnScreen::OnScreen(StartOptions options, test::Server server)
    : Handset(std::move(options), std::move(server)) {
    test::program(startSetUp);
    start();
    advance(1000);
    page->moveTo(ui::screen().left, ui::screen().top);
    // The quick tabs come back with the next visit to the menu.
    if (const auto tabs = nav().gQuickTabs.lock()) tabs->remove();
    nav().provide<BarePaper>();
    nav().go(PaperRoute{this});
    advance(0);
}
