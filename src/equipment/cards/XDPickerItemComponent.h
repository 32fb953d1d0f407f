#pragma once

#include "display/cards/ContentCard.h"
#include "equipment/editors/Gear.h"

// The card of a bow, a quiver or a setup, with buttons for all that can be done with it. What is in use
// cannot be deleted.
class XDPickerItemComponent final : public ContentCard {
public:
    XDPickerItemComponent(const equipment::Gear&, const Uuid& currentArcherUUID, const Options&);

private:
    CardContent content() override;
    void renderComplete() override;
    void _assertionsForSelected() override;

    void configQuiver();
    void handleDelete();
    bool isSpare() const;

    const equipment::Gear gear_;
    const Uuid currentArcherUUID_;
};
