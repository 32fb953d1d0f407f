#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "platform/shapes.h"

// A card that one picture of the resources fills.
class XDPickerItemPict final : public XDPickerItem {
public:
    struct Options {
        XDPickerItem::Options card;
        Required<std::string> imgPath;
    };
    explicit XDPickerItemPict(const Options& options)
        : XDPickerItem(options.card), imgPath_(options.imgPath) {}

    void testUpdateWidth() {  // so that the cards after it glide away
        _onSizeChange({6 * maxWidth(), maxHeight()});
        if (img_) img_->set(ui::Prop::Width, maxWidth());
    }

private:
    void render() override {
        img_ =
            renderGroup().add(ui::image({.file = {imgPath_}, .at = {0, 0, ui::TopLeft}, .size = measure()}));
    }
    void derender() override { img_ = nullptr; }

    std::string imgPath_;
    ui::NodeRef img_;
};
