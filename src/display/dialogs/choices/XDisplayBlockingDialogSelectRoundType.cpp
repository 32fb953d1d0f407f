/*
 * Offers round types as cards below a note. `mostShotFirst` turns the counts into sorted rows
 * keyed by uuid, and the constructor gives them to `list_`, with no row marked as selected. The
 * answer takes the selected uuid from `list_` and fetches the type by it.
 */
#include "display/dialogs/choices/XDisplayBlockingDialogSelectRoundType.h"

#include <algorithm>

#include "app/look/covers.h"
#include "base/text/shownNumber.h"
#include "base/tr.h"
#include "display/dialogs/choices/RadioCards.h"
#include "model/rounds/XLogicRoundType.h"

namespace {

using RoundCounts = std::map<Uuid, XDisplayBlockingDialogSelectRoundType::Count>;

std::vector<display::RadioCards::Row> mostShotFirst(const RoundCounts& counts) {
    // The count is kept beside its row because the row has it only as text, and as text 12 would
    // come before 9.
    std::vector<std::pair<int, display::RadioCards::Row>> rows;
    for (const auto& [uuid, count] : counts)
        if (const auto type = XLogicRoundType::fetchRoundTypeIfExists(uuid))
            rows.push_back({count.roundCount,
                            {uuid, type->getDisplayString(),
                             '(' + shownCount(count.roundCount, tr("singleRound"), tr("rounds")) + ')'}});
    // The negated count puts the greatest first, and the title decides between equals: 3 B, 7 D, 7
    // C becomes 7 C, 7 D, 3 B.
    std::ranges::sort(rows, {}, [](const auto& row) { return std::pair(-row.first, row.second.title); });
    std::vector<display::RadioCards::Row> sorted;
    for (auto& [count, row] : rows) sorted.push_back(std::move(row));
    return sorted;
}

}  // namespace

XDisplayBlockingDialogSelectRoundType::XDisplayBlockingDialogSelectRoundType(const Options& options)
    : XDisplayBlockingDialog(question(
          options, screenSize().h - 80, [this] { return getRoundTypeSelected(); }, wide)) {
    // The list starts this far down and is this much less high, so its bottom edge stays where it
    // would be without the note.
    constexpr double noteHeight = 34;
    const auto content = std::make_shared<XD>();
    content->appendItem<XDText>({.text = tr("newAnalysis_selectRoundTypeOnlyAvailable"),
                                 .font = ItalicFontName,
                                 .scalingToWidthX = innerWidth(),
                                 .leeway = {.height = noteHeight - 4}});
    list_ = content->appendItem<display::RadioCards>(
        {.size = {innerWidth(), screenSize().h - 170 - noteHeight}, .rows = mostShotFirst(options.choices)},
        {.y = noteHeight});
    assertContentGroup(content);
}

Ptr<XLogicRoundType> XDisplayBlockingDialogSelectRoundType::getRoundTypeSelected() const {
    return XLogicRoundType::fetchRoundTypeIfExists(list_->selected());
}
