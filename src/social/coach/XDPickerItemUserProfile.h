#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "base/Uuid.h"

class XDisplayUserProfileMedia;

// A square tile with a person's picture and name, pale until it is selected. It may have a button that
// removes it.
class XDPickerItemUserProfile final : public XDPickerItem {
public:
    struct Tile {
        Uuid user;
        double side = 60;
        std::function<void(XDPickerItemUserProfile&)> onCloseCallback{};
    };
    explicit XDPickerItemUserProfile(const Tile&);

    const Uuid user;

private:
    void render() override;
    void _assertionsForSelected() override;
    void _deassertionsForSelected() override;
    void derender() override { picture_ = nullptr; }

    const std::function<void(XDPickerItemUserProfile&)> close_;
    Ptr<XDisplayUserProfileMedia> picture_;
};
