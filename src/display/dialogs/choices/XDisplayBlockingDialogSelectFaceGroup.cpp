/*
 * Offers face groups as cards and answers with the group behind the selected one. The constructor
 * makes the rows, keyed by uuid, and gives them to `list_`. The answer goes the other way, from
 * the selected uuid back to the group, so `list_` must be set before anything asks for it.
 */
#include "display/dialogs/choices/XDisplayBlockingDialogSelectFaceGroup.h"

#include "app/look/covers.h"
#include "base/tr.h"
#include "display/dialogs/choices/RadioCards.h"
#include "display/items/faceImages.h"
#include "model/scoring/shots/shownShots.h"
#include "model/targets/XLogicFaceGroup.h"

namespace {

using SelectFaceGroup = XDisplayBlockingDialogSelectFaceGroup;

std::vector<display::RadioCards::Row> rowsFor(const SelectFaceGroup::Options& options) {
    std::vector<display::RadioCards::Row> rows;
    for (const auto& group : options.choices) {
        std::string counts;
        if (options.countMap) {
            const auto found = options.countMap->find(group->uuid);
            // Without a map, each group gets a row with an empty count. With an empty map there
            // are no rows.
            if (found == options.countMap->end()) continue;
            const auto& [shots, numbered] = found->second;
            counts = shownShots(shots, numbered);
        }
        rows.push_back({group->uuid, group->getDisplayString(), counts,
                        fetchFaceImage(*group, display::RadioCards::pictureSize)});
    }
    return rows;
}

}  // namespace

XDisplayBlockingDialogSelectFaceGroup::XDisplayBlockingDialogSelectFaceGroup(const Options& options)
    : XDisplayBlockingDialog(question(
          options, screenSize().h - 80, [this] { return getFaceGroupSelected(); }, wide)) {
    // The list is 90 less high than the dialog, which leaves room for the rest: on a screen 480
    // high, 310 of 400.
    list_ = std::make_shared<display::RadioCards>(display::RadioCards::Options{
        .size = {innerWidth(), screenSize().h - 170},
        .rows = rowsFor(options),
        .selected = options.currentChoice ? std::optional(options.currentChoice->uuid) : std::nullopt});
    assertContentGroup(list_);
}

Ptr<XLogicFaceGroup> XDisplayBlockingDialogSelectFaceGroup::getFaceGroupSelected() const {
    return XLogicFaceGroup::fetchFaceGroupIfExists(list_->selected());
}
