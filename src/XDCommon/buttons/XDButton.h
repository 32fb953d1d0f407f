#pragma once

#include "XDCommon/buttons/catalogue.h"
#include "XDCommon/texts/XDText.h"
#include "platform/press.h"

// An icon on a square, tinted plate; its origin is its top-left corner. Screens take theirs from the
// catalogue:
//
//     row->appendItem(XDButton::getButton("DELETE", [this] { askToDelete(); }, {.size = 40}));
class XDButton final : public XD {
public:
    struct Overrides {
        std::optional<double> size{};
        ui::Color color{};
        std::optional<ButtonShape> shape{};
        std::string caption{};  // in place of the catalogue's
        bool showCaption = false;
        bool hasLabel = false;  // words beside it say what it does, so it needs no hint
        ui::Press::Keys keys = ui::Press::Button;
    };
    static Ptr<XDButton> getButton(std::string_view name, ReleaseAction);  // a test taps it as "#DELETE"
    static Ptr<XDButton> getButton(std::string_view name, ReleaseAction, const Overrides&);

    struct Options {
        Box box{};
        Required<ReleaseAction> onReleaseCallback;
        double size = 32;
        ui::Color color = "GREEN";
        ButtonShape shape = ButtonShape::RRECT;
        std::string imagePath{}, caption{};
        bool showCaption = false;  // else it is the hint for a resting mouse
        ui::Press::Keys keys = ui::Press::Button;
    };
    explicit XDButton(Options);

    void beckon(int beats = 4);  // swells a few times, to show a newcomer what to touch next

    Ptr<XDText> caption;  // nullptr: none is shown

private:
    void scale(double);

    Timer bounce_{};
};

// For the text under a button.
XDText::Options buttonCaption(const std::string& text, double edge);
