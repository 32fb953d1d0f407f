#pragma once

#include "base/Uuid.h"
#include "display/cards/ContentCard.h"

class XLogicLocation;

// One of the places to choose from. The archer renames and deletes those of his own.
class XDPickerItemLocation final : public ContentCard {
public:
    XDPickerItemLocation(const Uuid& location, const Options&);

private:
    CardContent content() override;
    void _assertionsForSelected() override;

    Ptr<XLogicLocation> location() const;  // nullptr: it is gone
    void handleEditName();
    void deleteLocation();

    const Uuid uuid_;
};
