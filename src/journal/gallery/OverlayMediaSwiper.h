#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "XDCommon/media/MediaSwipe.h"
#include "app/Screen.h"
#include "base/basics.h"
#include "platform/widgets.h"

class XDPickerItemMedia;
class XLogicMedia;

namespace route {

struct OverlayMediaSwiper {
    static constexpr std::string_view name = "overlayMediaSwiper";
    Required<Ptr<XDPickerItemMedia>> pickerItem;
    Required<std::function<Ptr<XDPickerItemMedia>(MediaSwipe)>> swipeCallback;  // nullptr: it stays
    Required<std::function<void()>> exitCallback;
};

}  // namespace route

// One item of the gallery, as large as the screen allows: a wide picture lies on its side. A quick swipe asks
// for its neighbour, and a tap on it closes.
class OverlayMediaSwiper final : public Overlay<route::OverlayMediaSwiper> {
public:
    OverlayMediaSwiper();

    void open(const Route&) override;
    void willHide() override { stopVideo(); }
    bool handleBackKeyReleased() override;

private:
    enum class Axis { None, Across, UpAndDown };
    struct Grip {
        double startMs;
        ui::Point last;
        double travelled = 0;
        Axis axis = Axis::None;
    };

    void fullScreenSelected(const XLogicMedia&);
    void addPicture(const XLogicMedia&);
    void addVideo(const XLogicMedia&);
    void leaveCurrent();
    void stopVideo();
    void close();

    bool touch(const ui::Touch&);
    void follow(const ui::Touch&);
    void release(const ui::Touch&);
    void letGo();
    void slideBack();

    std::optional<Route> route_;
    Ptr<ui::Group> current_;  // its origin is its middle
    Ptr<ui::Video> video_;
    std::optional<Grip> grip_;
    Timer slideBack_{};
};
