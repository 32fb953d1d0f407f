#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "base/Uuid.h"

// Lists a coach's archers, except those whose groups are all hidden. The last card says how many these are.
class XDPickerArcher final : public XDPickerVerticalCards {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> coachUUID;
    };
    explicit XDPickerArcher(const Options&);

private:
    void itemSelected(XDPickerItem&) override;

    const Uuid coachUUID_;
    bool isInitialLoad_ = true;
};
