/*
 * Declares the scene that pairs a table of standings with the name of its match and a text for the
 * current order.
 */
#pragma once

#include "XDCommon/buttons/XDButton.h"
#include "XDCommon/texts/XDText.h"
#include "app/routes/matches.h"
#include "display/items/XDisplaySortingText.h"
#include "display/scenes/PaperScene.h"

class XDisplayMatchStandings;

// The standings of a match as a table.
class SceneMatchSummary final : public PaperScene<route::SceneMatchSummary> {
public:
    SceneMatchSummary();

    void open(const Route&) override;

private:
    // Null until open() sets it.
    Ptr<XLogicMatch> match_;
    Ptr<XDText> name_;
    Ptr<XDisplaySortingText> sortingText_;
    Ptr<XDisplayMatchStandings> table_;
};
