#pragma once

#include "base/Uuid.h"
#include "display/cards/ContentCard.h"

class XLogicLocation;

// A location to choose. Its owner can rename and delete it.
class XDPickerItemLocation final : public ContentCard {
public:
    XDPickerItemLocation(const Uuid& location, const Options&);

private:
    CardContent content() override;
    void _assertionsForSelected() override;

    Ptr<XLogicLocation> location() const;  // nullptr: deleted
    void handleEditName();
    void deleteLocation();

    const Uuid uuid_;
};
