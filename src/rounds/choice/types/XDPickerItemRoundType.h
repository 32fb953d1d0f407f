#pragma once

#include "rounds/choice/types/DescribedCard.h"

namespace rounds {
struct RoundName;
}

// A round type to choose. Its owner can rename and delete it here.
class XDPickerItemRoundType final : public rounds::DescribedCard {
public:
    XDPickerItemRoundType(const XLogicRoundType&, Options);

private:
    void _assertionsForSelected() override;
    void editName();
    void rename(const rounds::RoundName&);
    void deleteItem();

    bool isEditable_;
};
