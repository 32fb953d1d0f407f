#pragma once

#include "XDCommon/lists/XDPickerItem.h"
#include "display/cards/CardContent.h"

// A card that only says what it shows: `content()` is asked when it comes into view, and at each `refresh`.
// The card is as high as its `maxHeight`, or higher if its lines need it.
//
//     class BowCard final : public ContentCard {
//         CardContent content() override { return {.heading = {{bow_->name, 16, BoldFontName}}}; }
class ContentCard : public XDPickerItem {
protected:
    explicit ContentCard(const Options&);

    virtual CardContent content() = 0;

    // Adds a row under the content. A height of 0 takes it away.
    void setFooter(double height, std::function<ui::NodeRef()> make = {});

    void popHint(const std::string&);  // shows for a moment on the lower edge of the selected card
    void hideHint();

    void updateValues() override;  // an override of these two calls them
    void derender() override;

private:
    void resize();

    double leastHeight_, contentHeight_, footerHeight_ = 0;
    CardContent shown_;
    std::function<ui::NodeRef()> makeFooter_;
    ui::NodeRef drawn_, footer_, hint_;
};
