#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "display/cards/CardContent.h"

// A card that only says what it shows. It is asked when it comes into view and at each `refresh`, and is as
// high as its `maxHeight` until its lines need more.
//
//     class BowCard final : public ContentCard {
//         CardContent content() override { return {.heading = {{bow_->name, 16, BoldFontName}}}; }
class ContentCard : public XDPickerItem {
protected:
    explicit ContentCard(const Options&);

    virtual CardContent content() = 0;

    // A row of the card's own under the content, while it is rendered; a height of 0 takes it away.
    void setFooter(double height, std::function<ui::NodeRef()> make = {});

    void popHint(const std::string&);  // for a moment, on the lower edge of the selected card
    void hideHint();

    void updateValues() override;  // an override calls these
    void derender() override;

private:
    void resize();

    double leastHeight_, contentHeight_, footerHeight_ = 0;
    CardContent shown_;
    std::function<ui::NodeRef()> makeFooter_;
    ui::NodeRef drawn_, footer_, hint_;
};
