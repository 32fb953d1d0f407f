#pragma once

#include "rounds/choice/types/DescribedCard.h"

// A round type to choose. Whoever has made it can rename and delete it here.
class XDPickerItemRoundType final : public rounds::DescribedCard {
public:
    XDPickerItemRoundType(const XLogicRoundType&, Options);

private:
    void _assertionsForSelected() override;
    void editName();
    bool rename(const std::string& name, const std::string& description);  // false: refused
    void deleteItem();

    bool isEditable_;
};
