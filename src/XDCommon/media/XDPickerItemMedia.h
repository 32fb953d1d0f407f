#pragma once

#include "XDCommon/lists/XDPickerItem.h"

class XLogicMedia;

// The icon of a picture or video, with marks for what it is and where a video lies. Dimmed until selected.
class XDPickerItemMedia final : public XDPickerItem {
public:
    struct Options {
        XDPickerItem::Options card;
        Required<Ptr<XLogicMedia>> media;
    };
    explicit XDPickerItemMedia(const Options& options) : XDPickerItem(options.card), media(options.media) {}

    const Ptr<XLogicMedia> media;

private:
    void render() override;
    void renderComplete() override { fadeIn(200, isSelected() ? 1 : dimmed); }
    void _assertionsForSelected() override { setContentAlpha(1); }
    void _deassertionsForSelected() override { setContentAlpha(dimmed); }
    void addMark(const std::string& name, ui::Place);

    static constexpr double dimmed = .8;
};
