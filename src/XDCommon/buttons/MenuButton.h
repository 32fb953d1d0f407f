#pragma once

#include "XDCommon/XD.h"
#include "app/look/fonts.h"
#include "base/time/SecondTap.h"
#include "platform/ReleaseAction.h"
#include "platform/shapes.h"

// A text on a wide plate: what `XDMenuButton` and `XDisplayMenuButton` have in common. It acts 50 ms after
// the finger has lifted on or near it. A double tap counts once.
class MenuButton : public XD {
public:
    // 85, 130 and 260 by 40 units; 65, 131, 195 and 260 by 60. `isMini` grows with its word up to 120, or up
    // to the `maxWidth` of its box.
    enum Size { isMini, isShort, isStandard, isFatAndMini, isFatHalf, isFatAndStunted, isFat };
    struct Options {
        Box box{};
        std::string buttonTitle{};
        ReleaseAction releaseAction{};
        Size size = isStandard;
        ui::Color backgroundColor = "WHITE";
        double backgroundAlpha = 1;

        std::string subtext{};
        std::string font = BoldFontName;
        ui::Color fontColor = "MENU_BUTTON_TEXT";
        double fontSize = 22, xTextOffset = 0, yTextOffset = 0;
        std::optional<double> maxTextWidth{};
        bool alignLeft = false, wrapEnabled = false;  // only the two widest fat sizes wrap

        std::string icon{};                                      // a path without ".png"
        double iconXOffset = 0, iconYOffset = 0, iconSize = 40;  // the size counts for `isFatHalf`
        bool showCloud = false;
        std::string textImage{};  // covers all of it: a name in "buttonOverlays"
        double targetScale = 1;
    };

    void updateText(const std::string&);
    void setSubtext(const std::string&);
    void updateBackgroundColor(ui::Color color) { background_->fill(color); }

    bool handleReturnKey() override;  // a button that reads "OK" acts at once
    bool isOk() const override;
    ui::Size measure() const override { return size_; }

protected:
    // In these the two classes differ. Places count from the middle of the plate.
    struct Plan {
        ui::Size size;
        ui::Anchor origin;
        double iconX;
        ui::Point title;
        double titleLimit, titleAlpha, subtextBottom;
        double burstMs = 400;  // a tap this soon after the last one does not count
    };
    MenuButton(const Options&, const Plan&);
    static double iconEdge(const Options&);

private:
    void addPlate(const Options&);
    void addMarks(const Options&, const Plan&);
    void addTexts(const Options&, const Plan&);
    void released(const ui::Touch&);
    void scale(double);

    ui::Size size_;
    ReleaseAction releaseAction_;
    double burstMs_;
    SecondTap secondTap_;
    Ptr<ui::Group> face_;  // all that is drawn, around its middle
    ui::NodeRef background_;
    Ptr<ui::Text> title_, subtext_;
    double titleX_ = 0, titleLimit_ = 0, textRight_, textLeft_;
    bool alignLeft_, wraps_;
};
