#pragma once

#include "XDCommon/lists/XDPickerVerticalCards.h"
#include "matches/standings/standings.h"

// The archers of a match, in the order that was last chosen for any match.
class XDPickerMatchStandings final : public XDPickerVerticalCards {
public:
    // `dataItems`: their rounds, as far as the viewer may see them.
    XDPickerMatchStandings(ui::Size, Json dataItems, const Uuid& currentArcherUUID);

    void switchSortOrder();

private:
    Options listOf(ui::Size, Json& rounds, const Uuid& viewer);
    void sortPickerItems();
};
