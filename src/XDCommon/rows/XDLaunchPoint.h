#pragma once

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/buttons/XDToggleButton.h"
#include "XDCommon/layouts/XDLayoutVertical.h"

// The row of settings: a heading after a dot, under it a button that opens the editor of a value, and beside
// that one or two lines that show the value. It is a column: what is appended stands under the row.
class XDLaunchPoint : public XDLayoutVertical {
public:
    struct Options {
        Box box{};
        std::optional<double> maxWidth{};  // none: that of the screen
        std::optional<std::string> description{};
        std::optional<std::string> data1Text{}, data2Text{};  // the second wraps; "": it is set later
        std::string buttonName{};
        ReleaseAction releaseAction{};
        std::optional<bool> textClickable{};  // a tap on the words acts; none: only in the display family
        bool showLock = false;

        double buttonSize = 40;
        ui::Color buttonColor{};
        std::optional<ButtonShape> buttonShape{};
        std::string buttonImage{};  // a plain picture in place of a catalogue button

        std::vector<XDToggleButton::State> toggleStates{};  // a toggle in place of the button
        XDToggleButton::Value initialState{};
        std::function<void(const XDToggleButton::State&)> toggleAction{};

        std::optional<int> number{};  // in place of the dot
        double descriptionFontSize = 13, data2FontSize = 12;
        ui::Color data2Color = "BLACK";
        std::string text2FontName = ItalicFontName;
        Alignment alignmentHorizontally = manual;
    };
    explicit XDLaunchPoint(const Options&);

    // Each throws if the row was made without that part.
    void setDescriptionText(const std::string&);
    void setDescriptionColor(ui::Paint);
    void setData1Text(const std::string&);
    void setData1Color(ui::Paint);
    void setData2Text(const std::string&);
    void setLockVisibility(bool);

    void doReleaseAction();  // as if the row had been tapped

    const Ptr<XD> group = appendItem<XD>({});  // the row itself

protected:
    struct Habits {
        double dotIndent, headingIndent;  // each from where it would stand without
        double textIndent;                // beside a button, on top of its edge
        bool isTextClickable;
    };
    XDLaunchPoint(const Options&, Habits);

    bool isHit(ui::Point own) const override { return Node::isHit(own); }  // also between the texts

private:
    double headingLimit(const Options&) const;
    double addHeading(const Options&, Habits);  // answers its height
    bool addButton(const Options&, double y);   // false: it has none

    ReleaseAction releaseAction_;
    Ptr<XDText> description_, data1_, data2_;
    ui::NodeRef lock_;
};
