#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "XDCommon/texts/XDText.h"

// A card that shows its title and does in its hooks what a test wishes.
class TitleCard : public XDPickerItem {
public:
    TitleCard(std::string title, Options options)
        : XDPickerItem(std::move(options)), title(std::move(title)) {}
    using XDPickerItem::_onSizeChange, XDPickerItem::renderGroup, XDPickerItem::selectionGroup;

    void expand() override { run(onExpand); }
    void unexpand() override { hideSubPickers(); }

    std::string title;
    std::function<void(TitleCard&)> onRender, onSelected, onExpand;

private:
    void render() override {
        label_ = renderGroup().appendItem<XDText>({.x = 7, .y = 4});
        run(onRender);
    }
    void updateValues() override { label_->setText(title); }
    void _assertionsForSelected() override { run(onSelected); }
    void run(const std::function<void(TitleCard&)>& hook) {
        if (hook) hook(*this);
    }

    Ptr<XDText> label_;
};

inline Ptr<TitleCard> titleCard(std::string title, ui::Size size = {300, 46}) {
    return std::make_shared<TitleCard>(std::move(title),
                                       XDPickerItem::Options{size.w, size.h, styles::eventCard});
}

// Cards named "1", "2" and so on. With the usual gap there is one every 50 units.
inline XDPickerItem::List numberedCards(int count, ui::Size size = {300, 46}) {
    XDPickerItem::List cards;
    for (int number = 1; number <= count; ++number) cards.push_back(titleCard(std::to_string(number), size));
    return cards;
}
