#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "base/Uuid.h"

// A coach's archers, but for those whose groups are all hidden: the last card tells how many they are.
class XDPickerArcher final : public XDPickerVerticalCards {
public:
    struct Options {
        Required<double> maxWidth, maxHeight;
        Required<Uuid> coachUUID;
    };
    explicit XDPickerArcher(const Options&);

private:
    static XDPicker::Options listOf(const Options&, XDPickerArcher*);
    void itemSelected(XDPickerItem&);

    const Uuid coachUUID_;
    bool isInitialLoad_ = true;
};
