#pragma once

#include <functional>

#include "base/Uuid.h"
#include "display/XDisplayItem.h"

class PictureOrPlaceholder;

// A tile with a person's picture, which a tap enlarges. Its origin is the top-left corner of the picture. The
// frame is 2 units wide.
class XDisplayUserProfileMedia final : public XDisplayItem {
public:
    struct Options {
        Box box{};
        std::optional<Uuid> profileMediaUUID{};
        double size = 50;
        std::string name{};
        bool isSelectable = false;  // the picture is pale until it is selected; taps go to the list
        std::function<void()> closeCallback{};  // adds a close icon, which shows while the tile is selected
    };
    explicit XDisplayUserProfileMedia(const Options&);

    void updateImage(const std::optional<Uuid>& media);
    void setSelected(bool);
    bool isSelected() const { return isSelected_; }

private:
    void addName(const std::string&, double side);
    void addCloseIcon(std::function<void()> close, double side);
    void enlargeOnTap();

    Ptr<PictureOrPlaceholder> picture_;
    Ptr<ui::Group> framed_;  // the picture in its frame, without the name
    ui::NodeRef selectedRect_, closeIcon_;
    bool isSelected_ = false;
};
