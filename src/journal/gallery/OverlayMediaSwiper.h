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
    // nullptr: there is no neighbour.
    Required<std::function<Ptr<XDPickerItemMedia>(MediaSwipe)>> swipeCallback;
    Required<std::function<void()>> exitCallback;
};

}  // namespace route

// Shows a picture or a video on the whole screen; a wide picture is turned. A quick swipe shows its
// neighbour, and a tap closes it.
class OverlayMediaSwiper final : public Overlay<route::OverlayMediaSwiper> {
public:
    OverlayMediaSwiper();

    void open(const Route&) override;
    void willHide() override { stopVideo(); }
    bool handleBackKeyReleased() override;

private:
    enum class Axis { None, Across, UpAndDown };
    struct Drag {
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
    Ptr<ui::Group> current_;  // its origin is its centre
    Ptr<ui::Video> video_;
    std::optional<Drag> drag_;
    Timer slideBack_{};
};
