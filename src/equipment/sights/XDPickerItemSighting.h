/*
 * Shows one sighting as a card that fades in once rendered, takes extra steps when selected and
 * brings its values up to date when the selection ends.
 */
#pragma once

#include "display/cards/ContentCard.h"
#include "model/sights/XLogicSighting.h"

// The card of a distance, with its current sight mark.
class XDPickerItemSighting final : public ContentCard {
public:
    XDPickerItemSighting(Ptr<XLogicSighting>, const Options&);

    void editMark();

private:
    CardContent content() override;
    void renderComplete() override { fadeIn(500); }
    void _assertionsForSelected() override;
    void _deassertionsForSelected() override { updateValues(); }
    void handleDelete();

    Ptr<XLogicSighting> sighting_;
};
