#pragma once

#include "display/cards/XDisplayCardAbstract.h"
#include "platform/widgets.h"

class XLogicUser;

// An archer's picture and name, and if wanted a check box.
class XDisplayCardArcherMini final : public XDisplayCardAbstract {
public:
    struct Options {
        Required<Ptr<XLogicUser>> archer;
        Required<double> width, height;
        bool includeCheckbox = false;
        bool includeArcher = false;  // the box is checked at first
        std::function<void(const Ptr<XLogicUser>&, bool isIncluded)> selectionChangeAction{};
    };
    explicit XDisplayCardArcherMini(const Options&);

private:
    void addCheckbox(const Options&);

    Ptr<ui::Switch> checkbox_;
};
