#pragma once

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/layouts/XDLayoutHorizontal.h"

// A row of catalogue buttons in a frame. As a radio it shows the chosen one in full and dims the others.
class XDMultiButton final : public XDLayoutHorizontal {
public:
    struct Button {
        Required<std::string> buttonName;
        ReleaseAction callback{};
        std::string caption{}, subCaption{};  // the row's own, in bold
        std::optional<ButtonShape> buttonShape{};
        std::string buttonCaption{};  // in place of the catalogue's, with `showCaptions`
    };
    struct Options {
        Box box{};
        std::vector<Button> buttons;
        std::optional<double> buttonSize{}, maxWidth{};  // without a size they share the width, up to 50 each
        Frame frameStyle = styles::quickPick;
        bool showCaptions = false, isRadio = false;
        int choiceIndex = 0;  // from 1; 0: none
    };
    explicit XDMultiButton(const Options&);

    int currentChoiceIndex() const { return choiceIndex_; }
    void choose(int index);  // without calling back

private:
    struct Cell {
        Ptr<XDButton> button;
        std::vector<Ptr<XDText>> captions{};
    };
    double edgeOf(const Options&) const;
    void addCell(const Button&, double edge, bool showCaption);

    std::vector<Cell> cells_;
    bool isRadio_;
    int choiceIndex_ = 0;
};
